#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/tween/Ease.h"
#include "engine/values/Vector2.h"

// Slides a HUD element in from the edge of the window when the play starts, and out when it ends. Its normal position
// is the centre of its parent.
class HudSlide : public Component {
public:
    bool IsShown() const { return m_IsShown; }
    void Display(bool isShown, const Callback<>& finished = {});
    void Place(bool isShown); // without an animation
    void SetTall(bool isTall);

private:
    Vector2 Goal() const { return m_IsShown ? Vector2() : m_IsTall ? TallOut : Out; }
    void Finish();

    Vector2 Out, TallOut; // positions outside of the window, for wide and for tall windows
    Ease Speed = Ease::InSine;
    bool m_IsShown = true, m_IsTall = false;
    Callback<> m_Finished;
    DESCRIBED(HudSlide);
};
