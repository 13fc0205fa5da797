/*
 * Sells one product for jewels and keeps the price, purse and campaign gauge in line with it.
 * Offer stores the product and sets up the display. Sell then checks that the offer still holds
 * and either pays through Pay or turns to AskForJewels. FindCampaign is asked anew at each of
 * these stages, since a campaign may end while the dialog is open.
 */
#include "popups/shop/SellingPopup.h"

#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "core/hooks/ShopHooks.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventLogTrialSave.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"
#include "ui/buttons/JemCampaignButton.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(SellingPopup, BASE(PopupBase), FIELD(Price), FIELD(Jewel), FIELD(Free), FIELD(Campaign), FIELD(Purse));

namespace {

constexpr auto PointItem = Define::Item::Id::LogTrialPoint;

// Returns the player's progress in the campaign, or null if there is no campaign.
Shared<Data::User::EventLogTrialSave> FindCampaign() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    const auto save = schedules->mCurrentSave_LogTrial();
    const auto design = schedules->mCurrentSchedule_LogTrialData;
    // The save and the design are tested for null before they are used. A campaign without gauge
    // entries counts as none.
    return save && design && !design->GaugeDataList.IsEmpty() && save->IsPlayEnable() ? save : nullptr;
}

} // namespace

Text SellingPopup::CountText(int32_t count) { return count > 99 ? Text("99+") : Format("{0:#,0}", count); }

void SellingPopup::Offer(const Shared<Product>& product) {
    m_Product = product;
    m_IsSelling = false;
    InitBtnLow();
    // A missing product isn't free: its price stays empty, and Free and Purse are hidden.
    const bool isFree = product && product->cost == 0;
    if (Price) Price->SetText(product && !isFree ? Format("{0}", product->cost) : "");
    if (Jewel) Jewel->SetActive(!isFree);
    if (Free) Free->SetActive(isFree);
    if (Purse) Purse->SetActive(product && product->cost > 0);
    if (!Campaign) return;
    const auto save = product && product->cost > 0 ? FindCampaign() : nullptr; // it counts spent jewels
    Campaign->GetSceneObject()->SetActive(static_cast<bool>(save));
    if (!save) return;
    Campaign->Init(static_cast<int32_t>(PointItem), save->GaugeValue, product->cost,
                   ScheduleManager::Instance()->mCurrentSchedule_LogTrialData->GaugeDataList, save->GaugeLevel,
                   Data::UserData::Instance()->mItem->GetItemNum(static_cast<int32_t>(PointItem)));
    OnOpend.Append(Campaign, [campaign = Campaign] { campaign->ShowText(); });
}

bool SellingPopup::ShowsCampaign() const { return Campaign && Campaign->GetSceneObject()->IsActive(); }
// Compares what the dialog shows with what holds now. A campaign that began after Offer isn't
// noticed, since its gauge isn't shown.
bool SellingPopup::HasLostCampaign() const { return ShowsCampaign() && !FindCampaign(); }

Task<bool> SellingPopup::Sell(Define::ActionLog::USE_SPOT use, int64_t useId, Define::ActionLog::CHARGE_LIST_TYPE store,
                              std::function<void()> also) {
    if (m_IsSelling || !m_Product) co_return false;
    // Kept outside the block, since DropOffer and Offer must run after m_IsSelling has fallen.
    bool isSold = false, isOver = false, lacksPoints = false;
    {
        const RaisedFlag selling(m_IsSelling);
        // Both checks come before the payment, so the player pays nothing for an offer or points
        // that are gone. If both are lost, the ended offer decides what follows.
        isOver = !IsStillToBeHad();
        lacksPoints = HasLostCampaign();
        if (isOver || lacksPoints) co_await TellOver();
        else if (ShopManager::CanPay(*m_Product)) isSold = co_await Pay(use, useId, also);
        else co_await AskForJewels(store);
    }
    if (isOver) DropOffer();
    else if (lacksPoints) Offer(m_Product); // without the campaign's points
    co_return isSold;
}

Task<> SellingPopup::TellOver() {
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("PURCHASE_TIMEOVER"),
                              LocalizeManager::GetWording("PURCHASE_ERROR_MSG23"));
}

Task<bool> SellingPopup::Pay(Define::ActionLog::USE_SPOT use, int64_t useId, std::function<void()> also) {
    // Credited only if the dialog shows the campaign, so points match what the player saw.
    const auto campaign = ShowsCampaign() ? FindCampaign() : nullptr;
    // Passed to BuyShopItem as Also, so the points belong to the purchase: a product for 30 jewels
    // adds 30 to the gauge. It captures local variables by reference, so it must not be called
    // after Pay has ended.
    const auto change = [&] {
        if (also) also();
        if (campaign) campaign->AddGauge(m_Product->cost);
    };
    if (!ShopManager::Instance()->BuyShopItem({.Product = m_Product, .Use = use, .UseId = useId, .Also = change}))
        co_return false;
    try {
        if (campaign) co_await ShowGauge();
    } catch (...) { // the player has paid, so the caller must continue
        Log::Error("The gauge of a campaign: " + DescribeError(std::current_exception()));
    }
    co_return true;
}

Task<> SellingPopup::ShowGauge() {
    const Hold untilShown(this);
    const Shared<bool> isShown = New<bool>(false); // shared, since the animation may end after this wait
    Campaign->ShowGaugeAnimation({this, [isShown] { *isShown = true; }});
    // Also ends if the gauge is destroyed or hidden, since its animation might then never report
    // its end and the sale would hang.
    co_await Until([&] { return *isShown || !Campaign || !Campaign->GetSceneObject()->IsActiveInHierarchy(); });
}

// Ignores whether the player went to the store. Sell returns false either way, so the player has
// to start the purchase again.
Task<> SellingPopup::AskForJewels(Define::ActionLog::CHARGE_LIST_TYPE store) { co_await Refuse(store); }

Task<bool> SellingPopup::Refuse(Define::ActionLog::CHARGE_LIST_TYPE store,
                                std::function<void(CommonPopup& dialog)> fill) {
    const bool hasStore = ShopHooks::HasJewelStore();
    const bool wantsJewels = co_await CommonPopup::Ask(
        "CommonPopupMini", hasStore ? CommonPopup::ButtonType::ShopAndClose : CommonPopup::ButtonType::CloseOnly,
        LocalizeManager::GetWording("PURCHASE_NOT_ENOUGH_COIN_TITLE"),
        LocalizeManager::GetWording("PURCHASE_NOT_ENOUGH_COIN_BODY"), PopupManager::CloseType::Hide, fill);
    // Without a store there is nothing to open, so the result is false whatever the player
    // answers.
    if (!wantsJewels || !hasStore) co_return false;
    // Shared, since the dialog may be destroyed before the store closes.
    const auto isClosed = std::make_shared<bool>(false);
    ShopHooks::OpenJewelStore(store, {Process, [=] { *isClosed = true; }});
    co_await Until([&] { return *isClosed; });
    // Tells that the player was in the store, not that they bought jewels; callers must check the
    // balance themselves.
    co_return true;
}
