#pragma once

#include "island/facilities/FacilityTargetPos.h"

// A place on the round of a bot: what it does there, for how long, and where it may go next.
class MewkinBotTargetPos : public Component {
public:
    ENUM(WaitAnimationType, int32_t, TargetWaitAnimation, WaitAnimationSet, WaitAnimationSetAll);
    using AnimationSets = FacilityTargetPos::AnimationSets;

    Vector2 WaitSecond{30, 30}; // shortest and longest time of WaitAnimation
    WaitAnimationType WaitAnimationSetting = WaitAnimationType::TargetWaitAnimation;
    // One of them is drawn, all with the same chance.
    List<Ref<MewkinBotTargetPos>> NextTarget = List<Ref<MewkinBotTargetPos>>::Empty();
    float ActionRate = 0;                                         // how often it does something there, in percent
    Text InAnimation = "", WaitAnimation = "", OutAnimation = ""; // empty for none
    AnimationSets WaitAnimationSet = AnimationSets::Empty();      // one of them is played, or all
    bool IsAutoBraking = false;
    bool IsUniqueAction = false; // the bot's own UniqueAction() is called
    bool IgnoreNavMesh = false;  // the cat moves straight through the air

    void OnEnable() override;
    void OnDisable() override;
    // True if such a place is near. Others keep away from it, even while nobody is there.
    static bool IsNear(Vector3 place, float room);

    // Returns null if the round ends here.
    Ref<MewkinBotTargetPos> DrawNext() const;
    bool DrawAction() const;

private:
    DESCRIBED(MewkinBotTargetPos);
};
