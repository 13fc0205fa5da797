#pragma once

#include "engine/anim/Animated.h"
#include "engine/anim/AnimatorState.h"
#include "engine/values/Shared.h"

namespace engine {

class AnimationClip;
class AnimatorController;
class AnimatorLayer;
struct AnimatorRun;

// What is skipped while the object isn't visible. Only the value is stored; clocks and events always run.
ENUM(AnimatorCulling, uint8_t, AlwaysAnimate, CullTransforms, CullCompletely);

// Plays the states of a controller on its object and everything below it.
//     m_Animator->CrossFade("Walk", 0.2f);
//     co_await Until([=] { return m_Animator->HasEnded(); });
// While the animator is disabled, it keeps its state. When its object is deactivated, it is reset, unless it is set to
// keep its state; calls on an inactive object do nothing. Unknown states are logged and ignored.
class Animator : public Animated {
public:
    static constexpr int AnyLayer = -1; // the first layer that has the state

    // Switches to the state at once. If it is current already, it continues.
    void Play(AnimationId state, int layer = AnyLayer);
    // Starts the state at this point, in multiples of its length, even if it is current already.
    void Play(AnimationId state, int layer, float normalizedTime);
    // Starts fading to the state in the next animation step. The old state stays current until the fade ends. A fade
    // without a duration switches at once, and restarts a state that is current already.
    void CrossFade(AnimationId state, float seconds, int layer = AnyLayer, float secondsIntoIt = 0);
    // Like CrossFade, but the times are fractions of the old and the new state's length.
    void CrossFadeShare(AnimationId state, float share, int layer = AnyLayer, float shareIntoIt = 0);

    AnimatorState CurrentState(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;
    AnimatorState NextState(int layer = 0) const; // only during a transition
    // True if no transition is running, and the current state has been played to its end. That may never happen while
    // the object is inactive.
    bool HasEnded(int layer = 0) const;
    // Returns the clip of the current state, or null.
    Shared<AnimationClip> CurrentClip(int layer = 0) const;

    // Parameters take effect in the next animation step. Unknown ones are 0 and can't be set.
    int GetInteger(AnimationId parameter) const;
    void SetInteger(AnimationId parameter, int value);
    float GetFloat(AnimationId parameter) const;
    void SetFloat(AnimationId parameter, float value);
    bool GetFlag(AnimationId parameter) const;
    void SetFlag(AnimationId parameter, bool value);
    // Sets the trigger until a transition consumes it.
    void SetTrigger(AnimationId parameter);
    void ResetTrigger(AnimationId parameter);

    float Speed() const { return m_Speed; } // 0 freezes the animation
    void SetSpeed(float speed) { m_Speed = speed; }
    bool KeepsState() const { return m_KeepsState; }
    void SetKeepsState(bool keeps);
    AnimatorCulling Culling() const { return m_Culling; }
    void SetCulling(AnimatorCulling culling) { m_Culling = culling; }

    const Shared<AnimatorController>& Controller() const { return m_Controller; }
    // Replaces the controller and resets the animator.
    void SetController(Shared<AnimatorController> controller);
    // Resets the animator, and searches for the animated objects again.
    void Rebind();
    // Processes everything that is pending and updates the pose at once, advancing by this time.
    void Evaluate(float seconds = 0);

private:
    friend struct AnimatorStep;

    void Step(float seconds) override;
    void StepRun(float seconds, float fadeSeconds);
    // The current state of playback; null without a controller.
    const std::shared_ptr<AnimatorRun>& Run() const;
    // Like Run(), but null if the animator ignores changes.
    AnimatorRun* ActiveRun() const;
    const AnimatorLayer* Layer(int layer) const;
    // Returns the layer that has the state, and the state's index there.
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
