/*
 * Supplies RefillPopup with what is particular to hearts: how many there are, which product to
 * offer and what a purchase adds. The level of an offer is coded in its product id; FindProduct
 * picks the id, Level decodes it and Grant writes the level to the event's save. The advert is a
 * second way to a heart: OnEnable finds out whether there is one, OnUpdate shows its button and
 * Watch gives the heart. The event is looked up anew on each call, since it may end while the
 * dialog is open.
 */
#include "popups/items/LoseHeartPopup.h"

#include "analytics/ShopLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/Schedule.h"
#include "events/ScheduleManager.h"
#include "popups/events/PowUpBonusBlock.h"
#include "popups/shop/AdMovieChancePopup.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventPowerUpSave.h"
#include "save/items/Item.h"
#include "save/shop/Ad.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/adverts/VideoAdsManager.h"
#include "shop/sales/SaleItem.h"
#include "shop/sales/SaleOffers.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(LoseHeartPopup, BASE(RefillPopup), FIELD(PowerUp), FIELD(Film), OPERATION(OnClick_Film));

namespace {

using Define::ActionLog::CHARGE_LIST_TYPE;
using Define::ActionLog::USE_SPOT;
using Define::Ad::UseType;

// Ids of products: hearts alone, followed by the offers with power-up levels.
constexpr int32_t Hearts = 1000, MostLevels = 3;

// Returns true if the player has to start a new winning streak. Only then are levels on offer.
bool IsStreakAtStart() {
    const ScheduleManager& events = *ScheduleManager::Instance();
    const auto row = events.mCurrentSave_PowerUp();
    // The save must exist before its level can be read. Players who are at level 1 or higher, or
    // have not yet seen the event's start dialog, get no offer.
    return row && events.mCurrentSchedule_PowerUp->IsInForce() && events.mCurrentSchedule_PowerUpData &&
           row->mLevel < 1 && row->Has(Data::User::IEventSave::FlagBit::WatchedStartPopup);
}

// Returns the sale without drawing the chance that it appears, since it has appeared already.
Shared<SaleItem> FindSale(int32_t product) {
    return ShopManager::Instance()->Offers->GetSpecialOfferItemByShopId(product, true);
}

} // namespace

const RefillPopup::Kind& LoseHeartPopup::GetKind() const {
    static constexpr Kind Kind{Hearts,
                               USE_SPOT::RecoverHeartMenu,
                               CHARGE_LIST_TYPE::Heart,
                               "LOSEHEART_TITLE_001",
                               "LOSEHEART_TITLE_002",
                               "LOSEHEART_NEXT",
                               true};
    return Kind;
}

Task<bool> LoseHeartPopup::Show() { return RefillPopup::Show("LoseHeartPopup"); }

RefillPopup::State LoseHeartPopup::GetState() const {
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const UserDataManager& header = *UserDataManager::Instance();
    // Unlimited hearts that are still flying to the header are not displayed yet.
    const bool isEndless =
        items.IsInfinityLifeEnable() && (header.mGainInfiniteHeartRemain < 1 || header.mGainAddInfiniteHeart);
    // With 3600 seconds left, 1800 of them still flying, this gives 1800 if mGainAddInfiniteHeart
    // is set. Otherwise it gives 0, as if the hearts were not unlimited yet.
    return {.Count = header.DisplayHeart(),
            .IsFull = items.IsNormalLifeFull(),
            .NextSeconds = items.GetLifeRecoverSec(),
            .EndlessSeconds = isEndless ? items.GetInfinityLifeRemineSec() - header.mGainInfiniteHeartRemain : 0};
}

Shared<LoseHeartPopup::Product> LoseHeartPopup::FindProduct() const {
    const bool isAtStart = IsStreakAtStart();
    // Tries 1001, 1002 and 1003 in this order, so the lowest level on sale wins. Unless the streak
    // is at its start, the loop never runs and the usual product is offered.
    for (int32_t id = Hearts + 1; isAtStart && id <= Hearts + MostLevels; ++id)
        if (UiHooks::IsOfferOnSale(id) && ShopManager::Find(id)) return ShopManager::Find(id);
    return RefillPopup::FindProduct();
}

bool LoseHeartPopup::IsStillToBeHad() const {
    // Hearts alone can always be had. An offer with a level also needs a streak that is still at
    // its start and a sale that still exists.
    return Offered()->id == Hearts || (IsStreakAtStart() && FindSale(Offered()->id));
}

// When the offer with a level has ended, the hearts are still sold without it.
void LoseHeartPopup::DropOffer() { Offer(RefillPopup::FindProduct()); }

int32_t LoseHeartPopup::Level() const {
    // Product 1002 gives level 2, or 1 if the event's highest level is 1. Product 1000, an id
    // beyond 1003, no offer and no event all give 0.
    const int32_t level = Offered() ? Offered()->id - Hearts : 0;
    const auto event = ScheduleManager::Instance()->mCurrentSchedule_PowerUpData;
    return level > 0 && level <= MostLevels && event ? std::min(level, event->MaxLevel()) : 0;
}

void LoseHeartPopup::Grant() {
    const auto row = ScheduleManager::Instance()->mCurrentSave_PowerUp();
    // Only the level is granted here. For hearts alone, or once the event is gone, there is
    // nothing to do.
    if (Level() < 1 || !row) return;
    // The level is at least 1 from here on, so IsStreakAtStart turns false and no further offer
    // with a level is made.
    row->mLevel = Level();
    row->mWinCount = 0;
    if (const auto sale = FindSale(Offered()->id)) sale->CountPurchase();
}

void LoseHeartPopup::OnEnable() {
    RefillPopup::OnEnable();
    // Asked once each time the dialog is enabled; OnUpdate only reads the result.
    m_HasFilm = !GetService().OfflineMode && VideoAdsManager::IsValidSaleItem(UseType::FreeHeart);
}

void LoseHeartPopup::OnClick_Film() {
    // No advert can be started while a purchase is running.
    if (!IsSelling()) StartTask(this, Watch());
}

Task<> LoseHeartPopup::Watch() {
    constexpr int32_t ForAHeart = 2; // the kind of advert, for the analytics
    // Without a watched advert nothing is given, and the dialog stays open.
    if (!co_await AdMovieChancePopup::Show(UseType::FreeHeart)) co_return;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    // The heart goes through the shop like a bought product. IsPaidFor is set because the advert
    // takes the place of a payment.
    const bool isGiven =
        ShopManager::Instance()->BuyShopItem({.Product = ShopManager::Find(Define::Ad::FREEHEART_SHOPID),
                                              .IsPaidFor = true,
                                              .Use = USE_SPOT::RecoverHeartMenu,
                                              .UseId = save->mActionLogSaves->GetLastStageID_Int(),
                                              .Get = Define::ActionLog::GET_SPOT::AdMovie,
                                              .GetId = ForAHeart});
    // On failure the player gets a message and the dialog stays open; the watch is logged only
    // when the heart was given.
    if (!isGiven) {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {},
                                  LocalizeManager::GetWording("COMMON_ERROR"));
        co_return;
    }
    ActionLog::SendAdvertWatch(ForAHeart, true, save->mAd->GetViewCountDay_FreeHeart());
    co_await ShowGain();
    Close();
}

void LoseHeartPopup::OnUpdate() {
    RefillPopup::OnUpdate();
    // The advert is only for players who have no hearts left and no unlimited ones either.
    Film->SetActive(m_HasFilm && GetState().Count < 1 && GetState().EndlessSeconds < 1);
    // The purchase itself can lift the count above 0, so the level stays on display for as long as
    // the sale is running.
    const int32_t level = GetState().Count < 1 || IsSelling() ? Level() : 0;
    PowerUp->GetSceneObject()->SetActive(level > 0);
    // Init runs only when the level changes: from 0 to 2 it does, from 2 to 2 it does not. Hiding
    // the block stores 0, so it is set up again when it comes back.
    if (std::exchange(m_Shown, level) != level && level > 0) PowerUp->Init(level);
}

Task<> LoseHeartPopup::Thank() {
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018, {.Port = Define::Common::Port::SE3});
    // Gives the sound time to be heard before the purchase goes on.
    co_await Seconds(0.8f);
}
