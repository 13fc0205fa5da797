#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Nullable.h"

namespace engine {
class Label;
}

// Stands in for a movie: counts its seconds down while the game is paused, and can then be closed. Touching the screen
// speeds this up.
class DummyMovie : public Component {
public:
    void Play(const Callback<>& closecb);
    void OnClick_Close();

    void OnDisable() override; // resumes the game, also if the movie wasn't closed

private:
    Routine CountDown();

    Ref<Label> mTextPlay, mTextEnd, mRemainTime;
    Ref<SceneObject> mCloseButton;
    Callback<> mCloseCb;
    float WaitTime = 30;
    Nullable<float> mSaveTimeScale; // the time scale before the pause; empty while the game runs

    DESCRIBED(DummyMovie);
};
