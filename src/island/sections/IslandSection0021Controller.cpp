/*
 * Finds the parts of the slide by starting from the completed object of building 0 and following
 * the hierarchy from there. Nothing is kept between calls, and a lookup gives null as soon as one
 * link of the way is missing.
 */
#include "island/sections/IslandSection0021Controller.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"

COMPONENT(IslandSection0021Controller, BASE(IslandSectionBaseController));

static Ref<SceneObject> TowerOf(const IslandSectionBaseController& section) {
    const auto info = section.GetBuildingInfo(0);
    return info ? info->CompletionObject : Ref<SceneObject>();
}

Ref<Animator> IslandSection0021Controller::BuildingAnimator() const {
    const Ref<SceneObject> tower = TowerOf(*this);
    return tower ? tower->GetComponent<Animator>(Search::Below) : nullptr;
}

Ref<Transform> IslandSection0021Controller::SlidePlayerPos() const {
    const Ref<SceneObject> tower = TowerOf(*this);
    return tower ? tower->GetTransform()->Find("Rokkaku_Slide/PositionAdjust/PlayerPoint") : nullptr;
}

// Searches upwards from the rider's point, whereas BuildingAnimator searches downwards from the
// tower, so the two can give different animators.
Ref<Animator> IslandSection0021Controller::SlideAnimator() const {
    const Ref<Transform> seat = SlidePlayerPos();
    return seat ? seat->GetSceneObject()->GetComponent<Animator>(Search::Above) : nullptr;
}
