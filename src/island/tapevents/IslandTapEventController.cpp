/*
 * Ties the object of a tap event to its id, and lets the mark switch the monster and its collider.
 */
#include "island/tapevents/IslandTapEventController.h"

#include "engine/colliders/BoxCollider.h"
#include "island/IslandItemColliderData.h"

COMPONENT(IslandTapEventController, FIELD(IsSecret), FIELD(Collider), FIELD(ViewObject));

void IslandTapEventController::Init(int32_t id) {
    TapEventId = id;
    if (!Collider) Collider = GetComponent<BoxCollider>();
    if (const auto tag = GetComponent<IslandItemColliderData>()) tag->mParent = GetSceneObject();
    // A monster shows with its mark.
    EnableViewObject(false);
    // Without a monster the collider is on from the start. With one, it stays off until the mark's
    // ShowMonster turns both on.
    SetEnableCollider(!ViewObject);
}

void IslandTapEventController::EnableViewObject(bool isShown) {
    if (ViewObject && ViewObject->IsActive() != isShown) ViewObject->SetActive(isShown);
}

void IslandTapEventController::SetEnableCollider(bool isOn) {
    if (Collider && Collider->IsEnabled() != isOn) Collider->SetEnabled(isOn);
}
