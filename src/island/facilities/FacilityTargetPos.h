#pragma once

#include "core/define/Mewkin.h"
#include "engine/anim/AnimationId.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// Stands on a visitor's place: how the visitor gets there and away where the ground can't be walked, and what it does
// there.
class FacilityTargetPos : public Component {
public:
    using EnumEmotion = Define::Mewkin::EnumEmotion;

    struct AnimationSet {
        Text AnimationType = ""; // a state of the animator
        FacilityTargetPos::EnumEmotion EmotionType = EnumEmotion::None;
        DESCRIBED(AnimationSet);
    };
    using AnimationSets = List<AnimationSet>;
    // What the visitor does there: it plays TargetWaitAnimation, or that of the figure which held the place, or the
    // facility's UniqueActionRoutine() runs.
    ENUM(WaitAnimationType, int32_t, SetAnimation, DummyMewkinAnimation, UniqueAction);

    // The path in world coordinates. The visitor leaves the ground at the first point, and the last one is before the
    // place.
    List<Vector3> Points = List<Vector3>::Empty();
    AnimationSets StartAnimations = AnimationSets::Empty(), FinishAnimations = AnimationSets::Empty();
    Text TargetInAnimation = "", TargetWaitAnimation = "", TargetOutAnimation = "", TargetEndAnimation = "";
    bool WaitAnimationClip = false; // WaitSecond counts loops of the animation, not seconds
    Vector2 WaitSecond{30, 30};     // shortest and longest stay
    WaitAnimationType WaitAnimationSetting = WaitAnimationType::SetAnimation;

    void OnDisable() override { StopRoutines(); }

    // Walk to the first point, from there to the last one, and back to the first. They end this distance before the
    // end.
    Routine WayEntranceRoutine(Ref<Transform> walker, float speed) const;
    Routine WayThereRoutine(Ref<Transform> walker, float speed, float size) const;
    Routine WayBackRoutine(Ref<Transform> walker, float speed, float size) const;

private:
    Routine Follow(Ref<Transform> walker, List<Vector3> way, float speed, float size) const;

    DESCRIBED(FacilityTargetPos);
};
