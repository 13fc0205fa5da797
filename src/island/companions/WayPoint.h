#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace AStarAlgorithm {

ENUM(TargetType, int32_t, None, Normal, Facility);

// A place of the island over which its visitors walk, and from which they go on to those that it names. Buildings open
// and close them.
class WayPoint : public Component {
public:
    List<Ref<WayPoint>> RelationList = List<Ref<WayPoint>>::Empty(); // a way back stands at the other end
    bool IsMove = true;                                              // otherwise nobody comes here
    bool IsTarget = true;                                            // it is worth a walk
    bool IsSpawn = true;                                             // somebody may appear here
    AStarAlgorithm::TargetType TargetType = AStarAlgorithm::TargetType::None;

    void OpenMove() { IsMove = true; }
    void CloseMove() { IsMove = false; }
    void OpenTarget() { IsTarget = true; }
    Vector3 Position() const;

private:
    DESCRIBED(WayPoint);
};

} // namespace AStarAlgorithm
