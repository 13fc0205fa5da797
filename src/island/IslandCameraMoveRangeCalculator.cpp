/*
 * Scales the size by the object's world scale and centres the box on its position; the object's
 * rotation is ignored, so the box stays axis-aligned.
 */
#include "island/IslandCameraMoveRangeCalculator.h"

#include "engine/objects/Transform.h"

COMPONENT(IslandCameraMoveRangeCalculator, FIELD(Size));

Bounds IslandCameraMoveRangeCalculator::GetBounds() const {
    const Vector3 scale = GetTransform()->WorldScale();
    return Bounds::OfSize({}, {Size.x * scale.x, Size.y * scale.y, Size.z * scale.z});
}

Bounds IslandCameraMoveRangeCalculator::InWorld() const {
    Bounds box = GetBounds();
    box.center = box.center + GetTransform()->Position();
    return box;
}
