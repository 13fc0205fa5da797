#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

// Something takes more acorns than the player has.
class AcornShortPopup : public PopupBase {
public:
    // True when the player wants to get some in a stage.
    static Task<bool> Show(PopupManager::CloseType closeType = PopupManager::CloseType::Close);

private:
    void OnClick_PlayPuzzle();

    bool m_WantsToPlay = false;
    DESCRIBED(AcornShortPopup);
};
