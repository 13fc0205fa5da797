/*
 * Opens the list of island stories from the home screen and replays a story from it twice, ended
 * once by the skip button and once by the back key. After both, the list must be back in front,
 * and leaving it must lead home with no popup left open.
 */
#include "../../app/HomeTest.h"
#include "app/TalkView.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "guide/stories/StoryDemoManager.h"
#include "save/island/Island.h"

namespace {

struct StoryChapterListTest : HomeTest {
    static constexpr const char *List = "StoryChapterList/Panel/Pages/Contents/Chapter(Clone)/List/Contents",
                                *Skip = "UIRoot/TalkCanvas/Talk/Buttons/TalkSkipButton";

    void Open() {
        Press("HomeGame/Frame/Footer/LeftBottom/IslandManagementPopup/Button");
        Await([] { return IsFront("IslandManagementPopup"); });
        Frames(30);
        Press("IslandManagementPopup/Panel/Tabs/Tab2");
        Press("IslandManagementPopup/Panel/Book/List/BlockStories/Stories");
        AwaitList();
    }
    void AwaitList() {
        Await([] { return IsFront("StoryChapterList"); });
        Frames(30);
    }
};

TEST_F(StoryChapterListTest, TellsStoriesAgainUntilThePlayerLeaves) {
    ComeHome();
    const IslandData& steps = *GetTables().IslandMasterData;
    // Completes the steps up to and including S0000_17, which opens three stories. The numbers
    // expected below depend on this step.
    for (int32_t id = 0; id <= steps.GetProgressIdFromObjectName("S0000_17"); ++id)
        Save().mIsland->SetProgress(0, id, false);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter); // shows what these steps have opened
    GoBackHome();
    Frames(30);
    Open();
    EXPECT_EQ(FindObject(List)->GetTransform()->ChildCount(), 3) << "the others are still to come";
    const Ref<StoryDemoManager> stories = StoryDemoManager::Instance();
    for (const bool usesBackKey : {false, true}) {
        Press(List + Text("/Banner(Clone)"));
        // A playing script isn't enough, since the button must also be visible before it can be
        // pressed.
        Await([&] { return stories->IsScriptPlaying && Scenes::Find(Skip)->IsActiveInHierarchy(); });
        EXPECT_LE(stories->StoryId, 3);
        EXPECT_TRUE(HomeGame::Instance()->IsBusy());
        Frames(30);
        usesBackKey ? PressBack() : Press(Skip);
        // First waits for the story to end, as the list is expected only after that.
        LocalServerTest::Await([&] { return !stories->IsPlaying(); });
        AwaitList();
    }
    PressBack();
    Await(IsAtHome);
    EXPECT_EQ(PopupManager::Instance()->GetActivePopupCount(), 0);
}

} // namespace
