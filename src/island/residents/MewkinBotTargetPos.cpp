/*
 * Makes the random choices of a bot's round, and keeps a list of the enabled places that IsNear()
 * searches.
 */
#include "island/residents/MewkinBotTargetPos.h"

#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "engine/values/Static.h"

COMPONENT(MewkinBotTargetPos, FIELD(WaitSecond), FIELD(WaitAnimationSetting), FIELD(NextTarget), FIELD(ActionRate),
          FIELD(InAnimation), FIELD(WaitAnimation), FIELD(OutAnimation), FIELD(WaitAnimationSet), FIELD(IsAutoBraking),
          FIELD(IsUniqueAction), FIELD(IgnoreNavMesh));

static Static<List<Ref<MewkinBotTargetPos>>> s_All{List<Ref<MewkinBotTargetPos>>::Empty()};

void MewkinBotTargetPos::OnEnable() { s_All.Add(this); }
void MewkinBotTargetPos::OnDisable() { s_All.Remove(this); }

bool MewkinBotTargetPos::IsNear(Vector3 place, float room) {
    return s_All.Find([=](const Ref<MewkinBotTargetPos>& one) {
        // Compares squares, which spares a root. With a room of 2, a place 1.5 away counts, as
        // 2.25 < 4; one exactly 2 away doesn't.
        return one && (one->GetTransform()->Position() - place).LengthSquared() < room * room;
    }) != nullptr;
}

Ref<MewkinBotTargetPos> MewkinBotTargetPos::DrawNext() const {
    return NextTarget.IsEmpty() ? nullptr : NextTarget[Random::Range(0, NextTarget.Count())];
}

// The draw runs from 0 to 99.99 in steps of 0.01, so a rate of 100 always passes.
bool MewkinBotTargetPos::DrawAction() const { return ActionRate >= static_cast<float>(Random::Range(0, 10000)) / 100; }
