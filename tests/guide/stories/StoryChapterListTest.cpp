#include "guide/stories/StoryChapterListController.h"

#include "StoryTest.h"
#include "guide/stories/StoryEpisodePanelController.h"

namespace {

struct StoryChapterListTest : StoryTest {
    Ref<StoryChapterListController> Chapters;
    int Clicked = 0, Ended = 0;

    StoryChapterListTest() {
        const auto make = [&](const Shared<Template>& original) {
            Chapters = Instantiate(original->Get<StoryChapterListController>(),
                                   GameStateManager::Instance()->mUIRoot->NormalCanvas->GetTransform());
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("StoryChapterList", {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Chapters); });
        const auto hide = [&] { // hides the list while the story plays
            ++Clicked;
            Chapters->GetSceneObject()->SetActive(false);
        };
        const auto show = [&] {
            ++Ended;
            Chapters->GetSceneObject()->SetActive(true);
        };
        Chapters->Setup({Process, hide}, {Process, show});
        Frames(20);
    }
};

TEST_F(StoryChapterListTest, TellsAStoryAgain) {
    Press("Chapter(Clone)/List/Contents/Banner(Clone)");
    EXPECT_EQ(Clicked, 1);
    EXPECT_GT(Stories()->StoryId, 0);
    RunUntil([&] { return IsSeen(Skip); });
    Press(Skip);
    RunUntil([&] { return Ended == 1; });
    Press("Panel/Close");
    Frames(2);
    EXPECT_FALSE(Chapters);
}

} // namespace
