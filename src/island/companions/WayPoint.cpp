/*
 * Registers the fields of a way point and reads its position from the transform at each call.
 */
#include "island/companions/WayPoint.h"

#include "engine/objects/Transform.h"

namespace AStarAlgorithm {

COMPONENT(WayPoint, FIELD(RelationList), FIELD(IsMove), FIELD(IsTarget), FIELD(IsSpawn), FIELD(TargetType));

Vector3 WayPoint::Position() const { return GetTransform()->Position(); }

} // namespace AStarAlgorithm
