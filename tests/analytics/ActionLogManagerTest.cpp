/*
 * Checks which logs are queued for play sessions, waits and devices, by moving the clocks by known
 * amounts and then taking the records in their order. Frames with a length move the game's time,
 * while PassRealSeconds moves the real time without running a frame. An empty name from Take means
 * that nothing was queued.
 */
#include "ActionLogTest.h"

#include "analytics/ActionLogManager.h"
#include "analytics/SessionLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "engine/frame/FrameLoop.h"
#include "save/player/Player.h"
#include "social/UserDataManager.h"

namespace {

struct ActionLogManagerTest : ActionLogTest {
    ActionLogManagerTest() {
        DateTimeUtil::SetServerTime(1956528000);
        Frames(2);
        UserDataManager::Instance()->IsInitilized = true;
        Frames(2);
    }
    void Pause(bool paused) {
        // The request is only carried out by the frame loop, so a frame has to follow.
        FrameLoop::RequestPause(paused);
        Frames();
    }

    // Initialized before the body of the constructor above runs, but after the base class is
    // ready.
    Ref<ActionLogManager> Manager = ActionLogManager::Instance();
};

TEST_F(ActionLogManagerTest, TellsHowLongThePlayerWasWhere) {
    Frames(1, 10);
    // False begins a stretch and true ends it. The 10 seconds before the first call count as
    // loading, the next 20 as map and the last 30 as puzzle.
    Manager->SetPlaySessionsTimeMap(false);
    Frames(1, 20);
    Manager->SetPlaySessionsTimeMap(true);
    Manager->SetPlaySessionsTimePuzzle(false);
    Frames(1, 30);
    Pause(true);
    JsonValue session;
    EXPECT_EQ(Take(&session), "play_sessions");
    EXPECT_EQ(session["load_time"].ToInt(), 10);
    EXPECT_EQ(session["map_time"].ToInt(), 20);
    EXPECT_EQ(session["puzzle_time"].ToInt(), 30);

    // The player returns to the stage and then quits the game there.
    Time::PassRealSeconds(1000);
    Pause(false);
    EXPECT_EQ(Take(), "resume");
    Time::PassRealSeconds(40);
    // Read before another frame takes in the last 40 seconds, so it holds 10 + 20 + 30 = 60 and
    // none of the 1000 seconds of the pause. The tolerance is for the short frames in between.
    const int64_t played = Queue().mTotalPlayTime;
    FrameLoop::RequestQuit();
    Frames();
    EXPECT_EQ(Take(&session), "play_sessions");
    EXPECT_EQ(session["puzzle_time"].ToInt(), 40);
    EXPECT_EQ(session["end_time"].ToInt() - session["start_time"].ToInt(), 40);
    EXPECT_NEAR(static_cast<double>(played), 60, 1) << "without the pause";
}

TEST_F(ActionLogManagerTest, MeasuresEachWaitOnce) {
    using enum ActionLogManager::FirebaseTimeType;
    // Stopping a wait that was never started must not send anything.
    Manager->StopFirebaseTime(Loading_TitleToHome);
    EXPECT_EQ(Take(), "");
    Manager->StartFirebaseTime(Loading_TitleToHome);
    Time::PassRealSeconds(2);
    // A second start must not begin the wait anew: 2 + 1 seconds give 3000 milliseconds, while a
    // restart would give 1000.
    Manager->StartFirebaseTime(Loading_TitleToHome);
    Time::PassRealSeconds(1);
    Manager->StopFirebaseTime(Loading_TitleToHome);
    JsonValue record;
    EXPECT_EQ(Take(&record), "firebase_time");
    EXPECT_EQ(record["time"].ToInt(), 3000);
    EXPECT_EQ(record["type"].ToInt(), 1);
}

TEST_F(ActionLogManagerTest, TellsTheDeviceOnceADay) {
    ActionLog::LogDeviceOfDay();
    EXPECT_EQ(Take(), "") << "of somebody whom the server does not know";
    // The attempt above must not use up the day, so the first call after this flag is set still
    // sends the log.
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstLogined);
    // The server time set above is midnight in UTC. The calls come 0, 23 and 46 hours later, so
    // the second falls on the same day and the third on the next.
    for (const char* kind : {"device", "", "device"}) {
        ActionLog::LogDeviceOfDay();
        EXPECT_EQ(Take(), kind);
        Time::PassRealSeconds(23 * 3600);
    }
}

TEST_F(ActionLogManagerTest, GivesEachPlayAnIdOfItsOwn) {
    const Text before = Manager->playid;
    EXPECT_EQ(before.Size(), 32u);
    Manager->UpdatePuzzlePlayID();
    EXPECT_NE(Manager->playid, before);
}

} // namespace
