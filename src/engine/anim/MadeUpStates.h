#pragma once

#include "engine/anim/AnimationId.h"

#include <functional>
#include <memory>

namespace engine {

class AnimatorController;
struct AnimatorRun;
class SceneObject;

// A controller without layers stands for one that nobody has made yet: its animators have every state and parameter
// that code asks for. Such a state takes a quarter of a second, does not loop, and calls operations on the way.

// An operation of components with this class that stand beside the animator. Without a state it is called in all.
//     static const MadeUpEvent s_Throw("Character3DAnimationEvent", "booster_throw", 0.1f, "boomerang");
struct MadeUpEvent {
    MadeUpEvent(const char* component, const char* state, float time, const char* operation);

    const char* const Component;
    const char* const State;
    const float Time;
    const char* const Operation;
    const MadeUpEvent* const Next;
};

// A number written to the first parameter enters the state of that number. It moves on to the second one, as in
// controllers that are driven by requests.
struct MadeUpRequest {
    MadeUpRequest(const char* request, const char* present);

    const char* const Request;
    const char* const Present;
    const MadeUpRequest* const Next;
};

namespace detail {

constexpr float MadeUpLength = 0.25f;

// For animators: the same run with one state or parameter more.
std::shared_ptr<AnimatorRun> WithMadeUpState(const AnimatorRun& run, AnimationId state, int layer,
                                             const SceneObject& on);
std::shared_ptr<AnimatorRun> WithMadeUpParameter(const AnimatorRun& run, AnimationId parameter);
const MadeUpRequest* FindMadeUpRequest(AnimationId parameter);

} // namespace detail

} // namespace engine
