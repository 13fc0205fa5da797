/*
 * Tests two dialogs in which the player agrees to something: a change of the advertising consent,
 * and the terms. Both keep their button locked until a toggle has been used, and both can bring up
 * a small message that must be answered. The checks look at the player's flags in the save for the
 * first dialog and at its callback for the second.
 */
#include "core/define/OtherFlag.h"
#include "engine/ui/Button.h"
#include "popups/player/AgreementGDPRChangePopup.h"
#include "popups/player/AgreementPrvPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "social/UserDataManager.h"
#include "ui/PopupTest.h"

namespace {

struct AgreementPopupsTest : PopupTest {
    static bool CanPress(const char* button) { return FindObject(button)->GetComponent<Button>()->Interactable(); }
};

TEST_F(AgreementPopupsTest, StoresOnlyAChangedConsent) {
    SceneObject::Create("saves")->AddComponent<UserDataManager>();
    const auto isAllowed = [] {
        return Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::GDPR_Advertisement);
    };
    // The round without saving comes first. The flag must still be off after it, so the toggle is
    // a change in both rounds.
    for (const bool saves : {false, true}) {
        const auto popup = Open<AgreementGDPRChangePopup>("AgreementGDPRChangePopup");
        EXPECT_FALSE(CanPress("Buttons/Agree"));
        Press("Panel/Advertisement");
        EXPECT_TRUE(CanPress("Buttons/Agree"));
        if (!saves) {
            popup->Close();
            // Gives the popup time to go away before the next round opens another.
            Frames(20);
            EXPECT_FALSE(isAllowed());
            continue;
        }
        Press("Buttons/Agree");
        RunUntil([&] { return Manager->CurrentPopup() != popup && Manager->CurrentPopup()->IsPlayable(); });
        Frames(15);
        Press("CommonPopupMini/Panel/Buttons/OK");
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
        EXPECT_TRUE(isAllowed());
    }
}

TEST_F(AgreementPopupsTest, TakesNoWayAroundTheTerms) {
    bool hasAgreed = false;
    // The callback is attached while the popup is being opened, before any button can be pressed.
    const auto popup = Open<AgreementPrvPopup>("AgreementPrvPopup", [&](const Ref<AgreementPrvPopup>& popup) {
        popup->OnOK.Append(Process, [&] { hasAgreed = true; });
    });
    Press("Buttons/Cancel");
    RunUntil([&] { return Manager->CurrentPopup() != popup && Manager->CurrentPopup()->IsPlayable(); });
    Frames(15);
    Press("CommonPopupMini/Panel/Buttons/OK");
    // The message leads back to the very same popup, so cancelling is no way past the terms.
    RunUntil([&] { return Manager->CurrentPopup() == popup && popup->IsPlayable(); });
    // Declining must not have unlocked the button either. Only the toggle pressed next does that.
    EXPECT_FALSE(CanPress("AgreementPrvPopup/Panel/Buttons/OK"));
    Press("Panel/Age");
    Frames(15);
    Press("AgreementPrvPopup/Panel/Buttons/OK");
    EXPECT_TRUE(hasAgreed);
}

} // namespace
