#pragma once

#include "engine/async/Routine.h"
#include "ui/dialogs/PopupBase.h"

// Tells before a stage that a monster waits there, with stripes and a siren, and closes by itself:
//     WarningPopup::Show(isEmergency, {this, [this](bool) { StartStage(); }});
class WarningPopup : public PopupBase {
public:
    // The callback comes once, whatever happens to the dialog.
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
