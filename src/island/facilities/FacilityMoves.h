#pragma once

#include "engine/values/Quaternion.h"
#include "island/facilities/FacilityTargetPos.h"

class MewkinBaseController;
class MewkinTouristController;

// Movements of cats in facilities. The routines can be awaited, and end if their cat is destroyed.
namespace FacilityMoves {

using Cat = Ref<MewkinBaseController>;

struct Pose {
    Vector3 Position;
    engine::Quaternion Rotation;

    static Pose Of(const Transform& at);
};

// Plays one of the animations, drawn at random, and waits for its end if isWait is set. Does nothing if there are none.
Routine playAnimationSets(Cat companion, FacilityTargetPos::AnimationSets sets, bool isWait);
// Starts the state at once, and waits for its end.
Routine Play(Cat companion, Text state, float speed = 1);
Routine AwaitEnd(Cat companion);
// Walks over the ground, around everything that stands there. The last steps are straight, even if others are in the
// way.
Routine WalkOver(Cat companion, Vector3 place, float speed, Text state = "");
// Walks from a place that no path leads to, to the nearest one with a path.
Routine ReturnToWay(Cat companion, Vector3 way);
void Walk(const Cat& companion, float speed, const Text& state = ""); // only plays the animation
void Stand(const Cat& companion);                                     // stops the cat; others walk around it
// Blend over to a state in this time. PlaySoftly also waits for its end.
void Fade(const Cat& companion, const Text& state, float seconds);
Routine PlaySoftly(Cat companion, Text state, float seconds = 0.4f);
// Plays both animations at the same time, until the first of them ends.
Routine PlayTogether(Cat one, Text state, Cat other, Text otherState, float speed = 1);
// Walks in a straight line, through everything. Turns on the way, for which lookAtSpeed is the time in seconds.
Routine WalkMewkin(Cat companion, Vector3 to, float lookAtSpeed, float MoveSpeed, bool force = false);
// Walk over all of these points in straight lines. CarryAlong uses another animation, for a cat that carries something.
Routine WalkAlong(Cat companion, List<Vector3> way);
Routine CarryAlong(Cat companion, List<Vector3> way, Text motion);
// Return the positions of these objects, in their order or from the last to the first.
using Points = List<Ref<Transform>>;
List<Vector3> Way(const Points& points);
List<Vector3> WayBack(const Points& points);
// Turns to this point, and then moves there in this many seconds, at its present height. The cat plays this animation
// on its way.
Routine GoTo(Cat companion, Vector3 to, Text motion, float secondsToTurn, float seconds);
void WaitMewkin(const Cat& companion);
// Turns to this point, within lookAtSpeed seconds or longer for a large turn.
Routine LookAtMewkin(Cat companion, Vector3 point, float lookAtSpeed);
Routine RotateMewkin(Cat companion, Quaternion rotation, float duration);
Routine Face(Cat companion, Ref<SceneObject> place); // turns as this object is turned
// Moves from one pose to the other while the animation plays, or within a moment if state is empty.
Routine Slide(Cat companion, Pose from, Pose to, Text state);
// Does the same as a jump, which is fast at first.
Routine JumpChairInOut(Cat companion, Text animName, Pose from, Pose to);

// Lets a visitor use the animations of this figure, as long as the object exists.
struct Borrowed {
    Borrowed(Ref<MewkinTouristController> who, const Ref<SceneObject>& figure);
    ~Borrowed();
    Borrowed(const Borrowed&) = delete;
    Ref<MewkinTouristController> Who;
};

// Gives a cat a copy of something in the scene, as long as the object exists. Does nothing without an original.
struct Prop {
    Prop(const Cat& who, const Ref<SceneObject>& original);
    ~Prop();
    Prop(const Prop&) = delete;
    Ref<SceneObject> Thing;
};

} // namespace FacilityMoves
