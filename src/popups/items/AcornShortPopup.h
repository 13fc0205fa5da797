#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// The next step of the island takes more acorns than the player has.
class AcornShortPopup : public PopupBase {
public:
    // True when the player wants to get some in a stage.
    static Task<bool> Show();

private:
    void OnClick_PlayPuzzle();

    bool m_WantsToPlay = false;
    DESCRIBED(AcornShortPopup);
};
