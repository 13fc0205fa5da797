/*
 * Shows the warning for the current language, waits until its animation has played once, and
 * closes it. The result goes through m_Finished, which is emptied when it is called, so the end of
 * the animation and the closing of the dialog can both report without calling twice.
 */
#include "ui/dialogs/WarningPopup.h"

#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(WarningPopup, BASE(PopupBase), OPERATION(PlaySe));

namespace {

// By language. Simplified and traditional Chinese are swapped, as in the names of all assets for the start of stages.
constexpr const char* Suffixes[] = {"_ja", "_en", "_fr", "_it", "_de", "_es", "_cn", "_tw", "_ko", "_br"};

} // namespace

void WarningPopup::Show(bool isEmergency, const Callback<bool>& aCloseCB) {
    using CloseType = PopupManager::CloseType;
    SoundManager::Instance()->StopBGM(0.5f);
    // Suffixes is indexed by the language's number, so its order must follow that enum. An
    // emergency with language 0 gives "WarningPopupEmergency_ja".
    const Text address = Format("WarningPopup{0}{1}", isEmergency ? "Emergency" : "",
                                Suffixes[static_cast<int>(LocalizeManager::Language())]);
    const bool isFromEvent = GetStageContext().PushStagePlayLocation == 1; // the event's dialog stays open below
    const auto fill = [aCloseCB](const Ref<WarningPopup>& popup) { popup->InitPopup(aCloseCB); };
    // The last argument stands in for InitPopup: if the dialog can't be shown, the caller still
    // gets its answer and can go on.
    PopupManager::Instance()->Show<WarningPopup>(address, isFromEvent ? CloseType::Back : CloseType::Close,
                                                 {Process, fill}, {Process, [aCloseCB] { aCloseCB(true); }});
}

void WarningPopup::InitPopup(const Callback<bool>& aCloseCB) {
    m_Finished = aCloseCB;
    OnOpend.Set(this, [this] { StartRoutine(OrClose(PerformWarning())); });
    // Covers a dialog that is closed before its animation has ended.
    OnClose.Append(this, &WarningPopup::Finish);
}

Routine WarningPopup::PerformWarning() {
    const Ref<Animator> animator = GetComponent<Animator>();
    co_await Until([&] { return animator->CurrentState().NormalizedTime >= 1; });
    // Reports before closing; the Finish that Close triggers then finds m_Finished empty.
    Finish();
    Close();
}

// Pads the number to three digits: 7 plays "RC_SE_007".
void WarningPopup::PlaySe(int32_t seid) { SoundManager::Instance()->Play(Format("RC_SE_{0:D3}", seid)); }
