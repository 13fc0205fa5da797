#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

class PowUpItemBox;
namespace engine {
class Label;
}

// Explains the power-up challenge: each win in a row leads to more boosters.
class PowUpBonusPopup : public PopupBase {
public:
    // True when the player wants to play.
    static Task<bool> Show(PopupManager::CloseType closeType);

private:
    void InitPopup();
    void OnClick_Play();

    Ref<Label> Title, Explain;
    List<Ref<PowUpItemBox>> Boxes; // by level
    bool m_WantsToPlay = false;
    DESCRIBED(PowUpBonusPopup);
};
