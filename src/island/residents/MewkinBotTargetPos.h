#pragma once

#include "island/facilities/FacilityTargetPos.h"

// A place on the round of a bot: what it does there, for how long, and where it may go next.
class MewkinBotTargetPos : public Component {
public:
    ENUM(WaitAnimationType, int32_t, TargetWaitAnimation, WaitAnimationSet, WaitAnimationSetAll);
    using AnimationSets = FacilityTargetPos::AnimationSets;

    Vector2 WaitSecond{30, 30}; // the least and the most of WaitAnimation
    WaitAnimationType WaitAnimationSetting = WaitAnimationType::TargetWaitAnimation;
    List<Ref<MewkinBotTargetPos>> NextTarget = List<Ref<MewkinBotTargetPos>>::Empty(); // each as likely
    float ActionRate = 0;                                         // how often it does something there, in percent
    Text InAnimation = "", WaitAnimation = "", OutAnimation = ""; // empty for none
    AnimationSets WaitAnimationSet = AnimationSets::Empty();      // one of them, or all
    bool IsAutoBraking = false;
    bool IsUniqueAction = false; // of its kind of bot
    bool IgnoreNavMesh = false;  // straight through the air

    void OnEnable() override;
    void OnDisable() override;
    // Others leave such a place free, also while nobody is there.
    static bool IsNear(Vector3 place, float room);

    // None when the round ends here.
    Ref<MewkinBotTargetPos> DrawNext() const;
    bool DrawAction() const;

private:
    DESCRIBED(MewkinBotTargetPos);
};
