/*
 * Keeps the saved master quest season in step with the settings and the clock, and runs its
 * screens in the home. FollowSeason comes first: KeepUp starts a new season if one is due, then
 * flags and dates decide whether the start or the result screen is requested. The Enter coroutines
 * run those screens, and ShowRanking calls FollowSeason again so that a finished season can give
 * way to the next. All of them work on the same MasterQuestSaveData, whose flags record how far
 * the season has got.
 */
#include "home/puzzle/HomeMasterQuest.h"

#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/text/Format.h"
#include "events/GameEvent.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeEntry.h"
#include "home/HomeRequests.h"
#include "home/events/HomeEvents.h"
#include "home/puzzle/HomePlayButtons.h"
#include "save/UserData.h"
#include "save/events/EventSaves.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "session/ServiceState.h"

#include <limits>

using Season = Data::User::Player::MasterQuestData;
using enum Season::FlagBit;

namespace {

// As a date in seconds it lies later than now, so a season with these dates doesn't count as over.
constexpr int32_t Open = std::numeric_limits<int32_t>::max(); // the end of a season until its rivals are known

void InitMasterQuestData(Season& season, const SettingManifest& settings) {
    season.CurrentMasterQuestVersion = ToText(settings.maxstage);
    season.RewardGroup = settings.rocketranking_reward;
    season.MaxStageID = settings.maxstage;
    // KeepUp sets this to 0 before a new version, which makes its first season number 1. Within a
    // version, 3 becomes 4.
    ++season.MasterQuestCount;
    season.Set(ScheduleSetting, true);
    // Clears the progress of the last season, so its popups, matching and stage setup can happen
    // again.
    for (const auto flag : {WatchedStartPopup, MatchingComplete, MatchingDataSet, WatchedRewardPopup, PuzzleStageSet})
        season.Set(flag, false);
    season.ValidAt = season.InvalidAt = season.BufferedAt = Open;
    season.MasterRankingMatchingUserList.Clear();
    season.CurrentRankingMasterPlayNum = season.CurrentRankingNormalPlayNum = season.CurrentRankingOtherPlayNum =
        season.CurrentRankingMasterClearNum = 0;
    season.LosePlayCount = season.StatsPlayCount = season.PlayCount = 0;
}

// Returns whether the season starts in the future, because the clock was ahead. The clock may also be wrong now, so
// only a later start of the game decides.
bool LiesAhead(const Season& season, int64_t now) {
    constexpr const char* Id = "MasterQuest";
    if (!DateTimeUtil::IsServerTimeKnown()) return false;
    Data::User::EventSaves& events = *Data::UserData::Instance()->mEventSaves;
    // IsOverForGood may change mFoundOver, so the state before it is kept, and the save is written
    // just when the entry has come or gone.
    const bool isFound = events.mFoundOver.Contains(Id);
    const bool isAhead = season.ValidAt != Open && now < season.ValidAt;
    const bool isForGood = isAhead && events.IsOverForGood(Id, now);
    if (!isAhead || isForGood) events.mFoundOver.Remove(Id);
    if (isFound != events.mFoundOver.Contains(Id)) Data::UserData::Instance()->SaveEventData();
    return isForGood;
}

// Starts a new season or leaves the current one alone. Before openstage_time, just players without
// a season get one. After it, a season is replaced if none is scheduled, if it is over, or if the
// version has changed before its dates are known.
void KeepUp(Season& season, const SettingManifest& settings, int64_t now) {
    const bool isOtherVersion = season.CurrentMasterQuestVersion != ToText(settings.maxstage);
    if (now < settings.openstage_time) {
        if (season.MaxStageID != 0) return;
    } else {
        // With InvalidAt 1900 and BufferedAt 2000, the season is over from 2001 on, or from 1901
        // on if the result has been seen. LiesAhead comes last because it can write a save.
        const bool isOver = now > season.BufferedAt || (now > season.InvalidAt && season.IsOn(WatchedRewardPopup)) ||
                            LiesAhead(season, now);
        // Once the dates are set, a season is played to its end even if the settings name a newer
        // version.
        const bool isOutdated = isOtherVersion && season.BufferedAt == Open;
        if (season.IsOn(ScheduleSetting) && !isOutdated && !isOver) return;
        if (isOtherVersion) season.MasterQuestCount = 0;
    }
    InitMasterQuestData(season, settings);
    Data::UserData::Instance()->SavePlayerData();
}

bool HasWonLastStage(const Season& season) {
    // MaxStageID is a display ID, while saves are found by stage ID. Without a season it is 0 and
    // no save is looked up, so the answer is false.
    const int32_t stage = StageIDHelper::DisplayIDToStageID(season.MaxStageID);
    const auto result =
        season.MaxStageID > 0 ? Data::UserData::Instance()->mStages->GetPuzzleStageSave(stage) : nullptr;
    return result && result->IsClear();
}

constexpr auto Lesson = Define::IslandTutorialData::Id::MasterQuestPlay;

bool IsTaught() { return Data::UserData::Instance()->mPlayer->IslandTutorialFlag.IsOn(Lesson); }

// Updates the play buttons, and explains the master quest once.
void ShowButton(HomeGame& home) {
    StartTask(&home, home.Plays->ShowPlayButton());
    // Requested at each call until the lesson's flag is on.
    if (!IsTaught()) TutorialUIManager::Instance()->RequestTutorial(Lesson);
}

void OpenStages(Season& season) {
    // Once per season, since InitMasterQuestData clears this flag.
    if (season.IsOn(PuzzleStageSet)) return;
    season.SetupMasterQuestDataList();
    season.Set(PuzzleStageSet, true);
    Data::UserData::Instance()->SavePlayerData();
}

void Request(HomeGame& home, bool& request) {
    // Sets the request and tests its old value in one step, so a request that is already pending
    // doesn't change the state again. If the home is busy, the request just stays raised.
    if (!std::exchange(request, true) && !home.IsBusy()) home.ChangeState(HomeGame::STATE::Enter);
}

} // namespace

void HomeMasterQuest::FollowSeason(HomeGame& home, bool isCheckShowPop) {
    const Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    Season& season = *player.MasterQuestSaveData;
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    const int64_t now = DateTimeUtil::NowSeconds();
    // While the time is unknown, no season is started or replaced.
    if (settings && DateTimeUtil::IsTimeKnown()) KeepUp(season, *settings, now);

    HomeRequests& requests = *home.Requests;
    if (!HasWonLastStage(season)) {
        requests.MasterRankingStartPopupRequest = false;
    } else if (GetService().OfflineMode || !season.IsOn(WatchedStartPopup)) {
        // Covers the player who has won the last stage but hasn't seen the start screen, and, when
        // offline, each one who has won it.
        if (isCheckShowPop) Request(home, requests.MasterRankingStartPopupRequest);
    } else if (now > season.InvalidAt && now <= season.BufferedAt && !season.IsOn(WatchedRewardPopup) &&
               season.IsOn(MatchingDataSet)) {
        if (season.HasScored(player.FriendCode)) {
            if (isCheckShowPop) Request(home, requests.MasterRankingResultPopupRequest);
            return;
        }
        // Players who have not taken part have no result to see, so their next season starts at once.
        season.Set(ScheduleSetting, false);
        // Together with the cleared ScheduleSetting this lets KeepUp start the next season. It
        // also ends the recursion: if KeepUp changes nothing, the second call can't enter this
        // branch again.
        season.Set(WatchedRewardPopup, true);
        if (settings) FollowSeason(home, isCheckShowPop);
    }
}

void HomeMasterQuest::UpdateMasterQuestData(HomeGame& home, bool isUpdateButton, bool isCheckShowPop) {
    // Comes before the buttons, so that they are updated after any change of season.
    FollowSeason(home, isCheckShowPop);
    if (isUpdateButton) StartTask(&home, home.Plays->ShowPlayButton());
    else home.Plays->EnableJudgePlayButtonUI();
}

// Opens the stages, which can be played without rivals and offline, and then asks the player to take part in the
// ranking.
Task<> HomeMasterQuest::OnShowDialogBeginMasterRanking_Enter(HomeGame& home) {
    --home.Entry->mOnEnterCnt; // the next screen still counts as the first one
    Season& season = *Data::UserData::Instance()->mPlayer->MasterQuestSaveData;
    // Online, the stages open after the last stage is won. Offline this isn't required.
    if (!GetService().OfflineMode && !HasWonLastStage(season)) co_return;
    // Until the first matching, the counts start at 1 and 0, even if several seasons have passed
    // unplayed.
    if (!IsTaught() && !season.IsOn(MatchingComplete)) {
        season.MasterQuestCount = 1;
        season.MasterQuestTotalCount = 0;
    }
    OpenStages(season);
    const GameEvent* ranking = GameEvent::Find(GameEvent::Masters);
    const bool isOpen = ranking && !GetService().OfflineMode && season.IsOn(ScheduleSetting);
    // The invitation is shown just when the ranking is open, and a refusal still leads to the
    // updated play button below.
    if (isOpen && co_await ranking->Invite()) home.ChangeState(HomeGame::STATE::ShowMasterRankingPop);
    ShowButton(home);
}

static Task<> ShowRanking(HomeGame& home, bool isAsked) {
    const GameEvent* ranking = GameEvent::Find(GameEvent::Masters);
    // Must be cleared before FollowSeason, since Request ignores a request that is still raised.
    home.Requests->MasterRankingResultPopupRequest = false; // it is shown now
    if (ranking && !GetService().OfflineMode) co_await HomeEvents::ShowContest(*ranking, isAsked);
    // Starts the next season if it is due. If the server has held back the result, it is shown at the next visit.
    if (Data::UserData::Instance()->mPlayer->MasterQuestSaveData->IsOn(WatchedRewardPopup))
        HomeMasterQuest::FollowSeason(home, true);
    ShowButton(home);
}

// Both screens share ShowRanking and differ in isAsked alone: true for the ranking that follows an
// accepted invitation, false for the result.
Task<> HomeMasterQuest::OnShowMasterRankingPop_Enter(HomeGame& home) { return ShowRanking(home, true); }
Task<> HomeMasterQuest::OnShowMasterRankingResultPop_Enter(HomeGame& home) { return ShowRanking(home, false); }
