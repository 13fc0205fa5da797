/*
 * Watches the island's clock and plays one animation when the hour enters the time span and
 * another when it leaves. Enabling plays the one that fits the current hour at once; after that,
 * only a change counts.
 */
#include "island/field/IslandOperatorByTime.h"

#include "engine/anim/Animator.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "ui/effects/AnimationEvents.h"

DESCRIBE(IslandOperatorByTime::ActionOverTime, FIELD(TimeStart), FIELD(TimeEnd));
COMPONENT(IslandOperatorByTime, FIELD(ActionTime), FIELD(Type), FIELD(Animator), FIELD(AnimationEvents),
          FIELD(IsStartIdleAnimation), FIELD(IsEndIdleAnimation));

static float Hour() { return Data::UserData::Instance()->mIsland->IslandHour; }

bool IslandOperatorByTime::IsInside(float hour) const {
    const auto [start, end] = ActionTime;
    // From 18 to 6, the hours 23 and 3 are inside and 12 is not. If start and end are equal, no
    // hour is inside.
    return start <= end ? hour >= start && hour < end : hour >= start || hour < end;
}

void IslandOperatorByTime::OnEnable() {
    TimeOneFrameAgo = Hour();
    IsInside(TimeOneFrameAgo) ? Begin() : End();
}

// Compares with the last frame, which works across midnight, too.
void IslandOperatorByTime::OnUpdate() {
    const float now = Hour();
    if (const bool isInside = IsInside(now); isInside != IsInside(std::exchange(TimeOneFrameAgo, now)))
        isInside ? Begin() : End();
}

void IslandOperatorByTime::Play(const Text& trigger, const Text& idle, bool hasIdle) const {
    if (Type != eType::Animation || !Animator) return;
    Animator->Play(trigger);
    // The idle state follows only once the trigger's animation has finished.
    if (hasIdle && AnimationEvents)
        AnimationEvents->mOnAnimationFinish.Set(Animator, [animator = Animator, idle] { animator->Play(idle); });
}
