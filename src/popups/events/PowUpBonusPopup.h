#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

class PowUpItemBox;
namespace engine {
class Label;
}

// Explains the power-up challenge, in which each consecutive win adds boosters.
class PowUpBonusPopup : public PopupBase {
public:
    // Returns true if the player wants to play. If mayPlay is given, it is asked after the tap; when it returns false,
    // the dialog stays open.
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
