/*
 * Follows the eating contest from the invitation to the prize, with prepared server answers
 * instead of a real server. The fixture starts before the invitation, and Seat() skips to the
 * state after it, with four players at the tables. The tests then open the contest's dialogs or
 * ask the home screen what it would show next. Scores and prizes come from the ranking answer, so
 * a test that needs another outcome replaces that answer before the contest ends.
 */
#include "assets/AssetHooks.h"
#include "core/define/Common.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "design/DesignTables.h"
#include "design/events/CompetitionData.h"
#include "design/events/EventEatingContestManifest.h"
#include "design/puzzle/StageDatas.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "events/EventTest.h"
#include "events/eating/EatingContestFriendListPopup.h"
#include "events/eating/EatingContestRenderController.h"
#include "home/HomeEntry.h"
#include "home/HomeRequests.h"
#include "home/events/HomeEvents.h"
#include "popups/player/FriendListUnitController.h"
#include "puzzle/results/WinParamter.h"
#include "save/events/EventEatingContestSave.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

namespace {

using Seen = Data::User::IEventSave::FlagBit;

constexpr const char *Matching = "/competition-eating/ranking/matching", *Ranking = "/competition/ranking?",
                     *Screen = "EatingContestPopup_00001";

struct EatingContestTest : EventTest<&ScheduleManager::mCurrentSchedule_EatingContest,
                                     &ScheduleManager::mCurrentSchedule_EatingContestData> {
    EatingContestTest() {
        Begin("EatingContest", "EventEatingContestData00001");
        Reached = ScheduleManager::Instance()->mCurrentSave_EatingContest();
        // The invitation is still to come; Seat() sets this flag again for the tests that begin
        // later.
        Reached->Set(Seen::WatchedStartPopup, false);
        // Must be the same as the FriendID in the answers below, by which the player is
        // recognized.
        Data::UserData::Instance()->mPlayer->FriendCode = "me";
        Device::Get().FixedReachability = Network::Local;
        Web.On("/", {.Body = "{}"});
        Web.On("/friends", {.Body = R"({"Users": []})"});
        Web.On(Matching, {.Body = R"({"ScoreUpperLimit": 300, "CompetitionRankingMatchingUsers": [{"FriendID": "me"},
            {"FriendID": "psa__"}, {"FriendID": "atk__"}, {"FriendID": "btk__"}]})"});
        // The prize tells the ranks apart: 40 for the first and 7 for the second. With 900 against
        // 1500, the player's team loses unless a test changes this.
        Web.On(Ranking, {.Body = R"({"CompetitionRankingRewards": [
            {"Rank": 1, "ItemSet": [{"ItemID": 5, "ItemNum": 40}]}, {"Rank": 2, "ItemSet": [{"ItemID": 5, "ItemNum": 7}]}],
            "RankingRecords": [{"FriendID": "atk__", "Score": 1500}, {"FriendID": "me", "Score": 900}]})"});
    }
    bool IsFront(const char* address) const {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        // A dialog that is still opening doesn't count, as it would not take input yet.
        return front && front->Id() == address && front->IsPlayable();
    }
    void Leave(const char* address) {
        // The wait is also a check: the test can't go on if the expected dialog doesn't appear.
        RunUntil([&] { return IsFront(address); });
        Manager->CurrentPopup()->PushBackKey();
    }
    // Sets the state after the invitation.
    void Seat() const {
        Reached->Set(Seen::MatchingComplete);
        Reached->Set(Seen::MatchingDataSet);
        Reached->Set(Seen::WatchedStartPopup);
        // The order matters: tests use index 0 for the player and index 2 for an opponent.
        for (const char* id : {"me", "psa__", "atk__", "btk__"}) {
            Reached->EatingContestUsers.Add(New<Data::User::EventEatingContestSave::EatingContestUser>());
            Reached->EatingContestUsers.Last()->FriendID = id;
            // The new user is already counted here, so the groups run from 0 to 3.
            Reached->EatingContestUsers.Last()->GroupID = Reached->EatingContestUsers.Count() - 1;
        }
    }
    // Taps through the result. The player must own the prize before the result is shown.
    void SeeResult(int32_t acorns, const char* result) {
        RunUntil([&] { return FindObject("EatingContestPopup_00001/Frame/TouchScreen")->IsActive(); });
        // The amount is read before the first tap, so the prize can't depend on the player
        // watching to the end.
        EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn(), acorns);
        Manager->CurrentPopup()->PushBackKey(); // confirms the question whether to leave
        Frames(20);
        EXPECT_EQ(FindObject<Label>("EatingContestPopup_00001/Frame/Words")->GetText(),
                  LocalizeManager::GetWording(result));
        // Taps as long as the contest's screen is in front and leaves other dialogs alone. The
        // limit of 400 frames ends the loop if the prize dialog never comes.
        for (int i = 0; i < 400 && !IsFront("GetItemPopup"); ++i) {
            if (const Ref<PopupBase> front = Manager->CurrentPopup(); front && front->Id() == Screen)
                front->PushBackKey();
            Frames();
        }
    }
    void CloseAll(const StartedTask<GameEvent::Left>& shown) {
        RunUntil([&] {
            // The condition also acts: it closes the screen whenever it is in front, until the
            // task has ended.
            if (IsFront(Screen)) Manager->CurrentPopup()->Close();
            return !shown.IsRunning();
        });
    }
    Shared<Data::User::EventEatingContestSave> Reached;
};

TEST_F(EatingContestTest, FindsTheTeamsStepByStep) {
    // Without an answer about the teams, nothing may be saved, so that a later invitation can try
    // again.
    Web.On(Matching, {.Status = 503});
    EXPECT_FALSE(Complete(Event().Invite()));
    EXPECT_FALSE(Reached->Has(Seen::MatchingComplete));

    Web.On(Matching, {.Body = R"({"CompetitionRankingMatchingUsers": [{"FriendID": "me"}, {"FriendID": "psa__"}]})"});
    // Now the teams are known, but not whether the partner is one of the player's friends.
    Web.On("/friends", {.Status = 503});
    auto invited = StartProcessTask(Event().Invite());
    Leave("EatingContestStartPopup_00001");
    RunUntil([&] { return !invited.IsRunning(); });
    EXPECT_FALSE(*invited.Result()) << "a friend might be the partner";
    EXPECT_FALSE(Reached->Has(Seen::MatchingComplete));

    Web.On("/friends", {.Body = R"({"Users": []})"});
    invited = StartProcessTask(Event().Invite());
    Leave("EatingContestStartPopup_00001");
    RunUntil([&] { return IsFront("EatingContestFriendSelectedPopup"); });
    // The teams are saved before the dialog is closed, while the invitation doesn't yet count as
    // seen.
    EXPECT_TRUE(Reached->Has(Seen::MatchingDataSet));
    EXPECT_FALSE(Reached->Has(Seen::WatchedStartPopup));

    // The game ends here. The next start has no questions left.
    RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
    Manager->Back();
    RunUntil([&] { return !invited.IsRunning(); });
    // Restores the flag to what it was while the dialog was open, as if the game had ended there.
    Reached->Set(Seen::WatchedStartPopup, false);
    // No dialog is answered here, so the invitation has to finish from the saved state alone.
    EXPECT_TRUE(Complete(Event().Invite()));
    EXPECT_TRUE(Reached->Has(Seen::WatchedStartPopup));
}

TEST_F(EatingContestTest, ShowsWhichFriendWasChosen) {
    auto friends = List<tavro_App_API::UserInfoResponse>::Empty();
    for (const char* id : {"psa__", "atk__"}) friends.Add({}).FriendID = id;
    const auto asked = Ask(EatingContestFriendListPopup::Show(friends));
    Frames(30);
    const auto chosen = [] {
        int32_t frames = 0;
        // Looks at the whole hierarchy, because a frame inside a hidden parent isn't visible
        // either.
        for (const auto& unit : Scenes::FindAll<FriendListUnitController>())
            frames += unit->GetTransform()->Find("ButtonSelect/selectedFrame")->GetSceneObject()->IsActiveInHierarchy();
        return frames;
    };
    EXPECT_EQ(chosen(), 0);
    Press("Contents/Unit/ButtonSelect");
    Frames(2);
    EXPECT_EQ(chosen(), 1);
    // The prefix is needed because Screen alone means the name of the contest's dialog here.
    engine::Screen::Get().Width = 720;
    engine::Screen::Get().Height = 1280;
    Frames(2);
    const Ref<RectTransform> help = FindObject("Panel/Help")->GetRect(), list = FindObject("Panel/Players")->GetRect();
    // Compares the lower edge of the help with the upper edge of the list, each half a height from
    // the centre. On a tall display, the two must not overlap.
    EXPECT_GT(help->LocalPosition().y - help->Size().y / 2, list->LocalPosition().y + list->Size().y / 2);
    Press("Buttons/Decide");
    RunUntil([&] { return !asked.IsRunning(); });
    EXPECT_FALSE(asked.Result()->IsEmpty());
}

TEST_F(EatingContestTest, TheContestBeginsAndEndsOnItsScreen) {
    Seat();
    auto shown = StartProcessTask(Event().Show());
    RunUntil([&] { return IsFront("EatingContestHelpPopup"); });
    // The players must already sit at their tables when the help appears over them.
    EXPECT_TRUE(Scenes::FindAll<EatingContestRenderController>().First()->Avatars()->HaveArrived());
    const auto isDim = [] { return Scenes::Find("BlackFilter")->GetComponent<Graphic>()->GetColor().a > 0; };
    Frames(2);
    EXPECT_TRUE(isDim()) << "the tables behind the help";
    Leave("EatingContestHelpPopup");
    Leave("EatingContestHelpBoostPopup"); // opens by itself after the start
    EXPECT_TRUE(Reached->IsBoosting());
    RunUntil([&] { return IsFront(Screen); });
    Frames(2);
    EXPECT_FALSE(isDim());
    // Opening the help dialogs must not leave a second copy of the scene behind.
    EXPECT_EQ(Scenes::FindAll<EatingContestRenderController>().Count(), 1);
    // The player's 900 from the ranking; the partner has no record there and adds nothing.
    EXPECT_EQ(FindObject<Label>("EatingContestPopup_00001/Frame/Team0/Points")->GetText(), "900");
    Press("EatingContestPopup_00001/Frame/Play");
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_EQ(*shown.Result(), GameEvent::Left::Plays);

    // Remembers the amount before the contest ends, since the prize is added to it.
    const int32_t acorns = Data::UserData::Instance()->mItem->Acorn();
    EndIn(-5);
    shown = StartProcessTask(Event().Show());
    SeeResult(acorns + 7, "EATINGCONTEST_LOST");
    Leave("GetItemPopup");
    CloseAll(shown);
    // Checked again after closing, as the prize must not be paid a second time.
    EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn(), acorns + 7);
}

// The result uses the latest scores, including a win that the server doesn't know yet.
TEST_F(EatingContestTest, EndsBeforeThePlayersEyesWithoutItsPlace) {
    Seat();
    // With this and the tutorial flag set, the help is skipped and the boost dialog comes first.
    Reached->IsFirstOpened = true;
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::EatingContestTutorial);
    auto shown = StartProcessTask(Event().Show());
    Leave("EatingContestHelpBoostPopup");
    RunUntil([&] { return IsFront(Screen); });
    // Removes the scene with the tables while the dialog is open. The result must be shown without
    // it.
    Destroy(Scenes::FindAll<EatingContestRenderController>().First()->GetSceneObject());
    // A win of 700 points that is still waiting to be sent.
    Reached->AddCompetitionPuzzleFinishRequestList({.PuzzleSessionID = "s", .RankingID = "1", .Score = 700});
    Web.On("/competition-eating/puzzle/finish", {.Body = "{}"});
    // The player is missing from these records, but the partner's 1600 already beat the 1500 of
    // the opponents. The prize is therefore 40 instead of 7.
    Web.On(Ranking, {.Body = R"({"CompetitionRankingRewards": [
        {"Rank": 1, "ItemSet": [{"ItemID": 5, "ItemNum": 40}]}, {"Rank": 2, "ItemSet": [{"ItemID": 5, "ItemNum": 7}]}],
        "RankingRecords": [{"FriendID": "atk__", "Score": 1500}, {"FriendID": "psa__", "Score": 1600}]})"});
    const int32_t acorns = Data::UserData::Instance()->mItem->Acorn();
    EndIn(-5);
    SeeResult(acorns + 40, "EATINGCONTEST_WON");
    // An empty list shows that the waiting win was sent along with the result.
    EXPECT_TRUE(Reached->CompetitionPuzzleFinishRequestList.IsEmpty());
    Leave("GetItemPopup");
    CloseAll(shown);
}

// The player is also invited on the day on which they unlock the contest.
TEST_F(EatingContestTest, InvitesUntilItIsOver) {
    using S = HomeGame::STATE;
    const Ref<HomeGame> home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    const auto isInvited = [&] {
        constexpr S Invitation = S::ShowDialogEatingContestBeginPop;
        // The filter accepts just the invitation, so another state that is due can't hide it or be
        // taken for it.
        return home->Entry->FindNext([](S state) { return state == Invitation; }) == Invitation;
    };
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    // The contest starts locked; the lines up to the first check prepare the stage, the story and
    // the data for unlocking it.
    player.OtherFlag.Off(Define::OtherFlag::Id::UnlockEatingContest);
    const auto stages = GetTables().mCurrentCityStageDatas = New<StageDatas>();
    const auto stage = New<Stage>();
    stage->stageid = player.mCurrentStageID = 1001060;
    stage->displayid = 60;
    stages->AddStages(stage);
    Data::UserData::Instance()->mIsland->GetInfoPerIsland(0)->KeyList.Add(Define::Common::STORY_BLACKSMITH_FINISH);
    AssetHooks::IsRemoteDataLoaded = [] { return true; };
    EXPECT_FALSE(isInvited());
    // Everything but the unlocking itself was ready before, so this call alone makes the
    // difference between the two checks around it.
    EXPECT_TRUE(HomeEvents::Unlock(*home)) << "the home looks once more";
    EXPECT_TRUE(isInvited());
    // Asking has used up the invitation, so the home screen doesn't repeat it.
    EXPECT_FALSE(isInvited()) << "again";

    // Even an explicit request must not bring the invitation back once the contest has ended.
    home->Requests->IsStartEatingContest = true;
    EndIn(-5);
    EXPECT_FALSE(isInvited());
}

// Otherwise, a player who never presses the contest's button would lose the prize without being told.
TEST_F(EatingContestTest, ShowsItsResultByItself) {
    using S = HomeGame::STATE;
    const Ref<HomeGame> home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    const auto comes = [&] {
        constexpr S Result = S::ShowDialogEatingContestResultPop;
        // Announced anew for every question, so that a missing result isn't due to a missing
        // announcement.
        HomeEvents::Announce(*home, Define::Schedule::EVENTTYPE::EATING_CONTEST, "1");
        return home->Entry->FindNext([](S state) { return state == Result; }) == Result;
    };
    Seat();
    EXPECT_FALSE(comes());
    EndIn(-5);
    EXPECT_FALSE(comes()) << "he hasn't played";
    // Index 0 is the player. Any score above zero means that they took part.
    Reached->EatingContestUsers[0]->Score = 5;
    EXPECT_TRUE(comes());
    Reached->Set(Seen::WatchedRewardPopup);
    EXPECT_FALSE(comes());

    // The player was away until the result was no longer available.
    Reached->Set(Seen::WatchedRewardPopup, false);
    Reached->BufferedAt = DateTimeUtil::NowSeconds() - 5;
    auto& schedules = ScheduleManager::Instance()->mSchedulesDict;
    // The same plan goes on under another number, so an event is running while the contest in the
    // save is gone.
    schedules.Put("2", Plan);
    schedules.Remove("1");
    DateTimeUtil::SetServerTime(DateTimeUtil::NowSeconds());
    home->ChangeState(S::Idle);
    RunUntil([&] { return IsFront("CommonPopupMini"); });
    Manager->CurrentPopup()->Close();
    // Leaves the idle state and enters it again, which would be the occasion for a second message.
    // The 60 frames give it time to appear.
    for (const S state : {S::Wait, S::Idle}) {
        home->ChangeState(state);
        Frames(60);
    }
    EXPECT_FALSE(IsFront("CommonPopupMini")) << "it is told once";
}

TEST_F(EatingContestTest, WaitsForTheServer) {
    Seat();
    EXPECT_TRUE(Event().HasReminder());
    // The players stay seated, so the lost connection is the one thing that changes the answer.
    GetService().OfflineMode = true;
    EXPECT_FALSE(Event().HasReminder()) << "the boost would be lost";
    EXPECT_FALSE(Complete(Event().Invite()));
}

TEST_F(EatingContestTest, TellsOfTheWinThatTakesTheLead) {
    Seat();
    Reached->EatingContestUsers[0]->Score = 100;
    Reached->EatingContestUsers[2]->Score = 60;
    const auto win = New<WinParamter>();
    win->eating_point = 50;
    // Without a stored answer to the finished puzzle, TellWin() gives nothing to run, even for a
    // win that would take the lead.
    EXPECT_FALSE(Event().TellWin(win)) << "the server has not counted it";
    GetStageContext().PostEationgContestPuzzleFinishResponse =
        New<tavro_App_API::PostCompetitionPuzzleFinishResponse>();
    // The score of 100 already includes the win. Before it, the team had 100 - 30 = 70 and was
    // ahead of the 60.
    win->eating_point = 30;
    EXPECT_FALSE(Event().TellWin(win)) << "the team was ahead before";
    // Now the team had 100 - 50 = 50 before and was behind 60, so this win takes the lead.
    win->eating_point = 50;
    const auto shown = StartProcessTask(Event().TellWin(win));
    RunUntil([&] { return IsFront("EatingContestPopup_CutIn_00001"); });
    Press("EatingContestPopup_CutIn_00001/Close"); // the scene can be closed at any time
    RunUntil([&] { return !shown.IsRunning(); });
}

} // namespace
