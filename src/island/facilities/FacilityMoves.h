#pragma once

#include "engine/values/Quaternion.h"
#include "island/facilities/FacilityTargetPos.h"

class MewkinBaseController;
class MewkinTouristController;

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
// Over the ground, around whatever stands there, and the last steps straight, also through whoever is in the way.
Routine WalkOver(Cat companion, Vector3 place, float speed, Text state = "");
// From where nobody can walk, or no way leads on, to the nearest place from which one gets there.
Routine ReturnToWay(Cat companion, Vector3 way);
void Walk(const Cat& companion, float speed, const Text& state = ""); // it only looks like it
void Stand(const Cat& companion);                                     // where it is, and others go around it
// Softly over these seconds; and until it has been played.
void Fade(const Cat& companion, const Text& state, float seconds);
Routine PlaySoftly(Cat companion, Text state, float seconds = 0.4f);
// Both at the same time, until the first of them is done.
Routine PlayTogether(Cat one, Text state, Cat other, Text otherState, float speed = 1);
// In a straight line, whatever is in the way.
Routine WalkMewkin(Cat companion, Vector3 to, float lookAtSpeed, float MoveSpeed, bool force = false);
// Over all of these points, one after the other; also with something in its paws.
Routine WalkAlong(Cat companion, List<Vector3> way);
Routine CarryAlong(Cat companion, List<Vector3> way, Text motion);
// The places of the scene, from the first to the last and back.
using Points = List<Ref<Transform>>;
List<Vector3> Way(const Points& points);
List<Vector3> WayBack(const Points& points);
// To this point within so many seconds, at its own height, after it has turned there. It does this on its way.
Routine GoTo(Cat companion, Vector3 to, Text motion, float secondsToTurn, float seconds);
void WaitMewkin(const Cat& companion);
Routine LookAtMewkin(Cat companion, Vector3 point, float lookAtSpeed);
Routine RotateMewkin(Cat companion, Quaternion rotation, float duration);
Routine Face(Cat companion, Ref<SceneObject> place); // as somebody there does
// From one pose into the other while it does this, or within a moment when it does nothing.
Routine Slide(Cat companion, Pose from, Pose to, Text state);
// The same in a jump, which is fast at first.
Routine JumpChairInOut(Cat companion, Text animName, Pose from, Pose to);

// It moves like this figure until this goes.
struct Borrowed {
    Borrowed(Ref<MewkinTouristController> who, const Ref<SceneObject>& figure);
    ~Borrowed();
    Borrowed(const Borrowed&) = delete;
    Ref<MewkinTouristController> Who;
};

// A copy of something in the scene, which a cat has with it until this goes; nothing without an original.
struct Prop {
    Prop(const Cat& who, const Ref<SceneObject>& original);
    ~Prop();
    Prop(const Prop&) = delete;
    Ref<SceneObject> Thing;
};

} // namespace FacilityMoves
