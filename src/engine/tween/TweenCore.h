#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/tween/Motion.h"
#include "engine/tween/Tween.h"

namespace engine::detail {

// The state of a running tween. The settings are plain members, written by its handle and by the sequence that contains
// it.
class TweenCore {
public:
    TweenCore(const Owner& target, std::unique_ptr<Motion> motion, float seconds)
        : Target(target), Seconds(seconds), m_Motion(std::move(motion)) {}

    Owner Target;
    float Seconds; // the duration of one round, or the speed
    float Delay = 0;
    float TimeScale = 1;
    int Count = 1;
    Loops Kind = Loops::Restart;
    Ease EasedBy = Ease::Unset;
    std::unique_ptr<Curve> EaseCurve;
    Clock Timed = Clock::Game;
    bool Relative = false;
    bool BySpeed = false;
    bool InSequence = false;

    TweenKey Id;
    std::unique_ptr<Owner> Bound;
    Ref<SceneObject> CompletedWithout;
    enum Moment { Start, Update, Loop, End };
    HandlerList Handlers[4];

    bool IsEnded() const { return m_Ended; }
    bool IsComplete() const { return m_Complete; }
    bool IsRunning() const { return !m_Ended && !m_Complete && Target.IsPresent(); }
    bool HasBegun() const { return m_Begun; }
    // A delayed call changes nothing, so it isn't found by its owner.
    bool IsFoundBy(const TweenKey& key) const { return Id == key || (m_Motion && TweenKey(Target) == key); }
    // The total duration with delay and all rounds; infinite for an endless tween.
    double Length();

    // Advances the time. Not for parts of a sequence.
    void Step(float delta);
    // Moves to a point in time, forwards or backwards. Infinity is the end.
    void MoveTo(double moment);
    void Complete();
    void Kill() { m_Ended = true; }
    void Restart(float delay);
    // Returns to the start value, for another round.
    void Rewind();
    // Destroys the motion and the callbacks. Must not be called while one of them runs.
    void Release();

private:
    void GoTo(double moment);
    void Begin();
    // Converts a speed into a duration.
    void ResolveSpeed();
    void Apply(int round, double share);
    void Tell(Moment moment) const {
        Handlers[moment].Call([](Handler& handler) { handler.Code.Call<>(); });
    }
    // Calls the handlers of this moment. Returns false if one of them ended or restarted the tween.
    bool Call(Moment moment);

    std::unique_ptr<Motion> m_Motion; // null for a delayed call
    double m_Moment = 0;
    int m_Round = 0;
    bool m_Begun = false;
    bool m_Ended = false;
    bool m_Complete = false;
};

} // namespace engine::detail
