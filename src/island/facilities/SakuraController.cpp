/*
 * Plays the set animation from its start, or does nothing without an animator.
 */
#include "island/facilities/SakuraController.h"

#include "engine/anim/Animator.h"

COMPONENT(SakuraController, FIELD(Animator), FIELD(WaitAnimation));

void SakuraController::Begin() const {
    if (Animator) Animator->Play(WaitAnimation, engine::Animator::AnyLayer, 0);
}
