#pragma once

#include "engine/async/Routine.h"
#include "ui/dialogs/PopupBase.h"

// Warns that a monster is waiting in the next stage, with stripes and a siren. Closes by itself:
//     WarningPopup::Show(isEmergency, {this, [this](bool) { StartStage(); }});
class WarningPopup : public PopupBase {
public:
    // The callback is called exactly once, even if the dialog can't be shown.
    static void Show(bool isEmergency, const Callback<bool>& aCloseCB);
    static void Show(const Callback<bool>& aCloseCB) { Show(false, aCloseCB); }

private:
    void InitPopup(const Callback<bool>& aCloseCB);
    Routine PerformWarning();
    void Finish() { std::exchange(m_Finished, {})(true); }
    void PlaySe(int32_t seid);

    Callback<bool> m_Finished;
    DESCRIBED(WarningPopup);
};
