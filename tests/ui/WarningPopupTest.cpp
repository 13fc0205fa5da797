/*
 * Checks that a stage warning reports its end exactly once, whether it runs out or is replaced,
 * and that it can be shown in every language.
 */
#include "ui/dialogs/WarningPopup.h"

#include "core/hooks/PlayerHooks.h"
#include "ui/PopupTest.h"
#include "ui/dialogs/CommonPopup.h"

struct WarningPopupTest : PopupTest {
    int Told = 0;
    void Warn(bool isEmergency) {
        WarningPopup::Show(isEmergency, {Process, [this] { ++Told; }});
    }
};

// The stage begins when the warning is over, so the callback must always be called, and only once.
TEST_F(WarningPopupTest, LeadsOnOnce) {
    Warn(false);
    RunUntil([&] { return Told == 1 && Manager->GetActivePopupCount() == 0; });

    Warn(true);
    RunUntil([&] { return Manager->GetActivePopupCount() == 1; });
    Open<CommonPopup>("CommonPopupMini"); // replaces the warning
    // Leaves time for a late second call, which would raise Told to 3.
    Frames(200);
    EXPECT_EQ(Told, 2);
}

TEST_F(WarningPopupTest, HasATemplateForEachLanguage) {
    for (const LANGUAGE language : EnumValues<LANGUAGE>())
        for (const bool isEmergency : {false, true}) {
            // Set before the warning is shown, because the language decides which template it
            // uses.
            PlayerHooks::PlayerLanguage = [language] { return language; };
            Warn(isEmergency);
            RunUntil([&] { return Manager->GetActivePopupCount() == 1; });
            if (language == LANGUAGE::SIMPLIFIED_CHINESE && isEmergency)
                EXPECT_EQ(Manager->CurrentPopup()->Id(), "WarningPopupEmergency_tw");
            Manager->CloseAll();
            // The old popup must be gone, or the next wait would end at once.
            Frames(2);
        }
}
