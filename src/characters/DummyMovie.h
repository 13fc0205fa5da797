#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Nullable.h"

namespace engine {
class Label;
}

// Stands in for a movie: it counts the seconds down while the game waits, and can then be closed. A finger on the
// screen lets them fly by.
class DummyMovie : public Component {
public:
    void Play(const Callback<>& closecb);
    void OnClick_Close();

    void OnDisable() override; // the game goes on in any case

private:
    Routine CountDown();

    Ref<Label> mTextPlay, mTextEnd, mRemainTime;
    Ref<SceneObject> mCloseButton;
    Callback<> mCloseCb;
    float WaitTime = 30;
    Nullable<float> mSaveTimeScale; // while it holds the game

    DESCRIBED(DummyMovie);
};
