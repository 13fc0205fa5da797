/*
 * Plays a new player's first evening through the game's screens and compares the analytics records
 * that reached the server with fixed lists. The lists are parts of the evening, joined as a test
 * needs them, and the fixture's helpers win, lose and walk through menus to cause these records.
 * One test runs undisturbed; the other fails the log requests, restarts the game and loses a
 * response. Both wait for empty queues in the save before they compare, since a record still
 * waiting would count as missing.
 */
#include "../app/StagesTest.h"
#include "ArrivedRecords.h"
#include "core/DateTimeUtil.h"
#include "engine/frame/FrameLoop.h"
#include "popups/player/OptionFriendPopup.h"
#include "puzzle/stage/StageChance.h"
#include "save/analytics/ActiionLogSaves.h"

namespace {

// A new player's first stages, up to the first step of the island.
constexpr ExpectedRecord FirstStages[] = {
    {"step step=110 place=0 total_count=1 stage_id=\"\""}, // first start
    {"achieve_status"},
    {"device internet_connection=2"},
    {"error_research"},
    {"firebase_time type=0"},
    {"step step=140 total_count=2"},
    {"step step=170 total_count=3"},
    {"item_get_other source=35 stage_id=\"0\"", 9},
    {"step step=150 total_count=4"},
    {"step step=210 total_count=5"},
    {"download_start load_id=1 type=1 pop_seg=1"},
    {"download_finish load_id=1 type=1 error_count=0"},
    {"challenge_reset"},
    {"step step=230 total_count=6"},
    {"step step=240 total_count=7"},
    {"firebase_time type=1"},
    {"story story_id=-1 task_id=0 result=1"},
    {"step step=250 total_count=8"},
    {"puzzle_starts stage_id=\"1001001\" stamina=5 cost_stamina=1"}, // the first stage
    {"item_get_gem num_before=0 source=8 source_id1=1001001"},
    {"item_get_acorn num_before=0 get_num=20 source=8 source_id1=1001001"},
    {"puzzle_finishes stage_id=\"1001001\" result=1 continue_cnt=0"},
    {"puzzle_evaluation stage_id=\"1001001\" evaluation=0"},
    {"return_island stage_id=\"1001001\" quest_id=-1 stage_type=1"},
    {"firebase_time type=4", 2},
    {"build_choice_home build_seg=0", 2}, // the buildings of a new player
    {"item_get_other source=35 stage_id=\"1001001\"", 13},
    {"item_get_other item_id=9 source=38"},
    {"subquest_reset num_before=5 num_after=5"},
    {"step step=10000 place=2 total_count=9"}, // the player creates their cat
    {"skin_wear set_id=1 id_motion=-1"},
    {"step step=10010 total_count=10"},
    {"story story_id=70 task_id=-1 result=2"},
    {"step step=10030 total_count=11"},
    {"firebase_time type=2"},
    {"puzzle_starts stage_id=\"1001002\""},
    {"item_get_gem source=8 source_id1=1001002"},
    {"item_get_acorn source=8 source_id1=1001002"},
    {"puzzle_finishes stage_id=\"1001002\" result=1"},
    {"puzzle_evaluation stage_id=\"1001002\""},
    {"return_island stage_id=\"1001002\""},
    {"step step=10040 total_count=12"},
    {"step step=10050 total_count=13"}, // the player enters a name
    {"step step=10070 total_count=14"},
    {"story story_id=71 task_id=-1 result=2"},
    {"step step=10080 total_count=15"},
    {"step step=10090 total_count=16"},
};
// Added by the restart in IsToldInTheEnd. It contains no steps, so total_count goes on from 16 in
// FirstStages to 17 in FirstStep.
constexpr ExpectedRecord SecondStart[] = {
    {"achieve_status"},
    {"firebase_time type=0"},
    {"firebase_time type=1"},
};
// The 40 acorns come from the first two stages, 20 apiece, and the task takes 20 of them.
constexpr ExpectedRecord FirstStep[] = {
    {"item_use_acorn use_num=20 num_before=40 num_after=20 source=3 source_id1=1"},
    {"island_task task_id=1 task_name=\"S0000_02\" section_progress=1 section_progress_rate=0.062 acorn_num=20"},
    {"step step=10100 total_count=17"},
    {"login_bonuses login_type=4 bonus_no=1"}, // bonus of the first day
    {"item_get_gem get_num=20 source=44"},
};
// Starting the stage takes a heart, 5 to 4, and winning gives it back, 4 to 5.
constexpr ExpectedRecord ThirdStage[] = {
    {"firebase_time type=2"},
    {"island_enter enter=9"},
    {"item_use_heart use_num=1 num_before=5 num_after=4 source=4 source_id1=1001003"},
    {"puzzle_starts stage_id=\"1001003\" stamina=4"},
    {"step step=1020 place=1 total_count=18"},
    {"item_get_gem source=8 source_id1=1001003"},
    {"item_get_acorn source=8 source_id1=1001003"},
    {"item_get_heart num_before=4 num_after=5 source=39"},
    {"puzzle_finishes stage_id=\"1001003\" result=1 play_cnt_total=1 stamina=4"},
    {"puzzle_evaluation stage_id=\"1001003\""},
};
// Begins with the way home after stage 3. Stage 1001004 then finishes twice with result 2: at
// continue_cnt=0, where 9 of 110 free gems buy a continuation, and at continue_cnt=1, where the
// offer is declined. No heart comes back.
constexpr ExpectedRecord LostStage[] = {
    {"return_island stage_id=\"1001003\""}, // a story is waiting at home
    {"firebase_time type=4"},
    {"firebase_time type=2"},
    {"island_enter enter=9"},
    {"firebase_time type=3"},
    {"item_use_heart source=4 source_id1=1001004"},
    {"puzzle_starts stage_id=\"1001004\""},
    {"step step=1000 place=1"},
    {"puzzle_finishes stage_id=\"1001004\" result=2 continue_cnt=0"},
    {"currency_spends spend_type=6 num=1 cost=0 cost_detail=\"[]\" spend_free_ccy=9 prev_free_ccy=110"},
    {"item_use_gem item_id=2 use_num=9 source=6"},
    {"continue_base_dialog continue_seg=1 continue_cnt=0"},
    {"puzzle_finishes stage_id=\"1001004\" result=2 continue_cnt=1"},
    {"continue_base_dialog continue_seg=0 continue_cnt=1"},
    {"continue_dialog continue_seg=0 spend_ccy=0 continue_cnt=1 mewkin_id=-1 point_id=null move_add=5"},
    {"return_island stage_id=\"1001004\""},
    {"firebase_time type=4"},
    {"story story_id=1"},
};
// Belongs to the second half of IsToldOnce, which opens the option menu twice, hence the 2 for
// enter=6.
constexpr ExpectedRecord Menus[] = {
    {"island_enter enter=6", 2},
    {"menu_enter enter=4"},
    {"setting_close bgm=1 se=1 push=99 type=1"},
    {"menu_enter enter=6"},
    {"friend_req type=0 req_seg=5 friends=0"},
    {"island_enter enter=3"},
    {"play_sessions stamina=4"},
    {"resume"},
};

// Copies the lines into one vector. Passed to Compare as a temporary, it lives until that call has
// returned.
std::vector<ExpectedRecord> Join(std::initializer_list<std::span<const ExpectedRecord>> parts) {
    std::vector<ExpectedRecord> all;
    for (const auto part : parts) all.insert(all.end(), part.begin(), part.end());
    return all;
}

// Checks the analytics records of a new player's first evening.
struct EveningTest : StagesTest {
    // Makes sure that the game day doesn't change during the test.
    EveningTest() {
        constexpr int64_t Hour = 3600, Evening = 3 * Hour;
        const int64_t left = DateTimeUtil::GetDayChangeTime(1) - std::time(nullptr);
        // With 2 hours left, the clock is set 3 hours ahead and the test begins 1 hour after the
        // change; with 5 hours left it stays as it is.
        if (left < Evening) Server.SetClockAhead(Evening);
    }
    void GoOnTo(int32_t stage) {
        StageChance::Current().IsLottery = true; // prevents a random prize for winning at the first try
        StagesTest::GoOnTo(stage);
    }
    // Asks for the instance only if the home scene exists, so it can be polled while scenes
    // change.
    static bool IsAtHome() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }

    // Stage first must be open already, and last is included. Afterwards stage last + 1 is open:
    // WinStages(1, 3) ends in stage 4, where Lose goes on.
    void WinStages(int32_t first, int32_t last) {
        for (int32_t stage = first; stage <= last; ++stage) {
            Win();
            LeaveResult();
            GoOnTo(stage + 1);
        }
    }
    // Obeys the lessons until the flow is in its normal state, and takes the moves away only then.
    void RunOutOfMoves() {
        RunUntil([] {
            ObeyLesson(*Game());
            return Game()->Flow->mState == STATE::NORMAL;
        });
        Game()->Score->moveNum = 0;
    }
    // Runs out of moves twice. The first time it buys a continuation, which causes the records of
    // the 9 gems; the second time it declines, and the stage is lost.
    void Lose() {
        RunOutOfMoves();
        Answer("ContinuePopup", "Panel/Buttons/Buy");
        // Gives the stage a power-up, which would be drawn at random otherwise.
        GetStageContext().mPuzzlePowerUpValidStage = true;
        GetStageContext().mPuzzlePowerUpLevel = 1;
        RunOutOfMoves();
        Answer("ContinuePopup", "Panel/Close"); // asks again, since the player would lose the power-up
        Answer("ContinuePopup", "Panel/Close");
        Await([] { return IsFront("StagePlayPopup"); }); // offers to try again
        Frames(30);
    }
    // The condition itself does the work: at each check it presses Back if a popup is in front, so
    // several popups close one after the other until home is idle.
    void GoHome() {
        Await([this] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            if (front && IsFront(front->Id().Str().c_str())) PressBack();
            return IsAtHome();
        });
        Frames(30); // the buttons slide in
    }
    void Open(const char* page) {
        Press("HomeGame/Frame/Header/Right/OptionMenuPopup/Button");
        Answer("OptionMenuPopup", (Text("Frame/Panel/Pages/") + page).Str().c_str());
        // The menu may be gone before the page appears, so its absence alone isn't enough; a popup
        // must be active as well.
        Await([] { return !IsFront("OptionMenuPopup") && PopupManager::Instance()->GetActivePopupCount() > 0; });
        Frames(60);
    }
    void ComeBack() {
        Begin();
        Await(CanPlay);
        Press("DefaultCanvas/TitleScreen/Play");
        Await(IsAtHome);
        Frames(30);
    }
    // Fetches the save anew at each check, so it also works after a restart.
    static bool IsAllSent() {
        const Data::User::ActiionLogSaves& logs = *Data::UserData::Instance()->mActionLogSaves;
        return logs.mActionLogCertaintySendList.IsEmpty() && logs.mActionLogList.IsEmpty();
    }
};

TEST_F(EveningTest, IsToldOnce) {
    using Lesson = Define::IslandTutorialData::Id;
    StartPlaying();
    for (const Lesson lesson : {Lesson::Shop, Lesson::Shop2}) // open lessons would wait for taps
        Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(lesson);
    WinStages(1, 3);
    Lose();
    GoHome();

    Open("Setting");
    GoHome();
    Open("Friend");
    Press("OptionFriendPopup/Tabs/Suggestions");
    // The suggestions may take a while to appear after the tab is pressed. An active ButtonGreen
    // shows that there is one to press.
    const auto isRequest = [](const Ref<Transform>& each) {
        return each->GetSceneObject()->Name() == "ButtonGreen" && each->GetSceneObject()->IsActiveInHierarchy();
    };
    Await([&] { return static_cast<bool>(Scenes::FindAll<Transform>().Find(isRequest)); });
    Frames(30);
    Press("OptionFriendPopup/Contents/Unit(Clone)/ButtonGreen");
    Await([] { return !FindObject<OptionFriendPopup>("OptionFriendPopup")->IsBusy(); });
    Frames(60);
    GoHome();
    Press("HomeGame/Frame/Header/Counters/Jewels/BuyButton");
    Await([] { return IsFront("JemStorePopup"); });
    GoHome();
    // Frames run after the pause and after its end, so that the game can notice both changes.
    FrameLoop::RequestPause(true);
    Frames();
    FrameLoop::RequestPause(false);
    Frames();
    Await(IsAllSent);
    EXPECT_EQ(Compare(ArrivedRecords(Server), Join({FirstStages, FirstStep, ThirdStage, LostStage, Menus})), "");
}

// The server can't be reached at first, and the game is restarted meanwhile.
TEST_F(EveningTest, IsToldInTheEnd) {
    constexpr double Hour = 3600;
    StartPlaying();
    Win();
    LeaveResult();
    // From here on the log requests fail, and the records have to wait in the save.
    Server.Add({.Path = "/action-log", .Count = 1000, .Status = 503});
    GoOnTo(2);
    Win();
    LeaveResult();
    Await(IsAtHome);
    // An hour passes at once while the server still fails. The records must outlast this and the
    // restart below.
    Time::PassRealSeconds(Hour);
    Frames(30);
    Restart();

    Server.EndFaults();
    // This time the request arrives but its response is lost, so the game sends the same batch
    // again. The fault is added after EndFaults, which ends the earlier ones.
    Server.Add({.Path = "/action-log", .Lose = true});
    ComeBack();
    GoOnTo(3);
    Win();
    LeaveResult();
    Await(IsAllSent);
    // Only records whose first response was lost may arrive twice.
    List<ArrivedRecord> once = List<ArrivedRecord>::Empty();
    const List<ArrivedRecord> arrived = ArrivedRecords(Server);
    // A batch that is sent again carries the same bodies, so an equal body marks a repeat.
    for (const ArrivedRecord& record : arrived)
        if (!once.Find([&](const ArrivedRecord& other) { return other.Body == record.Body; })) once.Add(record);
    // The surplus is exactly one full batch, so at least maxSendOnce records must have been
    // waiting when the response was lost.
    EXPECT_EQ(arrived.Count() - once.Count(), Data::User::ActiionLogSaves::maxSendOnce);
    EXPECT_EQ(Compare(once, Join({FirstStages, SecondStart, FirstStep, ThirdStage})), "");
}

} // namespace
