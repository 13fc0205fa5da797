#pragma once

#include "engine/anim/AnimationId.h"

#include <functional>
#include <memory>

namespace engine {

class AnimatorController;
struct AnimatorRun;
class SceneObject;

// A controller without layers is a placeholder: its animators accept every state and parameter. Such a state lasts a
// quarter of a second, doesn't loop, and calls the operations that are declared here.

// Declares that a generated state calls this operation, if the animator's object has a component of this class. Without
// a state, all states call it.
//     static const MadeUpEvent s_Throw("Character3DAnimationEvent", "booster_throw", 0.1f, "boomerang");
struct MadeUpEvent {
    MadeUpEvent(const char* component, const char* state, float time, const char* operation);

    const char* const Component;
    const char* const State;
    const float Time;
    const char* const Operation;
    const MadeUpEvent* const Next;
};

// Declares that a number written to the first parameter enters the state with that number, and is then copied to the
// second parameter, as in controllers that are driven by requests.
struct MadeUpRequest {
    MadeUpRequest(const char* request, const char* present);

    const char* const Request;
    const char* const Present;
    const MadeUpRequest* const Next;
};

namespace detail {

constexpr float MadeUpLength = 0.25f;

// Used by animators: returns a copy of the run with an additional state or parameter.
std::shared_ptr<AnimatorRun> WithMadeUpState(const AnimatorRun& run, AnimationId state, int layer,
                                             const SceneObject& on);
std::shared_ptr<AnimatorRun> WithMadeUpParameter(const AnimatorRun& run, AnimationId parameter);
const MadeUpRequest* FindMadeUpRequest(AnimationId parameter);

} // namespace detail

} // namespace engine
