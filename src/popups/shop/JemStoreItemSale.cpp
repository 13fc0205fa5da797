/*
 * Fills a board with one sale and passes on the taps on it. Show keeps the sale and the callback,
 * and ShowContents then picks the main view: a companion, a single item or a picture. The tap
 * handlers for buying and for building details read the kept sale, so Show has to come first.
 */
#include "popups/shop/JemStoreItemSale.h"

#include "assets/LocalizeManager.h"
#include "characters/CompanionPicture.h"
#include "core/define/Common.h"
#include "design/companions/MewkinData.h"
#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/shop/SaleBuildingDetailsPopup.h"
#include "popups/shop/SaleLimit.h"
#include "popups/shop/SalePicture.h"
#include "popups/shop/SaleThing.h"
#include "popups/shop/SaleTime.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(JemStoreItemSale, FIELD(Picture), FIELD(Single), FIELD(Things), FIELD(Contents), FIELD(LimitNum),
          FIELD(BuildingInfo), FIELD(InfoItem), FIELD(Companion), FIELD(MewkinName), FIELD(LimitTime), FIELD(Words),
          FIELD(Price), FIELD(Buy), OPERATION(OnClick_Buy), OPERATION(OnClick_BuildingInfo),
          OPERATION(OnClick_InfoItem), OPERATION(OnClick_InfoResidentMewkin));

namespace {

// Returns the first building of the sale, or null. Only buildings have a dialog with details.
const ShopItemDatas::Item* FindBuilding(const SaleItem& sale) {
    // Find returns a pointer to the list's shared pointer, hence the second step to the plain one.
    // The result doesn't own the item, so use it only while the sale is held.
    const auto* found = sale.mShopData()->items.Find([](const auto& item) {
        return item->type == ShopItemDatas::Item::ItemType::Normal &&
               (ItemHelper::IsIslandSelectBuilding(item->itemid) || ItemHelper::IsMirelSelectBuilding(item->itemid));
    });
    return found ? found->Get() : nullptr;
}

} // namespace

void JemStoreItemSale::Show(const Sale& sale, const Callback<const Sale&>& buy) {
    m_Sale = sale;
    m_Buy = buy;
    const auto product = sale->mShopData();
    // Words, Contents and BuildingInfo may be absent from a layout and are tested before use. The
    // other fields are used untested, so a layout has to supply them.
    if (Words) Words->SetText(product->LocalizedDesc());
    ShowContents();
    LimitNum->Show(*sale);
    Price->SetText(SaleItem::PriceOf(*product, sale->mPItem()));
    // The button is enabled before LimitTime gets its callback. In the reverse order, a callback
    // during that Show would be undone here.
    Buy->SetInteractable(true, false);
    LimitTime->Show(sale, {this, [this] { Buy->SetInteractable(false, true); }});
    if (sale->mSaleSetting->isdisptimeremain == 1) LimitTime->GetSceneObject()->SetActive(false);
}

void JemStoreItemSale::ShowContents() {
    const auto product = m_Sale->mShopData();
    const SaleSettingDatas::SaleSettingData& setting = *m_Sale->mSaleSetting;
    const bool isPictureOnly = setting.salelayout == static_cast<int32_t>(SaleSettingDatas::SaleLayoutType::BGONLY);
    // The sale's own picture wins over the product's. Both may be empty, which the choice of the
    // picture below allows for.
    const Text& address = setting.bgUrl.IsEmpty() ? product->image : setting.bgUrl;
    auto goods = List<Shared<ShopItemDatas::Item>>::Empty();
    // A layout with just a picture leaves the list empty, so the companion, the single item and
    // the slots all get null. Items with the numbers 3, 0 and 1 give two goods, which is not a
    // single item.
    for (const auto& item : product->items)
        if (item->num > 0 && !isPictureOnly) goods.Add(item);
    const bool isSingle = goods.Count() == 1;
    const auto* friends =
        goods.Find([](const auto& item) { return item->type == ShopItemDatas::Item::ItemType::Mewkin; });
    ShowCompanion(friends ? friends->Get() : nullptr);
    // A companion that is the sole item is shown as a companion and not as a single item as well.
    Single->Show(isSingle && !friends ? goods[0] : nullptr, address);
    // A companion or a single item takes the place of the picture. Otherwise the first of the
    // goods stands in for a missing address.
    if (isSingle || friends) Picture->GetSceneObject()->SetActive(false);
    else if (address.IsEmpty() && !goods.IsEmpty()) SalePicture::Show(Picture, *goods[0]);
    else SalePicture::Show(Picture, address);
    if (Contents) Contents->SetActive(goods.Count() > 1);
    for (int i = 0; i < Things.Count(); ++i) Things[i]->Show(i < goods.Count() ? goods[i] : nullptr);
    // The help on items appears as soon as one of the goods is neither unique nor a jewel: jewels
    // alone hide it, jewels with one such item show it.
    const auto isUsed = [](const auto& item) { return !item->IsUniqueItem() && !SalePicture::IsJewel(*item); };
    InfoItem->SetActive(goods.Find(isUsed) != nullptr);
    // FindBuilding searches the whole product and not the filtered goods, so the layout with just
    // a picture has to be ruled out separately.
    if (BuildingInfo) BuildingInfo->SetActive(!isPictureOnly && FindBuilding(*m_Sale));
}

void JemStoreItemSale::ShowCompanion(const ShopItemDatas::Item* item) {
    const auto info = item ? MewkinData::Find(item->itemid) : Shared<MewkinData::MewkinInfo>();
    // An id without companion data hides the companion just as a null item does.
    Companion->SetActive(static_cast<bool>(info));
    if (!info) return;
    CompanionPicture::ShowMewkin(Companion, info->mewkinid, info->pictwaitanimation);
    MewkinName->SetText(info->LocalizeMewkinName());
}

void JemStoreItemSale::OnClick_BuildingInfo() {
    const auto* building = FindBuilding(*m_Sale);
    if (building) StartProcessTask(SaleBuildingDetailsPopup::Show(*building, m_Sale->mSaleSetting->buildingImageUrl));
}

void JemStoreItemSale::OnClick_InfoItem() {
    const bool isReview = Data::UserData::Instance()->mPlayer->IsReviewServer();
    WebViewDialog::Show(Define::Common::HelpItemURL(isReview), LocalizeManager::GetWording("COMMON_HELP"));
}

void JemStoreItemSale::OnClick_InfoResidentMewkin() {
    WebViewDialog::Show(Define::Common::ResidentMewkinURL(), LocalizeManager::GetWording("COMMON_HELP"));
}
