#pragma once

#include "engine/input/InputAction.h"

// The touches that the game handles: up to three fingers, or the left, right and middle mouse button.
//     m_Input.Touch0.OnPerformed.Append(this, [this](Vector2 at) { Follow(0, at); });
//     m_Input.SetEnabled(true);
struct TavroInpputAction {
    InputAction Touch0{0}, Touch1{1}, Touch2{2};

    void SetEnabled(bool enabled) {
        for (InputAction* touch : {&Touch0, &Touch1, &Touch2}) touch->SetEnabled(enabled);
    }
};
