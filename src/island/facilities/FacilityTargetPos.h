#pragma once

#include "core/define/Mewkin.h"
#include "engine/anim/AnimationId.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// On a place for a visitor: how it gets there and away where the ground can't be walked, and what it does meanwhile.
class FacilityTargetPos : public Component {
public:
    using EnumEmotion = Define::Mewkin::EnumEmotion;

    struct AnimationSet {
        Text AnimationType = ""; // a state of the animator
        FacilityTargetPos::EnumEmotion EmotionType = EnumEmotion::None;
        DESCRIBED(AnimationSet);
    };
    using AnimationSets = List<AnimationSet>;
    // What it does there: its own waiting, that of the figure which stood there, or what the facility makes of it.
    ENUM(WaitAnimationType, int32_t, SetAnimation, DummyMewkinAnimation, UniqueAction);

    // In the world. It leaves the ground at the first one, and the last one lies before the place.
    List<Vector3> Points = List<Vector3>::Empty();
    AnimationSets StartAnimations = AnimationSets::Empty(), FinishAnimations = AnimationSets::Empty();
    Text TargetInAnimation = "", TargetWaitAnimation = "", TargetOutAnimation = "", TargetEndAnimation = "";
    bool WaitAnimationClip = false; // it counts loops of its motion in place of seconds
    Vector2 WaitSecond{30, 30};     // the least and the most
    WaitAnimationType WaitAnimationSetting = WaitAnimationType::SetAnimation;

    void OnDisable() override { StopRoutines(); }

    // To the first point; on to the last one, and back to the first, ending this far before.
    Routine WayEntranceRoutine(Ref<Transform> walker, float speed) const;
    Routine WayThereRoutine(Ref<Transform> walker, float speed, float size) const;
    Routine WayBackRoutine(Ref<Transform> walker, float speed, float size) const;

private:
    Routine Follow(Ref<Transform> walker, List<Vector3> way, float speed, float size) const;

    DESCRIBED(FacilityTargetPos);
};
