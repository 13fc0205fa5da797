/*
 * Checks the sub-quest popup through its scene objects: the text that an empty tab shows, and how
 * the height of the list's viewport follows the window. Both tests start the popup as a task and
 * then work on the open popup. The first one changes the saved clears while the popup stays open,
 * and ends by closing it without a server to see what becomes of the mark for new quests.
 */
#include "design/DesignTables.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Label.h"
#include "home/missions/HomeSubQuests.h"
#include "popups/missions/SubQuestPopup.h"
#include "save/missions/SubQuest.h"
#include "session/ServiceState.h"
#include "ui/PopupTest.h"

namespace {

struct SubQuestPopupTest : PopupTest {
    Text Opening(const char* page) {
        Frames(15); // clicks that follow too closely are ignored
        Press(std::string("SubQuestPopup/Panel/Tabs/") + page);
        return FindObject<Label>("SubQuestPopup/Panel/TextOpens")->GetText();
    }
};

TEST_F(SubQuestPopupTest, TellsWhichStageOpensAnEmptyPage) {
    const auto dialog = Ask(SubQuestPopup::Show(-1));
    EXPECT_EQ(Opening("Monster"), "This opens when you win stage 64.");
    EXPECT_EQ(Opening("Daily"), "This opens when you win stage 40.");
    EXPECT_EQ(Opening("Island"), "") << "these come with the island";

    // The popup isn't reopened after this: pressing the tab again is enough for the text to follow
    // the new clears.
    for (const auto& tour : GetTables().SubQuestMasterData->GetReleaseMaterialTour(64))
        Data::UserData::Instance()->mSubQuest->RegisterMaterialTourClearedInfo(tour);
    EXPECT_EQ(Opening("Monster"), "");

    // Without the server, the page of the day is empty.
    for (const auto& tour : GetTables().SubQuestMasterData->GetReleaseMaterialTour(40))
        Data::UserData::Instance()->mSubQuest->RegisterMaterialTourClearedInfo(tour);
    // Has to hold before the server goes away, or the last check would prove nothing.
    ASSERT_TRUE(HomeSubQuests::HasNew());
    GetService().OfflineMode = true;
    Manager->CurrentPopup()->PushBackKey();
    RunUntil([&] { return !dialog.IsRunning(); });
    EXPECT_FALSE(HomeSubQuests::HasNew()) << "the mark would lead to nothing";
}

TEST_F(SubQuestPopupTest, ShowsMoreOfItsListInATallWindow) {
    const auto dialog = Ask(SubQuestPopup::Show(-1));
    const auto seenIn = [this](int width, int height) {
        Screen::Get().Width = width;
        Screen::Get().Height = height;
        // Gives the layout time to follow the new window size before the height is read.
        Frames(2);
        return FindObject("SubQuestPopup/Panel/Scroll/Viewport")->GetRect()->Size().y;
    };
    const float wide = seenIn(1280, 720);
    EXPECT_GT(seenIn(720, 1280), 1.5f * wide);
    // Exactly the first height, so nothing of the tall layout may remain.
    EXPECT_EQ(seenIn(1280, 720), wide);
}

} // namespace
