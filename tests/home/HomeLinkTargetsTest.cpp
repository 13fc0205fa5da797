/*
 * Checks the rewards promised by deep links, from the list of goals in the player's save to the
 * popup that pays them. Promise() adds a goal with a deadline, then the popup's task is started as
 * the home would do it, and the tests look at the acorns, the remaining goals and the list of paid
 * paths. Whether a goal is over depends on the server's time, so the fixture sets it before any
 * goal is added.
 */
#include "home/HomeLinkTargets.h"

#include "core/DateTimeUtil.h"
#include "core/define/DeepLink.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

namespace {

using enum Define::DeepLink::DeepLinkCondition;

struct HomeLinkTargetsTest : PopupTest {
    static constexpr int64_t Now = 1'750'000'000;
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();

    HomeLinkTargetsTest() {
        DateTimeUtil::SetServerTime(Now);
        Data::UserData::Instance()->mPlayer->mCurrentStageID = 1001020;
    }
    static auto& Targets() { return Data::UserData::Instance()->mPlayer->DeepLinkTargetDataList; }
    static void Promise(const char* path, Define::DeepLink::DeepLinkCondition condition, const char* goal,
                        int64_t seconds = 60) {
        // A negative number of seconds gives a goal whose deadline has already passed: -1 ends it
        // one second before Now.
        Targets().Add({.Item = {{.ID = 5, .Num = 10}},
                       .DeadlineTime = Now + seconds,
                       .Condition = static_cast<int32_t>(condition),
                       .Parameter = goal,
                       .Path = path});
    }
};

// Each goal that was reached in time is rewarded once.
TEST_F(HomeLinkTargetsTest, PaysWhatWasReached) {
    // Just this goal pays. The others are too far away, too late or, like "soon", no number, so
    // the sum below rises by 10 and not by a multiple of it.
    Promise("/near", ProgressPuzzle, "10");
    Promise("/far", ProgressPuzzle, "50");
    Promise("/late", ProgressPuzzle, "10", -1);
    Promise("/step", ProgressArea, "3");
    Promise("/unclear", ProgressIsland, "soon");
    const Shared<Data::UserData> save = Data::UserData::Instance();
    const int32_t acorns = save->mItem->Acorn();
    ASSERT_TRUE(HomeLinkTargets::IsDue(*Home));
    const auto shown = StartProcessTask(HomeLinkTargets::OnDeepLinkTargetClearPopup_Enter(*Home));
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(save->mItem->Acorn(), acorns + 10);
    // The popup is still open here, so the reward and its path must have been saved before the
    // player closes it.
    Restart(); // as if the player had quit now
    save->Load(false);
    EXPECT_EQ(save->mItem->Acorn(), acorns + 10);
    EXPECT_TRUE(save->mPlayer->DeepLinkReceivedClearRewardPathList.Contains("/near"));
}

TEST_F(HomeLinkTargetsTest, ForgetsWhatIsOver) {
    Promise("/near", ProgressPuzzle, "10");
    Promise("/near", ProgressPuzzle, "5"); // the same link again
    Promise("/far", ProgressPuzzle, "50");
    Promise("/late", ProgressPuzzle, "10", -1);
    const auto shown = StartProcessTask(HomeLinkTargets::OnDeepLinkTargetClearPopup_Enter(*Home));
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    // One popup is closed, and the task must then end by itself. A second popup for the repeated
    // link would keep it running.
    Manager->CurrentPopup()->Close();
    RunUntil([&] { return !shown.IsRunning(); });
    ASSERT_EQ(Targets().Count(), 1);
    EXPECT_EQ(Targets()[0].Path, "/far");
    EXPECT_FALSE(HomeLinkTargets::IsDue(*Home));
}

TEST_F(HomeLinkTargetsTest, OnlyTheServersTimeEndsAGoal) {
    Restart();
    OpenCanvas();
    ASSERT_FALSE(DateTimeUtil::IsServerTimeKnown());
    Promise("/far", ProgressPuzzle, "50"); // long over according to the device's clock
    // The fixture's home was made before the restart, so the visits need a new one.
    const auto home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    const auto visit = [&] {
        const auto shown = StartProcessTask(HomeLinkTargets::OnDeepLinkTargetClearPopup_Enter(*home));
        RunUntil([&] { return !shown.IsRunning(); });
        return Targets().Count();
    };
    EXPECT_EQ(visit(), 1);
    // The goal ends at Now + 60, so one second later it is dropped. Until this line the server's
    // time was unknown and the goal had to stay.
    DateTimeUtil::SetServerTime(Now + 61);
    EXPECT_EQ(visit(), 0);
}

} // namespace
