/*
 * Ranks what the home may show next, as pairs of a target state and a check. HomeEntry::FindNext
 * asks the checks from the top and stops at the first that returns true, so a row's place is its
 * priority. The checks read the save, the design tables, session state and the flags in
 * HomeRequests. Many clear their flag as they read it, so a check must not be called just to look.
 * Rows that target Enter do their work inside the check, and those that return false let the walk
 * go on to the rows below.
 */
#include "home/HomeEntrySteps.h"

#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/puzzle/StageIDHelper.h"
#include "design/stories/StoryPlayDatas.h"
#include "events/GameEvent.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeDownloads.h"
#include "home/HomeEntry.h"
#include "home/HomeIdle.h"
#include "home/HomeLeads.h"
#include "home/HomeLinkTargets.h"
#include "home/HomeRequests.h"
#include "home/HomeSetup.h"
#include "home/companions/HomeNewCompanions.h"
#include "home/events/HomeCollaboCodes.h"
#include "home/events/HomeEventRows.h"
#include "home/events/HomeEvents.h"
#include "home/island/HomeProgress.h"
#include "home/island/HomeTapEvents.h"
#include "home/items/HomeGains.h"
#include "home/items/LoginBonusGrant.h"
#include "home/missions/HomeSubQuests.h"
#include "home/player/HomeRirePower.h"
#include "home/puzzle/HomePlayButtons.h"
#include "home/shop/HomePurchases.h"
#include "home/shop/HomeSales.h"
#include "home/shop/HomeSubscription.h"
#include "home/stories/HomeMemoryStories.h"
#include "island/quests/IslandQuests.h"
#include "popups/player/SetUpGDPRPopup.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/events/EventRankingSave.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/stories/StoryPlaySaves.h"
#include "session/LoginBonusState.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

namespace HomeEntrySteps {
namespace {

using S = HomeGame::STATE;
using Flag = Define::OtherFlag::Id;
using Home = HomeGame&;

Data::UserData& Save() { return *Data::UserData::Instance(); }
bool Has(Flag flag) { return Save().mPlayer->OtherFlag.IsOn(flag); }
bool HasPassed(const char* step) { return Save().mIsland->IsPassedProgressKey(step); }
// Returns the request and clears it.
bool Take(bool& request) { return std::exchange(request, false); }

// Takes the request to start an event, but only if no tutorial is waiting, since that comes first.
bool TakeStart(bool& request) { return request && !TutorialUIManager::Instance()->IsRequested() && Take(request); }

// --- Updates

bool UpdateSchedules(Home home) {
    // mLateUpdate is cleared as it is read, so each request updates the schedules once. Without a
    // manager the walk simply goes on.
    if (!ScheduleManager::IsExist() || !Take(ScheduleManager::Instance()->mLateUpdate)) return false;
    home.Setup->UpdateSchedules();
    return false;
}

bool CollectLostItems(Home home) {
    const Dict<int32_t, int32_t> lost = Save().mItem->CheckAllItemDeadline();
    // Adds to the losses that are still waiting to be shown. If m_LostItems holds 2 of an item and
    // 3 more run out, the entry becomes 5. The row for ShowLostItems stands further down and is
    // due as long as this list has entries.
    for (const auto& [item, num] : lost) home.Requests->m_LostItems.GetOrAdd(item) += num;
    // This check runs on each walk that gets here, so the save is only written when something was
    // lost.
    if (!lost.IsEmpty()) Save().SaveItemData();
    return false;
}

// Must return false. There is no request to clear, so true would send the home back to the top of
// the table on each walk, and the rows below would never be reached. The same holds for
// ReleaseSubQuests, QueueLessons and RefillDailyCounts.
bool RenewPlayButtons(Home home) {
    home.Plays->Renew();
    return false;
}

bool ReleaseSubQuests(Home) {
    HomeSubQuests::Release();
    return false;
}

// Allows monsters to appear between the stages from now on.
bool UnlockEmergencyQuest(Home) {
    constexpr int32_t Stage = 1001023;
    // Both conditions must hold, and the comparison is strict: at stage 1001023 the flag stays as
    // it is, at 1001024 it goes on. KnowsIsland in HomeEvents.cpp uses the same step and stage,
    // but compares display IDs.
    if (HasPassed("S0004_03") && Save().mPlayer->mCurrentStageID > Stage)
        Save().mPlayer->OtherFlag.On(Flag::UnlockEmergencyQuest);
    return false;
}

// Queues tutorials of features that were unlocked before the game started.
bool QueueLessons(Home) {
    // Its row stands above those that use TakeStart. A tutorial queued here therefore holds back
    // the start of an event in the same walk, and that event's request stays set for a later one.
    TutorialUIManager::Instance()->CheckTutorialRequest(false);
    return false;
}

// Its row stands low in the table, so it is only reached on a walk that no row above has ended.
bool RefillDailyCounts(Home) {
    HomeIdle::RefillDailyCounts();
    return false;
}

// The table runs this directly above the two rows for the dialogs about these codes, so the check
// is done before either of them is asked.
bool CheckCollaboCodes(Home home) {
    HomeCollaboCodes::Check(home);
    return false;
}

// --- Conditions

bool HasStory(Home) {
    const Shared<StoryPlayDatas> stories = GetTables().mStoryPlayDatas;
    // The lookup goes by display ID, so the ID of the next stage is converted first.
    const int32_t stage = StageIDHelper::StageIDToDisplayID(StageLaunch::NextStageId());
    const auto story = stories ? stories->GetDataFromStageDisplayID(stage, StoryPlayDatas::TIMING::HOME) : nullptr;
    // Only reads, so the row stays due until the save records the story as played. Without the
    // story table, or without a story for this stage at the time HOME, nothing is due.
    return story && !Save().mStoryPlaySaves->IsPlayed(story->uniqueid);
}

// Returns whether the home has been in this state since the player came home.
bool HasBeenIn(Home home, S state) {
    // The numbers count back from now, so the smaller one is the more recent. If the state was 2
    // transitions ago and WaitFadeIn 5, then 2 < 5 and the result is true; if the state was 7 ago,
    // it belongs to an earlier visit.
    return home.GetLastTransitionNum(state, false) < home.GetLastTransitionNum(S::WaitFadeIn, false);
}

// These return whether the player has just rebuilt something, or got log-in bonuses. Then they have seen enough
// dialogs, and some others wait for the next visit.
bool IsAfterStep(Home home) { return HasBeenIn(home, S::Progress); }
bool IsAfterGifts(Home home) { return HasBeenIn(home, S::PutLoginBonusAct); }

// Decides between rows that share HomeDownloads::IsDue. The table asks for the special cases
// first: FirstDownloadAfterReload needs a flag, DownloadingProgress needs a running download, and
// ForceDownLoad takes what is left. If ForceDownLoad stood first, the other two would never be
// reached. A missing manager counts as no download.
bool IsDownloading() { return DownloadManager::instance && DownloadManager::instance->IsDownloading(); }

bool HasBonus(bool LoginBonusState::*request) {
    // The argument is a pointer to a member, so one function serves all the bonus dialogs. Unlike
    // Take, it leaves the request set: the row stays due until other code clears it. Before the
    // response has arrived, no bonus is due.
    return GetLoginBonus().mLoginBonusResponse && GetLoginBonus().*request;
}

bool HasReminder(Define::Schedule::EVENTTYPE type) {
    // Find may return null, which counts as no reminder.
    const GameEvent* event = GameEvent::Find(type);
    return event && event->HasReminder();
}

// Returns whether the result of a contest must be shown. The player may have seen it in the meantime.
template <Define::Schedule::EVENTTYPE Type>
bool TakeResult(Home home) {
    // The request is cleared before the save is looked at, so it is used up even if there is no
    // result to show. Type must have a row in HomeEventRows, since what FindContest returns is
    // dereferenced at once.
    if (!Take(home.Requests.get()->*HomeEventRows::FindContest(Type)->ResultDue)) return false;
    const GameEvent* event = GameEvent::Find(Type);
    // As gives null if the event keeps another kind of save, and then there is no result.
    const auto save = event ? event->Save().As<Data::User::EventRankingSave>() : nullptr;
    return save && save->HasResult();
}

// Returns whether there are new downloads. Players without any are only asked when they need them.
bool HasNewDownloads() {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    return layer->HasUpdatableCatalog && layer->HasExternalCatalog();
}

bool MustReturnToTitle(Home home) {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    // An overflowing start-up time is enough by itself. The other two reasons need the settings,
    // and without them they don't count. A player who accepted version 3 must return when the
    // settings say 4, but not when they say 3.
    return home.Requests->m_IsOverflowStartUpTime ||
           (settings && (Save().mPlayer->mTermsOfServiceVersion < settings->terms_of_service_version ||
                         SetUpGDPRPopup::NeedToShow()));
}

bool IsReviewDue(Home home) {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    // Without settings there is no offer. The rows with the rule Interrupts stand above this one,
    // and once one of them was chosen, mCanReviewPopup is false, so the offer waits until
    // WaitFadeIn sets it again.
    return settings && settings->enableReviewOfferPopup() && !Save().mPlayer->IsReviewServer() &&
           Has(Flag::OpenReviewPopup) && !Has(Flag::IsWatchedReviewPopup) && home.Entry->mCanReviewPopup;
}

// Keep the order when adding rows. The first three rows lead a new player through the opening:
// with FirstCharactorMake on and EncountScorvane off, the walk passes the first row and stops at
// the second. The Idle row then ends the walk during the first play, so nothing below it runs, not
// even the updates. Targets needn't be unique, but HomeEntry::PassOver works by target: passing
// over Enter would skip all the updates at once.
const Step Steps[] = {
    // The first steps on the island
    {S::DressUpMenuFirstPopup, [](Home) { return !HasPassed("S0000_02") && !Has(Flag::FirstCharactorMake); }},
    {S::EncountScorvane, [](Home) { return !HasPassed("S0000_02") && !Has(Flag::EncountScorvane); }},
    {S::StoryInputName, [](Home) { return !HasPassed("S0000_02") && !Has(Flag::InputName); }},
    {S::Idle, [](Home) { return HomeEntry::IsFirstPlay(); }},

    {S::Enter, UpdateSchedules},
    {S::Enter, CollectLostItems},
    {S::Enter, RenewPlayButtons},
    {S::Enter, ReleaseSubQuests},
    {S::Enter, QueueLessons},
    {S::StoryDemo, HasStory},

    // Required downloads, updates and maintenance
    {S::FirstDownloadAfterReload,
     [](Home home) { return HomeDownloads::IsDue(home) && Has(Flag::FirstResourceDownloaded); }},
    {S::DownloadingProgress, [](Home home) { return HomeDownloads::IsDue(home) && IsDownloading(); }},
    {S::ForceDownLoad, HomeDownloads::IsDue},
    {S::ShowAppUpdate, [](Home) { return GetService().RequestAppUpdatePopup; }},
    {S::MaintenanceGoToTitle, [](Home) { return GetService().RequestMaintenancePopup && !GetService().OfflineMode; }},
    {S::NeedResourceUpdateGoToTitle, [](Home) { return HasNewDownloads(); }},

    {S::TapStrayBossQuest, [](Home) { return HomeTapEvents::HasTrophy(); }},
    {S::Progress, [](Home) { return IslandManager::HasInstance() && IslandManager::Instance()->Quests->Continue(); }},

    // Purchases
    {S::CheckDeferredTransaction, [](Home home) { return home.Purchases->IsDeferredDue(); }},
    {S::VipCheckMode, [](Home home) { return home.Subscription->IsCheckDue(); }},
    {S::RemainTransactionMode, [](Home home) { return home.Purchases->IsRemainDue(); }},

    // Log-in bonuses
    {S::PutLoginBonusAct, [](Home) { return LoginBonusGrant::IsDue(); }},
    {S::ShowDialogComebackLoginBonus, [](Home) { return HasBonus(&LoginBonusState::mLoginBonusComebackOpenRequest); }},
    {S::ShowDialogBeginnerLoginBonus, [](Home) { return HasBonus(&LoginBonusState::mLoginBonusBeginnerOpenRequest); }},
    {S::ShowDialogBeginnerLoginBonusAgain,
     [](Home) { return HasBonus(&LoginBonusState::mLoginBonusBeginnerAgainOpenRequest); }},
    {S::ShowDialogPeriodLimitedLoginBonus,
     [](Home) { return HasBonus(&LoginBonusState::mLoginBonusPeriodLimitedOpenRequest); }},
    {S::ShowDialogIndividualLoginBonus,
     [](Home) { return HasBonus(&LoginBonusState::mLoginBonusIndividualOpenRequest); }},
    {S::ShowDialogLoginBonus, [](Home) { return HasBonus(&LoginBonusState::mLoginBonusDailyOpenRequest); }},
    {S::GetLoginBonusActivate, [](Home) { return HasBonus(&LoginBonusState::mLoginBonusIndividualActivateRequest); }},

    {S::ShowLostItems, [](Home home) { return !home.Requests->m_LostItems.IsEmpty(); }},

    // Sales that open by themselves, one at a time.
    {S::SaleDiscount, [](Home home) { return home.Sales->IsDiscountDue(); }, CanWait},
    {S::Sale, [](Home home) { return home.Sales->IsOfferDue(HomeSales::Tab::Sale); }, CanWait | Interrupts},
    {S::Offer, [](Home home) { return home.Sales->IsOfferDue(HomeSales::Tab::SpecialOffer); }, CanWait | Interrupts},

    {S::Notice, [](Home home) { return Save().mPlayer->HasShowNoticePopup && !IsAfterGifts(home); },
     CanWait | Interrupts},
    {S::StartMemoryStoryPlay, HomeMemoryStories::IsStartDue},
    {S::MemoryStoryPlay, HomeMemoryStories::IsStoryDue},

    // Codes for partners' products
    {S::Enter, CheckCollaboCodes},
    {S::ShowDialogClearCollaboCode, HomeCollaboCodes::IsClearDue},
    {S::ShowDialogStartCollaboCode, HomeCollaboCodes::IsStartDue},

    // Events that begin, and rankings that have ended
    {S::ShowDialogEndEventPowerUp, [](Home home) { return Take(home.Requests->m_PowerUpEndPopupRequest); }},
    {S::ShowDialogBeginEventPowerUp, [](Home home) { return Take(home.Requests->m_PowerUpStartPopupRequest); }},
    {S::ShowDialogBeginEventSpRanking, [](Home home) { return Take(home.Requests->m_SpRankingStartPopupRequest); }},
    {S::ShowEventSpRankingResultPop, TakeResult<Define::Schedule::EVENTTYPE::SP_RANKING>, CanWait},
    {S::ShowDialogEatingContestResultPop, TakeResult<Define::Schedule::EVENTTYPE::EATING_CONTEST>, CanWait},
    {S::ShowEventGrunbelRaceResultPop, TakeResult<Define::Schedule::EVENTTYPE::GRUNBEL_RACE>, CanWait},
    {S::ShowDialogBeginMasterRanking, [](Home home) { return Take(home.Requests->MasterRankingStartPopupRequest); }},
    {S::ShowMasterRankingResultPop, [](Home home) { return Take(home.Requests->MasterRankingResultPopupRequest); },
     CanWait},
    {S::ShowDialogEatingContestBeginPop,
     [](Home home) {
         const ScheduleManager& events = *ScheduleManager::Instance(); // it may have ended since the request
         // Take comes first, so the request is used up even if the contest is still locked, can't
         // start or has been started already. It isn't kept for a later walk.
         return Take(home.Requests->IsStartEatingContest) && Has(Flag::UnlockEatingContest) &&
                events.EatingContestStartCheck() && !events.IsEatingContestStarted();
     }},
    {S::EatingContestBoostCheck, [](Home) { return HasReminder(Define::Schedule::EVENTTYPE::EATING_CONTEST); }},
    {S::ShowDialogBeginEventGrunbelRace, [](Home home) { return Take(home.Requests->m_GrunbelRaceStartPopupRequest); }},
    {S::Enter, HomeEvents::Unlock},
    {S::ShowDialogLogTrialPopup, [](Home home) { return Take(home.Requests->LogTrialStartPopupRequest); }},

    {S::ShowDialogOpenNewStage, [](Home home) { return home.Requests->m_PossibleNewStageId >= 1; }},
    {S::Enter, RefillDailyCounts},
    {S::ShowGetNewBonusMewkin, [](Home) { return HomeNewCompanions::IsDue(); }, Interrupts},
    {S::SubQuestIntroductionStory,
     [](Home home) { return Save().mSubQuest->EndStoryId > 0 || home.IsRegisterCallbackOnEnterCBForSubQuest(); },
     Interrupts},
    {S::ShowDialogNewMaterialPopup,
     [](Home home) { return !IsAfterStep(home) && !Save().mItem->GetNotShowNewIslandMaterialItemList().IsEmpty(); }},

    {S::ShowDialogReviewOffer, IsReviewDue, CanWait},

    // Results of events that have ended
    {S::SeasonPassES, [](Home home) { return Take(home.Requests->SeasonPassESResultPopupRequest); }, CanWait},
    {S::Bingo, [](Home home) { return Take(home.Requests->BingoResultPopupRequest); }, CanWait},
    {S::CoopMonsterBattleES, [](Home home) { return Take(home.Requests->CoopMonsterBattleESResultPopupRequest); },
     CanWait},
    {S::SearchEvent, [](Home home) { return Take(home.Requests->SearchEventResultPopupRequest); }, CanWait},
    {S::FashionFortune, [](Home home) { return Take(home.Requests->FashionFortuneResultPopupRequest); }, CanWait},
    {S::SeasonPassNS, [](Home home) { return Take(home.Requests->SeasonPassNSResultPopupRequest); }, CanWait},
    {S::CoopMonsterBattleNS, [](Home home) { return Take(home.Requests->CoopMonsterBattleNSResultPopupRequest); },
     CanWait},

    {S::Enter, UnlockEmergencyQuest},
    {S::ShowDialogBeginEventSeasonPassES,
     [](Home home) { return TakeStart(home.Requests->SeasonPassESStartPopupRequest); }},
    {S::ShowDialogBeginEventSeasonPassNS,
     [](Home home) { return TakeStart(home.Requests->SeasonPassNSStartPopupRequest); }},
    {S::ShowDialogBeginEventBingo, [](Home home) { return TakeStart(home.Requests->BingoStartPopupRequest); }},
    {S::ShowDialogBeginEventCoopMonsterBattleES,
     [](Home home) { return TakeStart(home.Requests->CoopMonsterBattleESStartPopupRequest); }},
    {S::ShowDialogBeginEventCoopMonsterBattleNS,
     [](Home home) { return TakeStart(home.Requests->CoopMonsterBattleNSStartPopupRequest); }},
    {S::ShowDialogBeginEventSearchEvent,
     [](Home home) { return TakeStart(home.Requests->SearchEventStartPopupRequest); }},
    {S::ShowDialogBeginEventFashionFortune,
     [](Home home) { return TakeStart(home.Requests->FashionFortuneStartPopupRequest); }},
    {S::ShowDialogBeginEventBeginnerEvent,
     [](Home home) { return TakeStart(home.Requests->BeginnerEventStartPopupRequest); }},
    {S::MirelSection, [](Home) { return !Has(Flag::MirelAreaOpend) && HasPassed("S0002_08"); }},
    {S::Enter,
     [](Home home) {
         // Return is only called when an event was requested. If it returns true, FindNext answers
         // Enter and the home starts again at the top; if it has changed the state itself,
         // HomeEntry::OnEnter sees that and leaves the new state alone.
         return GetStageContext().TransitionEventDirectRequest != Define::Stage::EventType::None &&
                HomeEvents::Return(home);
     }},
    {S::DeepLinkTargetClearPopup, HomeLinkTargets::IsDue},
    {S::Enter, HomeEvents::FollowLink},
    {S::LeadInviteFriends, HomeLeads::IsInvitationDue, CanWait},
    {S::LeadBackup, HomeLeads::LacksBackup, CanWait},
    {S::AutoFriendRequestPopup, HomeLeads::HasSuggestions, CanWait},
    {S::NeedUpdateGoToTitle, MustReturnToTitle},

    {S::Enter, HomeProgress::CountDays},
    {S::RirePowerRankUp, HomeRirePower::Count},
    {S::GiveJewelHeart, [](Home) { return HomeGains::IsDue(); }},
};

} // namespace

// The span points into a static array, so it stays valid for the whole run and callers may keep
// it.
std::span<const Step> All() { return Steps; }

} // namespace HomeEntrySteps
