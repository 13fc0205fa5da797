/*
 * Looks up a companion or a creature by its id, switches on the place for its model, switches off
 * the other place and shows the name. Both entry points hand such a fill step to Present, which
 * opens the dialog and waits for it. Each fill step ends in Begin, which puts the animator on
 * standby; Appear takes over once the dialog has opened.
 */
#include "popups/companions/MewkinChancePopup.h"

#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/effects/AnimationEvents.h"

COMPONENT(MewkinChancePopup, BASE(PopupBase), FIELD(Mewkin), FIELD(EnvironmentBiology), FIELD(Message), FIELD(Stage),
          FIELD(Events));

Task<> MewkinChancePopup::Show(int32_t mewkinId, CloseType closeType) {
    return Present(closeType, [mewkinId](MewkinChancePopup& popup) {
        const auto info = GetTables().MewkinMasterData->GetMewkinInfoFromDictWithId(mewkinId);
        popup.Mewkin->SetActive(true);
        popup.EnvironmentBiology->SetActive(false);
        UiHooks::ShowMewkin(popup.Mewkin, mewkinId, info->chancewaitanimation);
        popup.Begin(info->LocalizeMewkinName());
    });
}

Task<> MewkinChancePopup::ShowEnvironment(int32_t biologyId, CloseType closeType) {
    return Present(closeType, [biologyId](MewkinChancePopup& popup) {
        const auto info = GetTables().EnvironmentBiologyMasterData->GetEnvironmentBiologyInfoFromDictWithId(biologyId);
        popup.Mewkin->SetActive(false);
        popup.EnvironmentBiology->SetActive(true);
        UiHooks::ShowEnvironmentBiology(popup.EnvironmentBiology, biologyId, info->waitanimation);
        popup.Begin(info->LocalizeName());
    });
}

Task<> MewkinChancePopup::Present(CloseType closeType, std::function<void(MewkinChancePopup& popup)> fill) {
    const auto open = [fill](const Ref<MewkinChancePopup>& popup) { fill(*popup); };
    co_await PopupManager::Instance()->ShowAndWait<MewkinChancePopup>(closeType, open);
}

void MewkinChancePopup::Begin(const Text& name) {
    Message->SetText(name);
    SoundManager::Instance()->Play("RC_SE_059");
    // Set before the animator plays a state here, so that the handler is in place for the first
    // animation event.
    Events->mOnAnimationEvent1.Set(this, [] { SoundManager::Instance()->Play("RC_SE_061"); });
    Stage->Play("standby");
    OnOpend.Append(this, [this] { StartRoutine(Appear()); });
}

// Plays the animation. The player can't close the dialog before it has ended.
Routine MewkinChancePopup::Appear() {
    // A local of the routine, so it lasts across both waits and ends with the routine.
    const Hold untilItIsSeen(this);
    Stage->Play("apper");
    // Gives the animator a turn to enter the new state. Otherwise HasEnded could still answer for
    // standby.
    co_await Seconds(0);
    co_await Until([this] { return Stage->HasEnded(); });
}
