/*
 * Sells one product in a dialog and returns whether it was bought. Both Show() overloads end in
 * the one that looks up the product, which fills the dialog through InitPopup() and waits until it
 * has closed. Buy() does the payment through Sell() of the base class, stores the outcome in
 * m_IsBought and closes the dialog, after which Show() reads that field.
 */
#include "popups/shop/BuyBoosterPopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/ShopItem.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/StageDatas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"

COMPONENT(BuyBoosterPopup, BASE(SellingPopup), FIELD(Title), FIELD(Desc), FIELD(ItemNum), FIELD(Icon),
          OPERATION(OnClick_Buy));

using Define::ActionLog::CHARGE_LIST_TYPE;
using Define::ActionLog::USE_SPOT;

Task<bool> BuyBoosterPopup::Show(Define::Item::BoosterId booster, PopupManager::CloseType closeType) {
    return Show(static_cast<int32_t>(ItemHelper::GetShopDataFromBoosterID(booster)), closeType, booster);
}

Task<bool> BuyBoosterPopup::Show(int32_t shopItemId, PopupManager::CloseType closeType,
                                 Define::Item::BoosterId booster) {
    const Shared<Product> product = ShopManager::Find(shopItemId);
    // An unknown product counts as not bought, and no dialog opens.
    if (!product) co_return false;
    const auto fill = [=](const Ref<BuyBoosterPopup>& popup) {
        popup->m_Booster = booster;
        popup->InitPopup(product);
    };
    const Ref<BuyBoosterPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<BuyBoosterPopup>(closeType, fill);
    co_return closed && closed->m_IsBought;
}

void BuyBoosterPopup::InitPopup(const Shared<Product>& product) {
    m_IsBought = false;
    Offer(product);
    // The gauge has its own wordings and shows no count, even if its product lists an item.
    const bool isGauge = product->id == ChargeNow;
    Title->SetText(isGauge ? LocalizeManager::GetWording("PUZZLE_CHARGE_NOW_TITLE") : product->LocalizedName());
    Desc->SetText(isGauge ? LocalizeManager::GetWording("PUZZLE_CHARGE_NOW_MESS") : product->LocalizedDesc());
    const auto item = product->GetFirstItem();
    ItemNum->SetText(item && !isGauge ? "x" + item->NumString() : Text(""));
    const auto show = [this](const Shared<Sprite>& sprite) { Icon->SetSprite(sprite); };
    // The product's own image wins over the icon of its first item. With neither of them, the star
    // from the atlas is shown.
    if (item && product->itemimage.IsEmpty()) return ItemHelper::GetIconSprite(item->itemid, {this, show});
    const Text image = product->itemimage.IsEmpty() ? Text("IconStar") : product->itemimage;
    ItemHelper::GetIconSprite(ItemHelper::IconKey{"HudAtlas", image}, {this, show});
}

bool BuyBoosterPopup::HasBooster() const {
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // Without a booster id there is nothing to look up, so only a purchase closes the dialog. A
    // booster that is unlimited at the moment counts as owned, even if its number is 0.
    return m_Booster != Define::Item::BoosterId{} &&
           (items.GetBooster(m_Booster) > 0 || items.IsInfinityBoosterEnableFromBoosterId(m_Booster));
}

Task<> BuyBoosterPopup::Buy() {
    // Products with boosters that are selected before a stage.
    constexpr int32_t Before[] = {3, 13, 14};
    const int32_t id = Offered()->id;
    // For the log: 6300 gives MonsterAttackChargeNow, 13 gives PreparePlayStage, and an id outside
    // the list, such as 20, gives NowPlayStage.
    const USE_SPOT use = id == ChargeNow ? USE_SPOT::MonsterAttackChargeNow
                         : std::find(Before, std::end(Before), id) != std::end(Before) ? USE_SPOT::PreparePlayStage
                                                                                       : USE_SPOT::NowPlayStage;
    const auto store = id == ChargeNow ? CHARGE_LIST_TYPE::MonsterAttackChargeNow : CHARGE_LIST_TYPE::Booster;
    const Shared<Stage> stage = GetStageContext().mStage;
    m_IsBought = co_await Sell(use, stage ? stage->stageid : 0, store);
    // In that case the dialog closes, but Show() still returns false, since m_IsBought is about
    // this product only.
    if (m_IsBought || HasBooster()) Close(); // the player may have got the booster in the jewel store
}
