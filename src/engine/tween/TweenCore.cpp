/*
 * Moves one tween along its own time line. Step adds scaled frame time, MoveTo ends the tween if
 * its target or bound owner is gone, and GoTo turns the moment into a round and a share of it,
 * which Apply eases and hands to the motion. Handlers run in the middle of GoTo and may end or
 * restart the tween, so it gives up as soon as Call returns false.
 */
#include "engine/tween/TweenCore.h"

#include "engine/files/Log.h"

#include <limits>

namespace engine::detail {

double TweenCore::Length() {
    ResolveSpeed();
    return Count < 0 ? std::numeric_limits<double>::infinity() : Delay + static_cast<double>(Seconds) * Count;
}

void TweenCore::Step(float delta) {
    if (CompletedWithout.Id()) {
        // An id without an object means that the object was destroyed: the tween then stops
        // without moving to its end.
        if (CompletedWithout.IsNull()) return Kill();
        if (!CompletedWithout->IsActiveInHierarchy()) {
            Complete();
            return Kill();
        }
    }
    const float passed = delta * TimeScale;
    // While time stands still, only tweens without a duration continue.
    if (passed != 0 || (Seconds <= 0 && Delay <= 0)) MoveTo(m_Moment + passed);
}

void TweenCore::MoveTo(double moment) {
    if (!Target.IsPresent() || (Bound && !Bound->IsPresent())) Kill();
    // A complete tween ignores moves forwards, but a move backwards reopens it, which a sequence
    // needs.
    if (m_Ended || (m_Complete && moment >= m_Moment)) return;
    try {
        GoTo(moment);
    } catch (...) {
        Kill();
        Log::Error("A tween of " + Target.Describe() + " failed: " + DescribeError(std::current_exception()));
    }
}

void TweenCore::GoTo(double moment) {
    const double before = std::exchange(m_Moment, moment);
    if (moment < Delay) {
        if (before >= Delay) Rewind();
        // Rewind has set the moment to 0, so it is stored again.
        m_Moment = moment;
        return;
    }
    if (!m_Begun) {
        Begin();
        if (!Call(Start)) return;
    }

    const double position = moment - Delay;
    // With 2 seconds and 3 rounds, position 5 gives rounds 2.5, so round 2 at share 0.5. Position
    // 6 is over: rounds is 3 but round stays 2, so the share is 1 and the last round stops at its
    // end instead of starting a fourth.
    const bool over = Seconds <= 0 || (Count >= 0 && position >= static_cast<double>(Seconds) * Count);
    const double rounds = over ? std::max(Count, 1) : position / Seconds;
    const int round = over ? std::max(Count, 1) - 1 : static_cast<int>(rounds);
    // Finishes each round that a long step has skipped, so that its end value is applied and its
    // Loop handlers run.
    while (m_Round < round) {
        Apply(m_Round, 1);
        if (!Call(Loop)) return;
        ++m_Round;
        if (Kind != Loops::YoYo && m_Motion) m_Motion->Rewind();
    }
    m_Round = round;
    Apply(round, rounds - round);
    if (!Call(Update) || m_Complete == over) return;
    if (over && !Call(Loop)) return;
    m_Complete = over;
    if (!over) return;
    // A sequence may rewind its parts.
    m_Ended = !InSequence;
    Tell(End);
}

void TweenCore::Complete() {
    // A handler may call this while the tween moves to its end.
    if (Count >= 0 && !std::isinf(m_Moment)) MoveTo(std::numeric_limits<double>::infinity());
}

void TweenCore::Restart(float delay) {
    if (m_Ended) return;
    Delay = delay;
    Rewind();
}

void TweenCore::Rewind() {
    m_Moment = 0;
    m_Round = 0;
    m_Complete = false;
    // Before Begin, the motion has read no start value that it could return to.
    if (!m_Begun || !m_Motion || m_Ended || !Target.IsPresent()) return;
    m_Motion->Rewind();
    Apply(0, 0);
}

void TweenCore::Release() {
    m_Motion.reset();
    for (HandlerList& handlers : Handlers) handlers.Clear();
}

void TweenCore::Begin() {
    m_Begun = true;
    ResolveSpeed();
    if (m_Motion) m_Motion->Begin(Relative);
}

void TweenCore::ResolveSpeed() {
    if (!BySpeed) return;
    // Cleared first, so the conversion happens once: a length of 10 at speed 4 becomes 2.5
    // seconds, and a second pass would take these for a speed.
    BySpeed = false;
    const float length = m_Motion ? m_Motion->Length(Relative) : 0;
    Seconds = Seconds > 0 ? length / Seconds : 0;
}

void TweenCore::Apply(int round, double share) {
    if (!m_Motion) return;
    // Odd rounds of a yo-yo run backwards: share 0.25 of round 1 becomes 0.75.
    const float time = static_cast<float>(Kind == Loops::YoYo && round % 2 ? 1 - share : share);
    m_Motion->Apply(EaseCurve ? EaseCurve->Evaluate(time) : Eased(EasedBy, time),
                    Kind == Loops::Incremental ? round : 0);
}

bool TweenCore::Call(Moment moment) {
    if (m_Ended) return false;
    const double before = m_Moment;
    Tell(moment);
    // A changed moment shows that a handler restarted or moved the tween, so the caller's position
    // is outdated.
    return !m_Ended && m_Moment == before;
}

} // namespace engine::detail
