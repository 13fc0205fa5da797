/*
 * Makes a second navigation obstacle with the size of an existing one, at a place, rotation and
 * scale set in the fields.
 */
#include "island/companions/CustomNavMeshObstacle.h"

#include "core/extensions/SceneObjectExtensions.h"
#include "engine/navigation/NavigationObstacle.h"

COMPONENT(CustomNavMeshObstacle, FIELD(mNavMeshObstacle), FIELD(Position), FIELD(Scale));

Ref<CustomNavMeshObstacle> CustomNavMeshObstacle::CreateNavMeshObstacle(Vector3 scaleBase,
                                                                        const Ref<Transform>& parent) const {
    // The copy starts as a sibling of this object, so Position and Quaternion count from the
    // parent they share. The scale is set after the move and counts from the new parent.
    const Ref<Transform> place =
        SceneObject::Create("PerformanceNavMeshObstacle", GetTransform()->Parent())->GetTransform();
    place->SetLocalPosition(Position);
    place->SetLocalRotation(Quaternion);
    const auto made = place->AddComponent<CustomNavMeshObstacle>();
    made->mNavMeshObstacle = place->AddComponent<NavigationObstacle>();
    // If neither the field nor this object has an obstacle, the copy keeps its default centre and
    // size.
    if (const Ref<NavigationObstacle> own = mNavMeshObstacle ? mNavMeshObstacle : GetComponent<NavigationObstacle>()) {
        made->mNavMeshObstacle->SetCenter(own->Center());
        made->mNavMeshObstacle->SetSize(own->Size());
    }
    place->SetParent(parent);
    place->SetLocalScale(scaleBase * Scale);
    return made;
}
