/*
 * Tests how the player's age is chosen and stored in the shop's save. The dialog runs as a task
 * that yields whether an age was chosen, while the tests press buttons in it and in the
 * confirmation that some ages bring up. The rounds build on each other, since the age stored by
 * one limits the choices of the next.
 */
#include "popups/player/AgeVerificationPopup.h"

#include "engine/ui/Button.h"
#include "save/UserData.h"
#include "ui/PopupTest.h"

namespace {

using AGE = Data::User::Shop::AGE;

struct AgeVerificationPopupTest : PopupTest {
    void Answer(const char* dialog, const char* button) {
        // No popup may be open yet, so the pointer is checked first. The second wait relies on
        // this one having found the dialog.
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == dialog; });
        RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
        Frames(15); // clicks that follow too closely are ignored
        Press((Text(dialog) + "/Panel/" + button).View());
    }
    bool HasChosen(const Task<bool>& asked) {
        RunUntil([&] { return !asked.IsRunning(); });
        return *asked.Result();
    }
};

TEST_F(AgeVerificationPopupTest, StoresAnAgeOnceThePlayerIsSure) {
    const Shared<Data::User::Shop> shop = Data::UserData::Instance()->mShop;
    Task<bool> asked = StartProcessTask(AgeVerificationPopup::Show());
    Answer("AgeVerificationPopup", "Ages/Limit19");
    // Cancel leads back to the age dialog. Nothing is stored and its task goes on.
    Answer("CommonPopupMini", "Buttons/Cancel");
    RunUntil([&] { return Manager->GetActivePopupCount() == 1; });
    EXPECT_EQ(shop->GetAge(), AGE::AGE_UNDER15);
    EXPECT_TRUE(asked.IsRunning());
    Answer("AgeVerificationPopup", "Ages/Limit19");
    Answer("CommonPopupMini", "Buttons/OK");
    EXPECT_TRUE(HasChosen(asked));
    EXPECT_EQ(shop->GetAge(), AGE::AGE_UNDER19);

    asked = StartProcessTask(AgeVerificationPopup::Show());
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    // The stored age is under 19 by now, so the player can't go back to a lower one.
    EXPECT_FALSE(FindObject("Ages/Limit15")->GetComponent<Button>()->Interactable());
    Answer("AgeVerificationPopup", "Close");
    EXPECT_FALSE(HasChosen(asked));
    asked = StartProcessTask(AgeVerificationPopup::Show());
    // This age is stored without a confirmation.
    Answer("AgeVerificationPopup", "Ages/Over20");
    EXPECT_TRUE(HasChosen(asked));
    EXPECT_EQ(shop->GetAge(), AGE::AGE_OVER20);
}

} // namespace
