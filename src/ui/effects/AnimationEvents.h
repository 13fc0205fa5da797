#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

// Passes the events in an animator's clips on to code. The clips call these operations at the times set in them.
//     m_Events->mOnAnimationFinish.Set(this, [this] { Close(); });
class AnimationEvents : public Component {
public:
    using Event = Callback<Ref<SceneObject>>;

    Event mOnAnimationFinish, mOnAnimationEvent1, mOnAnimationEvent2, mOnAnimationEvent3, mOnAnimationEvent4,
        mOnAnimationEvent5;

private:
    void OnAnimationFinish() { mOnAnimationFinish(GetSceneObject()); }
    void OnAnimationEvent1() { mOnAnimationEvent1(GetSceneObject()); }
    void OnAnimationEvent2() { mOnAnimationEvent2(GetSceneObject()); }
    void OnAnimationEvent3() { mOnAnimationEvent3(GetSceneObject()); }
    void OnAnimationEvent4() { mOnAnimationEvent4(GetSceneObject()); }
    void OnAnimationEvent5() { mOnAnimationEvent5(GetSceneObject()); }

    DESCRIBED(AnimationEvents);
};
