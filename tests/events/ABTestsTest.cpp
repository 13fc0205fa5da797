/*
 * Checks how players are put into the groups of a test and what the groups change in the game. Add
 * registers a group with its weight and arguments, JudgeABTestGroup draws from what is registered
 * and stores the result on the player, and the other functions read it from there. The order
 * matters: a group has no effect before the judging. The fixture sets the server time, so a test
 * can move it past the end of a schedule.
 */
#include "events/ABTests.h"

#include "core/DateTimeUtil.h"
#include "core/define/Stage.h"
#include "design/events/ABTestData.h"
#include "design/events/Schedule.h"
#include "design/puzzle/StageDatas.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

namespace {

using namespace ABTestManager;

struct ABTestsTest : GameTest {
    static constexpr int64_t Now = 1'750'000'000;

    ABTestsTest() {
        Data::UserData::Instance()->Load(true);
        DateTimeUtil::SetServerTime(Now);
        GetStageContext().mStage = New<Stage>();
    }
    static Data::User::Player& Player() { return *Data::UserData::Instance()->mPlayer; }
    static void Add(Kind kind, Group group, int32_t rate, List<Text> args = List<Text>::Empty(),
                    int64_t end = Now + 9) {
        const auto data = New<ABTestData>();
        data->test_kind = static_cast<int32_t>(kind);
        data->AppearanceType = static_cast<int32_t>(group);
        data->AppearanceRate = rate;
        data->args = args;
        const auto schedule = New<tavro_App_API::Schedule>();
        schedule->InvalidAt = end;
        AddManifest(data, schedule);
    }
};

TEST_F(ABTestsTest, SharesPlayersOutByWeight) {
    Add(Kind::Sale, Group::A, 30);
    Add(Kind::Sale, Group::B, 70);
    Add(Kind::OpeningSkip, Group::B, 0);
    int drawn = 0;
    for (int i = 0; i < 2000; ++i) {
        // A player keeps the group once drawn, so it is removed to make each turn a new draw.
        Player().RemoveABTestAll();
        JudgeABTestGroup(true);
        drawn += Player().GetABTest(Kind::Sale)->Group == Group::A;
    }
    // 30 of 100 makes 600 of 2000. The standard deviation is about 20, so chance alone hardly ever
    // leaves the allowed range.
    EXPECT_NEAR(drawn, 600, 120);
    EXPECT_FALSE(Player().GetABTest(Kind::OpeningSkip)) << "no group has a weight";

    const Group mine = Player().GetABTest(Kind::Sale)->Group;
    // The player's own group comes again with no weight and other arguments. The player stays in
    // it and takes over the new arguments.
    Add(Kind::Sale, mine, 0, {"new"});
    JudgeABTestGroup(true);
    EXPECT_EQ(Player().GetABTest(Kind::Sale)->Group, mine);
    EXPECT_EQ(Player().GetABTest(Kind::Sale)->Params, List<Text>{"new"});
    // Judging with false takes the player out of the test.
    JudgeABTestGroup(false);
    EXPECT_FALSE(Player().GetABTest(Kind::Sale));
}

TEST_F(ABTestsTest, ChangesWhatTheTestSays) {
    // A kind with a single weighted group leaves nothing to chance.
    Add(Kind::PuzzleDifficulty, Group::A, 1, {"90"});
    Add(Kind::PuzzleResultButtonTypeChange, Group::B, 1, {"7", "2", "4"});
    Add(Kind::PuzzleTutorialSkip, Group::B, 1, {"3", "9"});
    JudgeABTestGroup(true);
    // 90 percent of 25 is 22.5 and of 27 is 24.3; both lose their fraction.
    EXPECT_EQ(ExecuteABTestPuzzleDifficulty(25), 22);
    EXPECT_EQ(ExecuteABTestPuzzleDifficulty(27), 24);
    GetStageContext().mStage->displayid = 3;
    GetStageContext().mStageType = Define::Stage::StageType::Event;
    // In an event stage the given type comes back unchanged. In a normal one, stage 3 lies within
    // 2 to 4 and gets type 7, while stage 5 further down gets its own type back.
    EXPECT_EQ(GetPuzzleResultButtonType(1), 1);
    GetStageContext().mStageType = Define::Stage::StageType::Normal;
    EXPECT_EQ(GetPuzzleResultButtonType(1), 7);
    EXPECT_TRUE(IsConfirmABTestPuzzleTutorialSkip(40));
    EXPECT_FALSE(IsConfirmABTestPuzzleTutorialSkip(38));
    // The test alone isn't enough; the player's state must enable the skip as well.
    EXPECT_FALSE(IsPuzzleTutorialSkip(40));
    Player().mPuzzleTutorialSkipState = PuzzleTutorialSkipState::SkipEnable;
    EXPECT_TRUE(IsPuzzleTutorialSkip(40));
    GetStageContext().mStage->displayid = 5;
    EXPECT_EQ(GetPuzzleResultButtonType(1), 1);

    // One second past the end, the value comes back unchanged and the player has left the test
    // without another judging.
    DateTimeUtil::SetServerTime(Now + 10);
    EXPECT_EQ(ExecuteABTestPuzzleDifficulty(25), 25);
    EXPECT_FALSE(Player().GetABTest(Kind::PuzzleDifficulty)) << "a test that is over leaves the player";
}

} // namespace
