/*
 * Links the slide visit to the section controller, which supplies the slide's animator, the
 * rider's point and the animator of the building.
 */
#include "island/facilities/Facility0021Controller.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "island/companions/MewkinTouristController.h"
#include "island/sections/IslandSection0021Controller.h"

COMPONENT(Facility0021Controller, BASE(SlideFacilityController), FIELD_AS(islandSectionController, "SectionController"),
          FIELD(mSlideQuitWayPointList));

Ref<Animator> Facility0021Controller::SlideAnimator() const {
    return islandSectionController ? islandSectionController->SlideAnimator() : nullptr;
}
Ref<Transform> Facility0021Controller::RiderPoint() const {
    return islandSectionController ? islandSectionController->SlidePlayerPos() : nullptr;
}

void Facility0021Controller::Climb(bool isBegin) {
    const Ref<Animator> tower = islandSectionController ? islandSectionController->BuildingAnimator() : nullptr;
    // Both motions start from their beginning, so the doors open anew for each climb.
    if (tower) tower->Play(isBegin ? "open" : "idle", 0, 0);
}

Routine Facility0021Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    // Lives until PlaySlide has finished or the visit is dropped. If it tests false, the visit
    // ends without a slide.
    const Turn turn(this, tourist);
    if (turn) co_await PlaySlide(tourist, index);
}
