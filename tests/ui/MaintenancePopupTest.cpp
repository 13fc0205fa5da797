/*
 * Opens the maintenance and offline dialogs under different service states and saves, then reads
 * their labels and buttons by name. The message and the end time come from the service state, and
 * the offer to play offline depends on flags in the player's save. The loops close the dialog and
 * wait between cases, so that a lookup by name doesn't meet the previous one.
 */
#include "ui/dialogs/MaintenancePopup.h"

#include "core/define/OtherFlag.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "ui/PopupTest.h"
#include "ui/dialogs/OfflineWarningPopup.h"

namespace {

struct MaintenancePopupTest : PopupTest {};

TEST_F(MaintenancePopupTest, SaysItInThePlayersLanguage) {
    const Text usual = LocalizeManager::GetWording("MAINTENANCE_CONTENT");
    // A bar separates the languages, Japanese first and English second. If the English part is
    // absent or empty, the usual wording takes its place, even when another language follows.
    const struct {
        const char* Message;
        Text Shown; // the second text is the English one
    } cases[] = {{"猫が掃除中|The cats are sweeping", "The cats are sweeping"},
                 {"猫が掃除中", usual},
                 {"猫が掃除中||Les chats", usual},
                 {"", usual}};
    for (const auto& c : cases) {
        GetService().MaintenanceMessage = c.Message;
        Ask(MaintenancePopup::Show(true));
        EXPECT_EQ(Scenes::Find("Body")->GetComponent<Label>()->GetText(), c.Shown) << c.Message;
        Manager->CloseAll();
        Frames(20);
    }
}

// The server sends the time in Japan's time zone, and the player sees it in their own.
TEST_F(MaintenancePopupTest, TellsWhenItEnds) {
    // The empty Japanese part before the bar doesn't keep the English text from being shown.
    GetService().MaintenanceMessage = "|Sweeping";
    GetService().MaintenanceFinishedTime = "2026/03/14 09:30";
    Ask(MaintenancePopup::Show(true));
    // Japan is nine hours ahead of UTC, so 09:30 there is 00:30 UTC. Converting to local time here
    // lets the test pass in whatever time zone it runs.
    const DateTime end = DateTime(2026, 3, 14, 0, 30, 0, DateKind::Utc).ToLocal();
    EXPECT_EQ(Scenes::Find("Body")->GetComponent<Label>()->GetText(),
              Format("Sweeping\nUntil about {0:yyyy/MM/dd HH:mm}", end));
}

TEST_F(MaintenancePopupTest, OffersToPlayOfflineOnlyWithAWholeGame) {
    using Flag = Define::OtherFlag::Id;
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    // The offer needs a schedule and CanOfflineMode. A save marked as old must also be marked as
    // converted, which is the difference between the third and the fourth case.
    const struct {
        bool HasSchedule, IsOld, IsConverted, CanPlay, IsOffered;
    } cases[] = {{true, false, false, true, true},
                 {false, false, false, true, false},
                 {true, true, false, true, false},
                 {true, true, true, true, true},
                 {true, false, false, false, false}};
    for (const auto& c : cases) {
        const auto set = [&](Flag flag, bool isOn) { player.OtherFlag.Set(static_cast<int32_t>(flag), isOn); };
        set(Flag::IsInitScheduleSetting, c.HasSchedule);
        set(Flag::BeforeV2000User, c.IsOld);
        set(Flag::ConvertV2000, c.IsConverted);
        player.CanOfflineMode = c.CanPlay;
        Ask(MaintenancePopup::Show(true));
        // The pointer difference is the index of the case, which names it if the check fails.
        EXPECT_EQ(static_cast<bool>(Scenes::Find("OfflineMode")), c.IsOffered) << &c - cases;
        Manager->CloseAll();
        Frames(20);
    }
}

// If the player can't continue offline, the back key leads to the title, like the only button.
TEST_F(MaintenancePopupTest, BackKeyOfTheOfflineWarningCancelsOnlyWhereThatIsOffered) {
    using Mode = OfflineWarningPopup::MODE;
    for (const Mode mode : {Mode::NORMAL, Mode::AB_FAILED}) {
        std::string heard;
        Open<OfflineWarningPopup>("OfflineWarningPopup", [&](const auto& popup) {
            popup->InitPopup({Process, [&] { heard += "cancel "; }}, {Process, [&] { heard += "restart "; }}, mode);
        });
        Input::PressKey(Key::Back);
        // Both callbacks write to heard, so they have to run before this round of the loop ends.
        Frames(20);
        EXPECT_EQ(heard, mode == Mode::NORMAL ? "cancel " : "restart ");
    }
}

} // namespace
