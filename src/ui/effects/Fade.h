#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

// Covers the screen and uncovers it, by the FadeUI or FadeImage beside it:
//     m_Fade->FadeOut(0.5f, {this, &Story::ChangeScene});
// A new one takes the place of the one before, and goes on from where that was.
class Fade : public Component {
public:
    // For the whole way it takes that time. The action comes in any case, also where nobody sees it.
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
    Callback<> m_Action; // of the one that runs
    bool m_IsRunning = false;
    DESCRIBED(Fade);
};
