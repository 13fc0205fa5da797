#include "island/residents/MewkinBotTargetPos.h"

#include "engine/values/Random.h"

COMPONENT(MewkinBotTargetPos, FIELD(WaitSecond), FIELD(WaitAnimationSetting), FIELD(NextTarget), FIELD(ActionRate),
          FIELD(InAnimation), FIELD(WaitAnimation), FIELD(OutAnimation), FIELD(WaitAnimationSet), FIELD(IsAutoBraking),
          FIELD(IsUniqueAction), FIELD(IgnoreNavMesh));

Ref<MewkinBotTargetPos> MewkinBotTargetPos::DrawNext() const {
    return NextTarget.IsEmpty() ? nullptr : NextTarget[Random::Range(0, NextTarget.Count())];
}

bool MewkinBotTargetPos::DrawAction() const { return ActionRate >= static_cast<float>(Random::Range(0, 10000)) / 100; }
