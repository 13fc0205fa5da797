#include "home/shop/HomePurchases.h"

#include "app/GameMain.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "core/define/Schedule.h"
#include "core/device/ZUNBridge.h"
#include "engine/async/Wait.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "home/HomeEntry.h"
#include "home/HomeHud.h"
#include "home/HomeStates.h"
#include "home/events/HomeEvents.h"
#include "home/shop/HomeSubscription.h"
#include "popups/items/GetItemPopup.h"
#include "popups/shop/PurchaseRestoreNoticePopup.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "shop/store/StoreReceipt.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

using Tab = SaleItem::Product::Tab;
using S = HomeGame::STATE;
using Data::User::EventCoopMonsterBattleESSave;

constexpr int64_t SecondsToConfirm = 3 * 86'400; // after this time the store refunds the purchase
constexpr int32_t BingoChance = 110000407;

Purchases& Buying() { return *ShopManager::Instance()->Buying; }

Task<> Tell(const char* title, const char* body, const char* dialog = "CommonPopupMini") {
    co_await CommonPopup::Ask(dialog, CommonPopup::ButtonType::Ok, LocalizeManager::GetWording(title),
                              LocalizeManager::GetWording(body), PopupManager::CloseType::Close);
}

// Returns the screen that completes purchases of this tab.
S ScreenOf(Tab tab) {
    switch (tab) {
        case Tab::Purchase: return S::Shop;
        case Tab::Sale: return S::Sale;
        case Tab::SpecialOffer: return S::Offer;
        case Tab::JemBox: return S::JemBox;
        case Tab::SaleDiscount: return S::SaleDiscount;
        case Tab::SeasonPassNSTicket: return S::SeasonPassNS;
        case Tab::CoopMonsterBattleESRewardBox: return S::CoopMonsterBattleESRewardBox;
        case Tab::CoopMonsterBattleNSRewardBox: return S::CoopMonsterBattleNSRewardBox;
        default: return S::None;
    }
}

bool Sells(const SaleItem& sale, Define::Item::Id item) {
    return sale.mShopData()->items.Find([=](const auto& each) { return each->itemid == static_cast<int32_t>(item); });
}

// Returns the design id of the season to which this ticket belongs.
int32_t SeasonOf(const SaleItem& ticket) {
    for (const auto& condition : ticket.mSaleSetting->conditions)
        if (condition->type == static_cast<int32_t>(SaleSettingDatas::ConditionType::EventOpen) &&
            condition->param.Count() > 1)
            return condition->param[1];
    return 0;
}

template <class Save>
bool IsRunning(int64_t paidAt) {
    for (const auto& [id, event] : Data::UserData::Instance()->mEventSaves->mSaves) {
        if (!event || typeid(*event) != typeid(Save) || paidAt < event->ValidAt) continue; // excludes derived classes
        const auto save = event.As<Save>();
        if constexpr (requires { save->IsOpen(true, true); }) {
            if (save->IsOpen(true, true)) return true;
        } else if (save->IsOpen()) {
            return true;
        }
    }
    return false;
}

// Returns whether the chest belongs to this battle. It can be delivered until the battle's results end, even if the
// player has seen its end.
bool IsOfBattle(const Shared<EventCoopMonsterBattleESSave>& battle, int64_t paidAt) {
    return battle && battle->ValidAt <= paidAt && battle->GetBufferedRemainTime() > 0;
}

} // namespace

// Returns whether the product is still worth something. Products of an event are only useful while it is running, which
// is unknown until the schedules are loaded.
HomePurchases::Worth HomePurchases::WorthOf(const SaleItem& sale, int64_t paidAt) {
    using namespace Data::User;
    using Define::Item::Id;
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    const Worth otherwise = schedules->mSchedulesDict.IsEmpty() ? Worth::Unknown : Worth::None;
    // The payment may be confirmed when the chest of the next battle has just started to fill.
    const Worth worthOfChest = ShopManager::HasContent(*sale.mShopData()) ? Worth::Some : Worth::None;
    bool (*isRunning)(int64_t) = nullptr;
    switch (sale.ShopMode()) {
        case Tab::SeasonPassESTicket: return schedules->FindSeasonOfTicket(SeasonOf(sale)) ? Worth::Some : otherwise;
        case Tab::SeasonPassNSTicket: {
            const auto season = schedules->mCurrentSave_SeasonPassNS();
            return season && season->EventId == SeasonOf(sale) ? Worth::Some : otherwise;
        }
        case Tab::CoopMonsterBattleESRewardBox:
            if (!IsOfBattle(schedules->mCurrentSave_CoopMonsterBattleES(), paidAt)) return otherwise;
            return schedules->mCurrentSchedule_CoopMonsterBattleESData ? worthOfChest : Worth::Unknown;
        case Tab::CoopMonsterBattleNSRewardBox:
            if (!IsOfBattle(schedules->mCurrentSave_CoopMonsterBattleNS(), paidAt)) return otherwise;
            return schedules->mCurrentSchedule_CoopMonsterBattleNSData ? worthOfChest : Worth::Unknown;
        case Tab::Sale:
            if (Sells(sale, Id::SeasonPassESEventToken)) isRunning = &IsRunning<EventSeasonPassESSave>;
            else if (Sells(sale, Id::BingoEventTicket)) isRunning = &IsRunning<EventBingoSave>;
            break;
        default:
            if (sale.mShopData()->id == BingoChance) isRunning = &IsRunning<EventBingoSave>;
            break;
    }
    return !isRunning || isRunning(paidAt) ? Worth::Some : otherwise;
}

// Opens the season to which the ticket belongs, even if it is over. Afterwards the current season is restored.
Task<> HomePurchases::OpenSeason(int32_t eventId) {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    if (!co_await schedules->ReturnToSeason(schedules->FindSeasonOfTicket(eventId))) co_return;
    m_Home.Hud->HideHeaderFooter();
    co_await HomeEvents::Open(m_Home, Define::Schedule::EVENTTYPE::SEASONPASS_ES);
    schedules->SetDirtyChangeActions();
}

void HomePurchases::TryAgain() {
    m_Tried = m_Owed = "";
    StartTask(&m_Home, AskStore());
}

// Connects to the store, which only then reports open purchases. The player doesn't wait for it.
Task<> HomePurchases::AskStore() {
    if (Buying().IsCompleteGetTierInfo() || !co_await Buying().GetTierInfo()) co_return;
    ShopManager::Instance()->Lists->CreateOnSaleDict(); // products without a price are not on sale
    if (Buying().IsSubscriptionOpen()) m_Home.Subscription->AskForCheck();
    const bool isOpen = PurchaseManager::Instance()->LogData.GetBeginLog() ||
                        !Buying().IsRemainTransaction().IsEmpty() || Buying().IsSubscriptionOpen();
    if (isOpen && !m_Home.IsBusy()) m_Home.ChangeState(S::Enter);
}

bool HomePurchases::IsDeferredDue() {
    if (!PurchaseManager::Instance()->IsReady() || std::exchange(m_HasAskedForDeferred, true)) return false;
    const auto begun = PurchaseManager::Instance()->LogData.GetBeginLog();
    return begun && Buying().IsPurchaseDeferred(begun->StoreProductID);
}

bool HomePurchases::IsRemainDue() {
    m_ProductId = "";
    if (!PurchaseManager::Instance()->IsReady()) return false;
    m_ProductId = Buying().IsRemainTransaction();
    const bool isNews = m_ProductId != m_Tried || m_ProductId == m_Owed;
    return !m_ProductId.IsEmpty() && isNews && !m_Home.Subscription->IsChecking() && ZUNBridge::IsInternetReachable() &&
           !Buying().IsPurchaseMaintenance();
}

// Forgets a purchase that was never paid. The player doesn't wait for it.
Task<> HomePurchases::OnCheckDeferredTransaction_Enter() {
    Buying().CheckDeferredTransaction();
    co_return;
}

Task<> HomePurchases::AskServer(Text productId) {
    const auto fate = co_await Buying().CheckTransaction(productId);
    if (fate == Purchases::Fate::Settled) Buying().ForceConsumeTransaction(productId);
    if (fate == Purchases::Fate::Owed) m_Owed = productId;
    else if (Buying().IsRemainTransaction() == productId) co_return; // the server could not tell
    if (!m_Home.IsBusy()) m_Home.ChangeState(S::Enter);
}

// Asks the server about an open purchase while the player can act, or delivers it if the server has confirmed it.
Task<> HomePurchases::OnRemainTransactionMode_Enter() {
    const Text productId = m_ProductId;
    if (productId != std::exchange(m_Owed, "")) {
        m_Tried = productId;
        StartTask(&m_Home, AskServer(productId));
        --m_Home.Entry->mOnEnterCnt; // the player has seen nothing
        co_return;
    }
    co_await PurchaseRestoreNoticePopup::Show();
    const auto open = PurchaseManager::Instance()->GetRestoreProductList(productId);
    if (open.IsEmpty()) co_return co_await Tell("COMMON_CANCEL", "PURCHASE_ERROR_MSG20");

    const int64_t paidAt = StoreReceipt(*open[0]).Time;
    const int64_t end = paidAt + SecondsToConfirm;
    if (PurchaseManager::Instance()->initializedTime < end && DateTimeUtil::NowSeconds() > end) {
        co_await Tell("COMMON_ERROR", "PURCHASE_ERROR_MSG21");
        GameMain::ApplicationQuit();
        co_return;
    }
    const auto sale = Buying().GetRestoreSaleItem(productId);
    const Worth worth = sale ? WorthOf(*sale, paidAt) : Worth::Unknown;
    if (worth == Worth::None && !GetService().OfflineMode) {
        Buying().ForceConsumeTransaction(productId);
        co_return co_await Tell("PURCHASE_ERROR_TITLE3", "PURCHASE_ERROR_MSG24", "CommonPopup");
    }
    if (worth != Worth::Some) co_return;
    if (sale->ShopMode() == Tab::SeasonPassESTicket) co_return co_await OpenSeason(SeasonOf(*sale));
    if (const S screen = ScreenOf(sale->ShopMode()); HomeStates::Find(screen)) co_return m_Home.ChangeState(screen);
    const auto product = sale->mShopData(); // read now, since an offer in steps moves on to the next one
    if (!co_await Buying().Restore(productId)) co_return;
    auto goods = List<WinEntry>::Empty();
    for (const auto& item : product->items) goods.Add({.ItemId = item->itemid, .Num = item->num, .Type = item->type});
    co_await GetItemPopup::Show(goods, LocalizeManager::GetWording("COMMON_BUY_ITEM_AT_STORE"),
                                PopupManager::CloseType::Hide);
}
