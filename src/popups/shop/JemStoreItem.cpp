/*
 * Fills one sale of the jewel store into a template and passes clicks on to the store. Show()
 * keeps the sale and the callback, then sets the picture, the amount, the limits and the price
 * from the product and its sale setting. Templates differ in their parts, so many fields may be
 * empty and are checked before use. Picture, Price and Buy are used without a check, so templates
 * need them.
 */
#include "popups/shop/JemStoreItem.h"

#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/items/ItemHelper.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/companions/ShowPartnerPopup.h"
#include "popups/shop/SaleLimit.h"
#include "popups/shop/SalePicture.h"
#include "popups/shop/SaleThing.h"
#include "popups/shop/SaleTime.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "shop/sales/StoreGoods.h"
#include "ui/buttons/PreviewButton.h"

COMPONENT(JemStoreItem, FIELD(Picture), FIELD(Mark), FIELD(Title), FIELD(Words), FIELD(Price), FIELD(Number),
          FIELD(Amount), FIELD(Jewel), FIELD(Free), FIELD(Popular), FIELD(Film), FIELD(Notice), FIELD(Things),
          FIELD(LimitTime), FIELD(LimitNum), FIELD(Buy), FIELD(Goods), OPERATION(OnClick_Buy),
          OPERATION(OnClick_Goods));

namespace {

// Does nothing for a part that the template lacks.
void SetShown(const Ref<SceneObject>& part, bool isShown) {
    if (part) part->SetActive(isShown);
}

} // namespace

void JemStoreItem::Show(const Sale& sale, const Callback<const Sale&>& buy) {
    m_Sale = sale;
    m_Buy = buy;
    const auto product = sale->mShopData();
    const auto& setting = *sale->mSaleSetting;
    ShowPicture();
    ShowFirstItem();
    if (Title) Title->SetText(sale->LocalizedName());
    if (Words) Words->SetText(product->LocalizedDesc());
    // Templates have a fixed number of slots. With three slots and two items, the third gets null,
    // and further items beyond the slots aren't shown.
    for (int i = 0; i < Things.Count(); ++i) Things[i]->Show(i < product->items.Count() ? product->items[i] : nullptr);
    const auto manifest = GetTables().mSettingManifest;
    SetShown(Free, sale->IsSubscription() && manifest && manifest->showVipFreeTrial != 0);
    SetShown(Popular, setting.showno1 != 0);
    if (LimitTime) {
        const bool isSecret = setting.isdisptimeremain == 1 && !Things.IsEmpty(); // banners always show the time
        // Also called for a time that is hidden right afterwards, because it hands over the
        // callback that disables the button. Hiding must come second, so that Show() can't make
        // the time visible again.
        LimitTime->Show(sale, {this, [this] { Buy->SetInteractable(false, true); }});
        if (isSecret) SetShown(LimitTime->GetSceneObject(), false);
    }
    if (LimitNum) {
        // Unique items can be bought only once anyway.
        if (sale->HaveUniqueItem()) SetShown(LimitNum->GetSceneObject(), false);
        else LimitNum->Show(*sale);
    }
    ShowPrice();
}

void JemStoreItem::ShowPicture() {
    const auto product = m_Sale->mShopData();
    const auto first = product->GetFirstItem();
    // The setting's picture wins over the product's. Only if both are empty does the first item
    // serve as the picture.
    const Text& address = m_Sale->mSaleSetting->bgUrl.IsEmpty() ? product->image : m_Sale->mSaleSetting->bgUrl;
    const bool isItem = address.IsEmpty() && first;
    if (isItem) SalePicture::Show(Picture, *first);
    else SalePicture::Show(Picture, address);
    // The mark belongs to an item's picture, so it gets null when the sale has artwork of its own.
    if (Mark) SalePicture::ShowMark(Mark, isItem ? first.Get() : nullptr);
    if (!Goods) return;
    const List<int32_t> shown = SalePicture::PreviewOf(product->items);
    Goods->SetItems(shown);
}

void JemStoreItem::ShowFirstItem() {
    const auto first = m_Sale->mShopData()->GetFirstItem();
    // A unique item has no meaningful count, so its amount is hidden.
    const bool isCounted = first && !first->IsUniqueItem();
    SetShown(Amount, isCounted);
    if (!Number || !isCounted) return;
    SetShown(Jewel, SalePicture::IsJewel(*first));
    Number->SetText(SalePicture::CountOf(*first, "×"));
}

void JemStoreItem::ShowPrice() {
    using Product = SaleItem::Product;
    const auto product = m_Sale->mShopData();
    // The present is paid for by watching an advert, so the film sign replaces the price. The
    // notice appears on it only while the player's save asks for it.
    const bool isPresent = product->id == StoreGoods::PresentProduct;
    SetShown(Film, isPresent);
    SetShown(Notice, isPresent && Data::UserData::Instance()->mPlayer->IsShowAdPresentNotice);
    Price->GetSceneObject()->SetActive(!isPresent);
    // Prices in money come formatted from the sale, while a cost of 120 in another currency is
    // shown as the plain number 120.
    Price->SetText(product->costtype == static_cast<int32_t>(Product::CostType::Money) ? m_Sale->GetFormattedPrice()
                                                                                       : Format("{0}", product->cost));
}

// Shows a partner as a live model. Everything else that has no preview just hops.
void JemStoreItem::OnClick_Goods() {
    if (!Goods->GetItems().IsEmpty()) return;
    const auto first = m_Sale->mShopData()->GetFirstItem();
    if (first && ItemHelper::IsPartner(first->itemid)) {
        StartTask(this, ShowPartnerPopup::Show(first->itemid));
        return;
    }
    const Ref<Transform> heap = Picture->GetTransform();
    // Clicks during a hop are ignored. Otherwise a second hop could start from a shifted position
    // and leave the picture there.
    if (!IsTweening(heap)) TweenPunchPosition(heap, {0, 14, 0}, 0.2f, 5, 0);
}
