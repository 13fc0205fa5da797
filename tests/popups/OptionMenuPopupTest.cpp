/*
 * Checks the option menu, which ends with the page that the player picked and leaves opening it to
 * the caller. The tests open it with a fixed set of pages, press one or go back, and compare the
 * result of the task. Offline mode and a static download request change how the menu behaves, so
 * they are set before it opens. The last test looks at the booster counts in a separate dialog.
 */
#include "popups/player/OptionMenuPopup.h"

#include "../ui/PopupTest.h"
#include "engine/ui/Label.h"
#include "popups/items/OptionJemDetailPopup.h"
#include "save/items/Item.h"
#include "session/ServiceState.h"
#include "ui/buttons/TavroButton.h"

namespace {

using Item = OptionMenuPopup::SelectedItem;

struct OptionMenuPopupTest : PopupTest {
    OptionMenuPopupTest() { GetService().OfflineMode = false; }

    StartedTask<Item> OpenMenu() {
        // ConfirmCode is left out on purpose, so that a test can see that pages which weren't
        // passed don't appear. The second list names the pages that carry a notice, here Friend
        // alone.
        const List<Item> pages{Item::PROFILE, Item::NOTICE, Item::FRIEND, Item::HELP, Item::DAILY_LOGIN_BONUS};
        return Ask(OptionMenuPopup::Show(pages, {Item::FRIEND}, false));
    }
    void AwaitFront(const char* popup) {
        RunUntil([&] { return Manager->CurrentPopup()->Id() == popup && Manager->CurrentPopup()->IsPlayable(); });
    }
    // An object that exists but is hidden, itself or through a parent, counts as not there.
    static bool IsThere(const char* object) {
        const auto found = FindObject(Text("OptionMenuPopup/Frame/Panel/") + object);
        return found && found->IsActiveInHierarchy();
    }
};

TEST_F(OptionMenuPopupTest, TellsWhatThePlayerWantsToSee) {
    const auto chosen = OpenMenu();
    EXPECT_TRUE(IsThere("Pages/Friend/Notice"));
    EXPECT_FALSE(IsThere("Pages/Help/Notice"));
    EXPECT_FALSE(IsThere("Pages/ConfirmCode"));
    Press("OptionMenuPopup/Frame/Panel/Pages/Help");
    RunUntil([&] { return !chosen.IsRunning(); });
    EXPECT_EQ(*chosen.Result(), Item::HELP);
}

TEST_F(OptionMenuPopupTest, StaysOpenWhereAPageNeedsTheServer) {
    // Overrides the fixture's online setting before the menu is built.
    GetService().OfflineMode = true;
    const auto chosen = OpenMenu();
    EXPECT_FALSE(FindObject<TavroButton>("OptionMenuPopup/Frame/Panel/Pages/DailyLoginBonus")->Interactable());
    // These pages can still be pressed, but they answer with a warning and lead back to the menu,
    // whereas the login bonus is disabled from the start.
    for (const char* page : {"Notice", "Friend"}) {
        Press((Text("OptionMenuPopup/Frame/Panel/Pages/") + page).View());
        AwaitFront("OfflineWarningPopup");
        PressBack();
        AwaitFront("OptionMenuPopup");
    }
    PressBack();
    RunUntil([&] { return !chosen.IsRunning(); });
    // Leaving with the back button yields NONE, so the caller can tell it from a chosen page.
    EXPECT_EQ(*chosen.Result(), Item::NONE);
}

TEST_F(OptionMenuPopupTest, AsksOnceForWhatAPageLacked) {
    OptionMenuPopup::DownloadPopupRequest = true;
    const auto chosen = OpenMenu();
    AwaitFront("NetworkErrorPopup"); // the available downloads are unknown
    Press("NetworkErrorPopup/Panel/Buttons/Ok");
    AwaitFront("OptionMenuPopup");
    // Leaves time for a second question to appear. None may come, because the menu clears the
    // request once it has dealt with it.
    Frames(60);
    EXPECT_EQ(Manager->GetActivePopupCount(), 1);
    EXPECT_FALSE(OptionMenuPopup::DownloadPopupRequest);
    EXPECT_TRUE(chosen.IsRunning());
}

// Free, temporary and bought boosters are the same to players.
TEST_F(OptionMenuPopupTest, CountsAllBoostersOfAKind) {
    using Define::Item::Id;
    // Two of each kind are added, so the one row for this booster must show 3 * 2 = 6.
    for (const Id id : {Id::PaidBoosterRainbow, Id::FreeLimitedBoosterRainbow, Id::FreeBoosterRainbow})
        Data::UserData::Instance()->mItem->PutItemInventry(id, 2);
    Ask(OptionJemDetailPopup::Show());
    EXPECT_EQ(FindObject<Label>("OptionJemDetailPopup/Panel/Rows/Rainbow/Num")->GetText(), "6");
}

} // namespace
