#pragma once

#include "engine/values/Quaternion.h"
#include "island/facilities/FacilityTargetPos.h"

class MewkinBaseController;

// What cats do in places for visitors. Each may be awaited, and ends with its cat.
namespace FacilityMoves {

using Cat = Ref<MewkinBaseController>;

struct Pose {
    Vector3 Position;
    engine::Quaternion Rotation;

    static Pose Of(const Transform& at);
};

// One of these, or nothing when there is none.
Routine playAnimationSets(Cat companion, FacilityTargetPos::AnimationSets sets, bool isWait);
// At once, and until it has been played.
Routine Play(Cat companion, Text state, float speed = 1);
Routine AwaitEnd(Cat companion);
// Over the ground, around whatever stands there, and the last steps through whoever is in the way.
Routine WalkOver(Cat companion, Vector3 place, float speed, Text state = "");
void Walk(const Cat& companion, float speed, const Text& state = ""); // it only looks like it
void Stand(const Cat& companion);                                     // where it is, and others go around it
// In a straight line, whatever is in the way.
Routine WalkMewkin(Cat companion, Vector3 to, float lookAtSpeed, float MoveSpeed, bool force = false);
// Over all of these points, one after the other.
Routine WalkAlong(Cat companion, List<Vector3> way);
void WaitMewkin(const Cat& companion);
Routine LookAtMewkin(Cat companion, Vector3 point, float lookAtSpeed);
Routine RotateMewkin(Cat companion, Quaternion rotation, float duration);
// From one pose into the other while it does this, or within a moment when it does nothing.
Routine Slide(Cat companion, Pose from, Pose to, Text state);
// The same in a jump, which is fast at first.
Routine JumpChairInOut(Cat companion, Text animName, Pose from, Pose to);

} // namespace FacilityMoves
