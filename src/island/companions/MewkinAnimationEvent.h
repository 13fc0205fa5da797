#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

class MewkinBaseController;
class hand_0006Controller;

// Stands beside the animator of a cat's body, and handles the events that its clips call by name.
class MewkinAnimationEvent : public Component {
public:
    Ref<MewkinBaseController> Mewkin;                        // null for the player's own cat
    Callback<Ref<SceneObject>> mOnAnimationEventForGutsPose; // called for the next event only
    Callback<Ref<SceneObject>> mOnAnimationEvent;

    void OnCreateItemRightHand(int32_t itemId);
    void CallSyncTriggerAction(int32_t groupId); // restarts all animators of the group together
    void OnNikuyakiEating1();
    void OnNikuyakiEating2();
    void OnNikuyakiEating3();
    void OnAnimationEventForGutsPose() { std::exchange(mOnAnimationEventForGutsPose, {})(GetSceneObject()); }
    void OnAnimationEvent() { mOnAnimationEvent(GetSceneObject()); }

private:
    Ref<hand_0006Controller> Skewer() const;

    DESCRIBED(MewkinAnimationEvent);
};
