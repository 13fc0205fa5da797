/*
 * Compares the animator's current state with the name; without an animator the answer is false.
 */
#include "island/field/IslandLandMark000007Controller.h"

#include "engine/anim/Animator.h"

COMPONENT(IslandLandMark000007Controller, FIELD(Animator));

bool IslandLandMark000007Controller::IsPlayAnimation(const Text& name) const {
    return Animator && Animator->CurrentState().Is(name);
}
