#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Explains the box that saves jewels.
class JemBoxHelpPopup : public PopupBase {
public:
    // Whether the player would like to play a stage, if that is offered.
    static Task<bool> Show(int32_t purchasable, bool offersStage);

private:
    void OnClick_PlayPuzzle();

    Ref<Label> TextDescription;
    Ref<SceneObject> PlayPuzzle;
    bool m_Plays = false;
    DESCRIBED(JemBoxHelpPopup);
};
