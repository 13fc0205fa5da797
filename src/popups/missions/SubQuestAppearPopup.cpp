/*
 * Shows a dialog that starts a routine once it has opened, and closes itself when its animation
 * has played through.
 */
#include "popups/missions/SubQuestAppearPopup.h"

#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"

COMPONENT(SubQuestAppearPopup, BASE(PopupBase), OPERATION(PlaySe));

Task<> SubQuestAppearPopup::Show() {
    const auto fill = [](const Ref<SubQuestAppearPopup>& popup) {
        popup->OnOpend.Set(popup, [popup] { popup->StartRoutine(popup->OrClose(popup->PerformWarning())); });
    };
    co_await PopupManager::Instance()->ShowAndWait<SubQuestAppearPopup>(PopupManager::CloseType::Close, fill);
}

Routine SubQuestAppearPopup::PerformWarning() {
    const Ref<Animator> animator = GetComponent<Animator>();
    // A frame can step past the end, hence ">=" and not "==".
    co_await Until([&] { return animator->CurrentState().NormalizedTime >= 1; });
    Close();
}

// Pads the number to three digits: 7 plays "RC_SE_007".
void SubQuestAppearPopup::PlaySe(int32_t seid) { SoundManager::Instance()->Play(Format("RC_SE_{0:D3}", seid)); }
