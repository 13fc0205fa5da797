#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}
class AnimationEvents;

// Does something at certain hours of the island's clock, such as lighting a lamp at night. Its animator has the states
// "StartTrigger" and "EndTrigger", and "Start" and "End" for what follows them.
class IslandOperatorByTime : public Component {
public:
    ENUM(eType, int32_t, SwitchEnable, Animation);

    void OnEnable() override;
    void OnUpdate() override;

private:
    struct ActionOverTime {
        float TimeStart = 0, TimeEnd = 0; // hours; the end may lie on the next day
        DESCRIBED(ActionOverTime);
    };
    bool IsInside(float hour) const;
    void Play(const Text& trigger, const Text& idle, bool hasIdle) const;
    void Begin() const { Play("StartTrigger", "Start", IsStartIdleAnimation); }
    void End() const { Play("EndTrigger", "End", IsEndIdleAnimation); }

    ActionOverTime ActionTime;
    eType Type = eType::Animation;
    Ref<engine::Animator> Animator;
    Ref<::AnimationEvents> AnimationEvents;
    bool IsStartIdleAnimation = false, IsEndIdleAnimation = false;
    float TimeOneFrameAgo = 0;
    DESCRIBED(IslandOperatorByTime);
};
