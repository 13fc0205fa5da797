#include "home/HomeButtonRows.h"

#include "assets/DownloadManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "core/hooks/ShopHooks.h"
#include "design/DesignTables.h"
#include "design/events/CompetitionData.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventFashionFortuneData.h"
#include "design/events/EventLogTrialData.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "events/MissionManager.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "home/HomeStates.h"
#include "home/island/HomeTapEvents.h"
#include "home/items/HomeLoginBonus.h"
#include "home/missions/HomeSubQuests.h"
#include "home/shop/HomeSubscription.h"
#include "island/NextProgressMarkers.h"
#include "island/designs/IslandDesigns.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "popups/island/PictureBook.h"
#include "popups/player/FriendInvitePage.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/events/EventLogTrialSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/shop/Shop.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"
#include "shop/sales/SaleOffers.h"
#include "shop/sales/StoreGoods.h"
#include "social/FriendManager.h"
#include "ui/missions/AchievementManager.h"

namespace HomeButtonRows {
namespace {

using S = HomeGame::STATE;
using Feature = FunctionReleaseManager::eFunction;
using Events = ScheduleManager;

Data::UserData& Save() { return *Data::UserData::Instance(); }
bool HasPassed(const char* step) { return Save().mIsland->IsPassedProgressKey(step); }

bool IsReleased(Feature feature) { return FunctionReleaseManager::Instance()->IsReleaseFunction(feature); }

bool HasNewCode() {
    if (!Events::IsExist()) return false;
    for (const auto& campaign : Events::Instance()->mCurrent_CollaboCodeManifest)
        if (campaign->IsEnable() && campaign->NeedNotice()) return true;
    return false;
}

// Shows the menu's button, with a mark if something new waits on one of its pages.
Look Menu() {
    constexpr S Pages[] = {S::Option_Present, S::Option_Friend, S::Option_ConfirmCode};
    return {.IsThere = true, .HasNotice = std::ranges::any_of(Pages, HasNews)};
}

Look DailyChallenge() {
    const Ref<MissionManager> missions = MissionManager::Instance();
    return {.IsThere = missions->IsEnableDaily(),
            .HasNotice = missions->CheckMissionNeedToClose() || AchievementManager::Instance()->IsEnableNotice()};
}

Look Wardrobe() { return {.IsThere = true, .HasNotice = Save().mDressUp->CheckNoticeAll()}; }
// Shows the button of the island editor, with a mark if the player can get a new design, or has one that they have not
// seen.
Look Editor() {
    if (!IsReleased(Feature::IslandEdit) || !IslandManager::HasInstance()) return {};
    return {.IsThere = true,
            .HasNotice =
                Save().mItem->CheckNoticeAll() || IslandManager::Instance()->Designs->IsExistExchangableBuilding()};
}
Look Download() { return {.IsThere = DownloadManager::instance && DownloadManager::instance->IsDownloading()}; }

// Shows the button for the next step of the island, with a mark if the player has enough acorns for one.
Look NextTask() {
    if (!IslandManager::HasInstance()) return {};
    return {.IsThere = true,
            .HasNotice = IslandManager::Instance()->Markers->GetNeedAcornMin() <= Save().mItem->Acorn()};
}
void GoToNextTask(HomeGame& home) {
    NextProgressMarkers& markers = *IslandManager::Instance()->Markers;
    if (markers.ReleaseProgressList.IsEmpty()) home.ChangeState(S::ComingSoon);
    else markers.FocusNextProgressUI();
}

Look SubQuests() { return {.IsThere = HomeSubQuests::HasOpen(), .HasNotice = HomeSubQuests::HasNew()}; }

// Things to find on the island: the button searches for the next one, or collects all if there are enough.
using FindsButton = IslandTapEventManager::TapEventBtnType;
template <FindsButton Kind>
Look Finds() {
    return {.IsThere = IslandTapEventManager::HasInstance() && IslandTapEventManager::Instance()->Button() == Kind};
}

// Shows the button of the island's menu, with a mark for unread reports, and for a reward in the picture book.
Look IslandMenu() {
    return {.IsThere = HasPassed("S0000_02"),
            .HasNotice = !Save().mPlayer->IslandMenuData->UnConfirmedIdList.IsEmpty() ||
                         !Save().mPlayer->IslandMenuMemoryStoryData->UnConfirmedIdList.IsEmpty() ||
                         PictureBook::CountMissing() == 0};
}

// --- Events. They are hidden in offline mode, and until their design is loaded.

int32_t DesignOf(const CompetitionData& data) { return data.dataid; }
int32_t DesignOf(const EventSeasonPassESData& data) { return data.SeasonPassBaseData->DataId; }
int32_t DesignOf(const auto& data) requires requires { data.BaseData->DataId; }
{ return data.BaseData->DataId; }

bool IsOpen(const Data::User::IEventSave& save) { return save.IsOpen(); }
// Players who have bought the ticket but not received it still need the way there.
bool IsOpen(const Data::User::EventSeasonPassESSave& save) { return save.IsOpen(true, true); }

int64_t SecondsLeft(const Data::User::IEventSave& save) { return save.GetInvalidRemainTime(); }
int64_t SecondsLeft(const Data::User::EventCoopMonsterBattleESSave& save) { return save.GetInvalidRemainTime(false); }

template <auto CurrentSave, auto Design>
Look Event() {
    if (!Events::IsExist() || GetService().OfflineMode) return {};
    const Events& events = *Events::Instance();
    const auto save = (events.*CurrentSave)();
    const auto& design = events.*Design;
    if (!save || !design || !IsOpen(*save)) return {};
    return {.IsThere = true, .Design = DesignOf(*design), .Left = SecondsLeft(*save)};
}

// Players without points have no result to see.
Look SpRanking() {
    Look look = Event<&Events::mCurrentSave_SpRanking, &Events::mCurrentSchedule_SpRankingData>();
    if (!look.IsThere || look.Left.Value() > 0) return look;
    const auto save = Events::Instance()->mCurrentSave_SpRanking();
    look.IsThere = save->HasScored(Save().mPlayer->FriendCode);
    return look;
}

Look EatingContest() {
    Look look = Event<&Events::mCurrentSave_EatingContest, &Events::mCurrentSchedule_EatingContestData>();
    look.Burns = look.IsThere && Events::Instance()->mCurrentSave_EatingContest()->IsBoosting();
    return look;
}

// Sets the item that the player has collected in stages and can use here, so that a balloon points it out. Players who
// already use it need no such hint.
Look Using(Look look, Define::Item::Id item, const auto& event, int32_t used) {
    const auto id = static_cast<int32_t>(item);
    if (look.Left.Value() > 0 && Save().mItem->GetItemNum(id) >= event.BallonTriggerItemOwnedCount &&
        used <= event.BallonTriggerItemUsageCount)
        look.Plenty = id;
    return look;
}

Look SearchEvent() {
    const Look look = Event<&Events::mCurrentSave_SearchEvent, &Events::mCurrentSchedule_SearchEventData>();
    if (!look.IsThere) return look;
    return Using(look, Define::Item::Id::SearchEventFreePickaxe,
                 *Events::Instance()->mCurrentSchedule_SearchEventData->BaseData,
                 Events::Instance()->mCurrentSave_SearchEvent()->TotalUsePickaxeCount);
}

Look FashionFortune() {
    const Look look = Event<&Events::mCurrentSave_FashionFortune, &Events::mCurrentSchedule_FashionFortuneData>();
    if (!look.IsThere) return look;
    return Using(look, Define::Item::Id::FashionFortunePoint,
                 *Events::Instance()->mCurrentSchedule_FashionFortuneData->BaseData,
                 Events::Instance()->mCurrentSave_FashionFortune()->TotalUseFortunePointCount);
}

// Shows the log trial, with a mark if the player has points for a jump.
Look LogTrial() {
    Look look = Event<&Events::mCurrentSave_LogTrial, &Events::mCurrentSchedule_LogTrialData>();
    look.HasNotice = look.IsThere && Save().mItem->LogTrialPoint() > 0;
    return look;
}

// Shows the ranking of players who have won the last main stage.
Look MasterRanking() {
    using enum Data::User::Player::MasterQuestData::FlagBit;
    const auto& season = *Save().mPlayer->MasterQuestSaveData;
    const bool isRunning = season.IsOn(MatchingDataSet) && !season.IsOn(WatchedRewardPopup) &&
                           DateTimeUtil::NowSeconds() <= season.BufferedAt;
    const int64_t left = season.GetInvalidRemainTime();
    const bool hasPlayed = left > 0 || season.HasScored(Save().mPlayer->FriendCode);
    return {.IsThere = isRunning && hasPlayed && !GetService().OfflineMode, .Left = left};
}

// Returns whether the present for watching an advert is available. The notice is only updated when its offer is
// checked, since the present is renewed each day.
bool HasPresentForFilm() {
    return HasPassed("S0002_03") &&
           ShopManager::Instance()->Offers->GetSpecialOfferItemByShopId(StoreGoods::PresentProduct) &&
           Save().mPlayer->IsShowAdPresentNotice;
}
Look Shop() {
    const bool isThere = IsReleased(Feature::Shop) && ShopHooks::HasJewelStore();
    return {.IsThere = isThere, .HasNotice = isThere && HasPresentForFilm()};
}
Look Pass() { return {.IsThere = Save().mShop->IsVipValid()}; }
void ShowPass(HomeGame& home) { home.Subscription->OnClick_VipCard(); }

// Shows the item of the next day in the beginners' bonus.
template <bool IsSecond>
Look BeginnerBonus() {
    const int32_t item = IsReleased(Feature::LoginBonus) ? HomeLoginBonus::NextBeginnerItem(IsSecond) : 0;
    return {.IsThere = item > 0 && !GetService().OfflineMode, .Design = item};
}

// Shows the beginners' event without its remaining time, so that the player isn't hurried.
Look Beginner() {
    Look look = Event<&Events::mCurrentSave_BeginnerEvent, &Events::mCurrentSchedule_BeginnerEventData>();
    look.Left.Reset();
    return look;
}

// Returns whether this tab has sales. They are hidden until the first step of the island is done, as they would disturb
// the tutorial.
bool IsOnSale(SaleLists::Tab tab) { return HasPassed("S0000_02") && ShopManager::Instance()->Lists->IsOnSale(tab); }

// Shows the remaining time of the sale with the highest priority, and among equal ones of the latest.
template <SaleLists::Tab Tab>
Look Offers() {
    constexpr int64_t Ever = int64_t{3650} * 24 * 3600;
    if (!IsOnSale(Tab)) return {};
    const auto rank = [](const SaleItem& sale) {
        return std::pair(sale.mSaleSetting->priority, sale.mPlayerSaleInfo->starttime);
    };
    Shared<SaleItem> first;
    for (const auto& [offer, sale] : ShopManager::Instance()->Lists->GetSaleDict(Tab))
        if (sale->IsInSaleTime() && !sale->IsSoldOut() && (!first || rank(*first) < rank(*sale))) first = sale;
    Look look{.IsThere = first != nullptr};
    const int64_t left = first && first->HaveEndTime() ? first->EndTime() - DateTimeUtil::NowSeconds() : 0;
    if (left > 0 && left < Ever) look.Left = left;
    return look;
}

Look JewelBox() {
    Look look{.IsThere = IsOnSale(SaleLists::Tab::JemBox)};
    const Shared<ShopItemDatas> products = GetTables().mShopItemDatas;
    const auto box = products ? products->GetBoxData(ShopItemDatas::JemBoxType::Normal) : nullptr;
    look.IsThere &= box && IsReleased(Feature::Cashbox);
    if (!look.IsThere) return look;
    look.HasNotice = Save().mItem->JewelBox() >= box->purchasable;
    if (Save().mItem->JewelBox() >= box->maxsaving) look.Plenty = static_cast<int32_t>(Define::Item::Id::FreeJewel);
    return look;
}

namespace From = Define::ActionLog::IslandEnter;

constexpr const char* Result = "COMMON_SP_RANKING_BUTTON_RESULT"; // for events that have ended

constexpr Row Rows[] = {
    // In the header
    {Place::Right, S::OptionMenuPopup, From::オプション, "IconGear", nullptr, "COMMON_OPTION", Menu},
    {Place::Right, S::Offer, From::オファー, "reward_box_02", nullptr, "PURCHASE_OFFERS",
     Offers<SaleLists::Tab::SpecialOffer>},
    {Place::Right, S::Sale, From::セール, "IconSale", nullptr, "PURCHASE_SALES", Offers<SaleLists::Tab::Sale>},
    {Place::Right, S::JemBox, From::宝箱, "JewelBox", nullptr, "PURCHASE_JEWELBOX_CAPTION", JewelBox},
    {Place::Right, S::DownloadingProgress, 0, "IconDownload", nullptr, "RESOURCEDL_TITLE", Download},
    {Place::Left, S::DressUpMenuPopup, From::着せ替え, nullptr, nullptr, "DRESSUP_TITLE", Wardrobe},
    {Place::Left, S::ToDo, 0, "IconPaper", nullptr, "MISSION_TITLE", DailyChallenge},
    {Place::Left, S::VipCheckMode, 0, "icon_vip_card", nullptr, "SHOPITEM_5000", Pass, ShowPass},
    {Place::Left, S::IslandUI_LoginBonusBeginner1, 0, ItemIcon, nullptr, "LOGINBONUSROOKIE_NEXT", BeginnerBonus<false>},
    {Place::Left, S::IslandUI_LoginBonusBeginner2, 0, ItemIcon, nullptr, "LOGINBONUSROOKIE_NEXT", BeginnerBonus<true>},
    {Place::Left, S::ShowMasterRankingPop, From::マスターランキング, "RankMedal", nullptr, Result, MasterRanking},
    {Place::Left, S::ShowEventSpRankingPop, From::SPランキング, "IconCompetitionMini_{0:D5}", "HudAtlas", Result,
     SpRanking},
    {Place::Left, S::ShowEventGrunbelRacePop, From::SPランキング, "IconGrunbelRaceMini_{0:D5}", "HudAtlas", Result,
     Event<&Events::mCurrentSave_GrunbelRace, &Events::mCurrentSchedule_GrunbelRaceData>},
    {Place::Left, S::ShowDialogEatingContestPop, From::SPランキング, "IconEatingContestMini_{0:D5}", "HudAtlas", Result,
     EatingContest},
    {Place::Left, S::ShowDialogLogTrialPopup, From::イベント, "BtnLogTrial", "LogTrial_{0:D5}Atlas",
     "LOGTRIAL_END_PERIOD", LogTrial},

    // In the footer
    {Place::Menu, S::ComingSoon, 0, "icon_progress_building", nullptr, "COMMON_NEXT_TASK", NextTask, GoToNextTask},
    {Place::Menu, S::IslandManagementPopup, From::島管理, "IconHome", nullptr, "COMMON_ISLAND_MENU", IslandMenu},
    {Place::Menu, S::IslandEdit, From::島編集, "icon_progress_planting", nullptr, "COMMON_ISLAND_EDIT", Editor},
    {Place::Menu, S::Shop, From::ジェム, "IconMarket", nullptr, "COMMON_SHOP", Shop},
    {Place::Menu, S::SubQuest, From::サブクエスト, "TicketSubQuestBig", nullptr, "SUBQUESTPOPUP_TITLE", SubQuests},
    {Place::Menu, S::TapEvent, 0, "IconSearch", nullptr, "TAPEVENT_SEARCH", Finds<FindsButton::SEARCH>,
     [](HomeGame&) { HomeTapEvents::OnClick_FocusNextTapEvent(); }},
    {Place::Menu, S::TapEventAllGet, 0, "reward_material_bag", nullptr, "TAPEVENT_ALL", Finds<FindsButton::ALLGET>},
    {Place::Menu, S::Photo, From::カメラ, "IconCamera", nullptr, "COMMON_PHOTO", [] { return Look{.IsThere = true}; }},
    {Place::Events, S::SeasonPassES, From::イベント, "BtnSeasonPass", "SeasonPass_{0:D5}Atlas", Result,
     Event<&Events::mCurrentSave_SeasonPassES, &Events::mCurrentSchedule_SeasonPassESData>},
    {Place::Events, S::Bingo, From::イベント, "BtnBingo", "Bingo_{0:D5}Atlas", Result,
     Event<&Events::mCurrentSave_Bingo, &Events::mCurrentSchedule_BingoData>},
    {Place::Events, S::CoopMonsterBattleES, From::イベント, "BtnCoopMonsterBattle", "CoopMonsterBattle_{0:D5}Atlas",
     Result, Event<&Events::mCurrentSave_CoopMonsterBattleES, &Events::mCurrentSchedule_CoopMonsterBattleESData>},
    {Place::Events, S::SearchEvent, From::イベント, "EventIcon", "SearchEvent_{0:D5}Atlas", Result, SearchEvent},
    {Place::Events, S::FashionFortune, From::イベント, "EventIcon", "FashionFortune_{0:D5}Atlas", Result,
     FashionFortune},
    {Place::Events, S::BeginnerEvent, From::イベント, "BtnBeginnerIcon", "BeginnerEvent_{0:D5}Atlas",
     "BEGINNEREVENT_TITLE_1", Beginner},
    {Place::Events, S::SeasonPassNS, From::イベント, "BtnSeasonPass", "SeasonPassNS_{0:D5}Atlas", Result,
     Event<&Events::mCurrentSave_SeasonPassNS, &Events::mCurrentSchedule_SeasonPassNSData>},
    {Place::Events, S::CoopMonsterBattleNS, From::イベント, "BtnCoopMonsterBattle", "CoopMonsterBattleNS_{0:D5}Atlas",
     Result, Event<&Events::mCurrentSave_CoopMonsterBattleNS, &Events::mCurrentSchedule_CoopMonsterBattleNSData>},
};

} // namespace

std::span<const Row> All() { return Rows; }

bool HasNews(S page) {
    if (!HomeStates::Find(page)) return false;
    switch (page) {
        case S::Option_Present: return Save().mPresent->HasOpenable();
        case S::Option_Friend:
            return FriendInvitePage::IsNew() ||
                   (FriendManager::IsExist() && FriendManager::Instance()->IsNoticeFriendReception);
        case S::Option_ConfirmCode: return HasNewCode();
        default: return false;
    }
}

} // namespace HomeButtonRows
