#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace AStarAlgorithm {

ENUM(TargetType, int32_t, None, Normal, Facility);

// A way point for visitors of the island, with links to the points that follow. Buildings open and close way points.
class WayPoint : public Component {
public:
    // Points that can be reached from here; these may link back.
    List<Ref<WayPoint>> RelationList = List<Ref<WayPoint>>::Empty();
    bool IsMove = true;   // it is open, so that cats may come here
    bool IsTarget = true; // it may be the end of a walk
    bool IsSpawn = true;  // cats may appear here
    AStarAlgorithm::TargetType TargetType = AStarAlgorithm::TargetType::None;

    void OpenMove() { IsMove = true; }
    void CloseMove() { IsMove = false; }
    void OpenTarget() { IsTarget = true; }
    Vector3 Position() const;

private:
    DESCRIBED(WayPoint);
};

} // namespace AStarAlgorithm
