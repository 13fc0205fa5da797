#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/tween/Motion.h"
#include "engine/tween/Tween.h"

namespace engine::detail {

// One tween at work. The settings are plain fields, which its handle and the sequence around it write.
class TweenCore {
public:
    TweenCore(const Owner& target, std::unique_ptr<Motion> motion, float seconds)
        : Target(target), Seconds(seconds), m_Motion(std::move(motion)) {}

    Owner Target;
    float Seconds; // of one round, or the speed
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
    // A delayed call changes nothing, so it is not found by its owner.
    bool IsFoundBy(const TweenKey& key) const { return Id == key || (m_Motion && TweenKey(Target) == key); }
    // Delay and all rounds; infinite when it never ends.
    double Length();

    // Lets time pass; for those that no sequence drives.
    void Step(float delta);
    // Goes to a moment of its length, forward or back. Infinity is its end.
    void MoveTo(double moment);
    void Complete();
    void Kill() { m_Ended = true; }
    void Restart(float delay);
    // Back to the start value, for another round.
    void Rewind();
    // Frees what it holds; only when nothing of it runs any more.
    void Release();

private:
    void GoTo(double moment);
    void Begin();
    // Turns a speed into seconds.
    void ResolveSpeed();
    void Apply(int round, double share);
    void Tell(Moment moment) const {
        Handlers[moment].Call([](Handler& handler) { handler.Code.Call<>(); });
    }
    // False when a handler ended or restarted this tween.
    bool Call(Moment moment);

    std::unique_ptr<Motion> m_Motion; // none for a delayed call
    double m_Moment = 0;
    int m_Round = 0;
    bool m_Begun = false;
    bool m_Ended = false;
    bool m_Complete = false;
};

} // namespace engine::detail
