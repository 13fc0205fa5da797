#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

// Covers and uncovers the screen with the FadeUI or FadeImage on its object:
//     m_Fade->FadeOut(0.5f, {this, &Story::ChangeScene});
// A new fade replaces the running one, and continues from its state.
class Fade : public Component {
public:
    // "time" is for the whole way from 0 to 1. "action" is called at the end in any case, even if the object is
    // inactive.
    Routine FadeIn(float time, const Callback<>& action = {}) { return FadeTo(0, time, action); } // until it is open
    Routine FadeOut(float time, const Callback<>& action = {}) { return FadeTo(1, time, action); }
    float Range() const { return cutoutRange; }

    void OnStart() override { Show(cutoutRange); }
    void OnDisable() override;

private:
    Routine FadeTo(float goal, float time, Callback<> action);
    Routine Run(float time);
    void Show(float range);
    void End();

    float cutoutRange = 0, m_Goal = 0;
    Callback<> m_Action; // of the running fade
    bool m_IsRunning = false;
    DESCRIBED(Fade);
};
