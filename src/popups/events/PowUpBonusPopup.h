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
    // True when the player wants to play. The opener may want to know more about it: where the answer is no, the dialog
    // stays.
    static Task<bool> Show(PopupManager::CloseType closeType, std::function<Task<bool>()> mayPlay = {});

private:
    void InitPopup();
    void OnClick_Play();
    Task<> Play();

    Ref<Label> Title, Explain;
    List<Ref<PowUpItemBox>> Boxes; // by level
    std::function<Task<bool>()> m_MayPlay;
    bool m_WantsToPlay = false, m_IsAsking = false;
    DESCRIBED(PowUpBonusPopup);
};
