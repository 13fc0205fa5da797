#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Explains the jewel box, which saves up jewels.
class JemBoxHelpPopup : public PopupBase {
public:
    // Returns true if the player wants to play a stage, which is offered only if offersStage is true.
    static Task<bool> Show(int32_t purchasable, bool offersStage);

private:
    void OnClick_PlayPuzzle();

    Ref<Label> TextDescription;
    Ref<SceneObject> PlayPuzzle;
    bool m_Plays = false;
    DESCRIBED(JemBoxHelpPopup);
};
