#pragma once

#include "engine/anim/Animated.h"
#include "engine/anim/AnimatorState.h"
#include "engine/values/Shared.h"

namespace engine {

class AnimationClip;
class AnimatorController;
class AnimatorLayer;
struct AnimatorRun;

// What to leave out while nobody sees the object. The value is kept; clocks and events run in any case.
ENUM(AnimatorCulling, uint8_t, AlwaysAnimate, CullTransforms, CullCompletely);

// Plays the states of a controller on its object and everything below.
//     m_Animator->CrossFade("Walk", 0.2f);
//     co_await Until([=] { return m_Animator->HasEnded(); });
// While it is disabled it keeps its state. When its object is deactivated it starts anew, unless it keeps its state;
// calls on an inactive object do nothing. An unknown state is logged and changes nothing.
class Animator : public Animated {
public:
    static constexpr int AnyLayer = -1; // the first one that has the state

    // Begins the state now; queries show it at once. One that is present already goes on.
    void Play(AnimationId state, int layer = AnyLayer);
    // From this point on, in passes of the state, also when it is present already.
    void Play(AnimationId state, int layer, float normalizedTime);
    // Begins to fade in the next animators' step. Until the fade ends the old state stays the current one.
    // Without a length it is like Play.
    void CrossFade(AnimationId state, float seconds, int layer = AnyLayer, float secondsIntoIt = 0);
    // Lengths as shares of the state that is left and of the new one.
    void CrossFadeShare(AnimationId state, float share, int layer = AnyLayer, float shareIntoIt = 0);

    AnimatorState CurrentState(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;
    AnimatorState NextState(int layer = 0) const; // while in transition
    // Not in transition, and the current state has been played to its end.
    bool HasEnded(int layer = 0) const;
    // Of the current state, or none.
    Shared<AnimationClip> CurrentClip(int layer = 0) const;

    // Parameters act in the next animators' step. Unknown ones are 0 and take no value.
    int GetInteger(AnimationId parameter) const;
    void SetInteger(AnimationId parameter, int value);
    float GetFloat(AnimationId parameter) const;
    void SetFloat(AnimationId parameter, float value);
    bool GetFlag(AnimationId parameter) const;
    void SetFlag(AnimationId parameter, bool value);
    // Until a transition follows it.
    void SetTrigger(AnimationId parameter);
    void ResetTrigger(AnimationId parameter);

    float Speed() const { return m_Speed; } // 0 holds the pose
    void SetSpeed(float speed) { m_Speed = speed; }
    bool KeepsState() const { return m_KeepsState; }
    void SetKeepsState(bool keeps);
    AnimatorCulling Culling() const { return m_Culling; }
    void SetCulling(AnimatorCulling culling) { m_Culling = culling; }

    const Shared<AnimatorController>& Controller() const { return m_Controller; }
    // Starts anew.
    void SetController(Shared<AnimatorController> controller);
    // Starts anew and looks for the animated objects again.
    void Rebind();
    // Does what waits and shows the pose now; time passes by these seconds.
    void Evaluate(float seconds = 0);

private:
    friend struct AnimatorStep;

    void Step(float seconds) override;
    void StepRun(float seconds, float fadeSeconds);
    // What it plays at the moment; none without a controller.
    const std::shared_ptr<AnimatorRun>& Run() const;
    // The same for a call that changes something.
    AnimatorRun* ActiveRun() const;
    const AnimatorLayer* Layer(int layer) const;
    // The layer that has the state, and its place there.
    std::pair<AnimatorLayer*, int> Find(AnimationId state, int layer) const;
    double GetParameter(AnimationId parameter) const;
    void SetParameter(AnimationId parameter, double value);

    Shared<AnimatorController> m_Controller;
    mutable std::shared_ptr<AnimatorRun> m_Run;
    mutable uint32_t m_SeenDeactivations = 0;
    float m_Speed = 1;
    bool m_KeepsState = false;
    AnimatorCulling m_Culling = AnimatorCulling::AlwaysAnimate;

    DESCRIBED(Animator);
};

} // namespace engine
