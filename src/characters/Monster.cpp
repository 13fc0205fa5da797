/*
 * Plays one act at a time and queues requests that come during it. Begin() starts the animation,
 * OnUpdate() notices its end, and End() calls the handlers and goes on with the next request or
 * the fitting idle act.
 */
#include "characters/Monster.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "ui/effects/AnimationEvents.h"

COMPONENT(Monster, FIELD(m_Animator), FIELD_AS(m_Head, "Head"));

namespace {

using Act = Monster::Act;

// True for acts that last until the next request.
bool IsIdle(Act act) {
    return act == Act::Idle || act == Act::DownIdle || act == Act::RepelIdle || act == Act::FadeIdle;
}

Act Following(Act act) {
    switch (act) {
        case Act::Down:
        case Act::DownIdle: return Act::DownIdle;
        case Act::Repel:
        case Act::RepelIdle: return Act::RepelIdle;
        case Act::Fade:
        case Act::FadeIdle: return Act::FadeIdle;
        default: return Act::Idle;
    }
}

} // namespace

Monster::Motion Monster::MotionOf(Act act) {
    return {.State = EnumName(act), .Blend = act == Act::GetUp ? 0.75f : 0.2f};
}

Vector3 Monster::GetHeadPosition() const { return (m_Head ? m_Head : GetTransform())->Position(); }

void Monster::Play(Act act, const Callback<>& finished, const Callback<>& blow) {
    const Request request{act, finished, blow};
    if (m_IsActing) m_Waiting.Add(request);
    else Begin(request);
}

void Monster::Begin(const Request& request) {
    m_Present = request;
    m_Seconds = 0;
    m_IsActing = !IsIdle(request.Of);
    OnBegin(request.Of);
    const Motion motion = MotionOf(request.Of);
    // An act that can't be shown ends at once, so its handlers are still called.
    if (!m_Animator || !m_Animator->IsOn() || motion.State.IsEmpty()) return m_IsActing ? End() : void();
    if (const Ref<AnimationEvents> events = m_Animator->GetComponent<AnimationEvents>())
        events->mOnAnimationEvent1.Set(this, &Monster::Strike);
    m_Speed = motion.Speed;
    m_Animator->SetSpeed(m_Speed * m_Pace);
    m_Animator->CrossFade(motion.State, motion.Blend);
}

void Monster::Strike() {
    OnBlow();
    // Emptied first, so that the later call from End() doesn't repeat the blow.
    std::exchange(m_Present.Blow, {})();
}

void Monster::End() {
    // Makes up for a clip without an event, and keeps the blow before the end.
    Strike();
    m_IsActing = false;
    const Act act = m_Present.Of;
    // Taken out now, because Begin() overwrites m_Present. It is called last, when the next act
    // has begun and the state is consistent for a new Play().
    const Callback<> finished = std::exchange(m_Present.Finished, {});
    while (m_Waiting.Count() > 1 && IsIdle(m_Waiting[0].Of)) m_Waiting.RemoveAt(0); // an idle act would never end
    if (m_Waiting.IsEmpty()) Begin({Following(act), {}, {}});
    else {
        const Request next = m_Waiting[0];
        m_Waiting.RemoveAt(0);
        Begin(next);
    }
    finished();
}

void Monster::OnUpdate() {
    constexpr float Longest = 12; // seconds, in case an animation doesn't begin or never ends
    // Follows the pace: at 2, the limit of 12 is reached after 6 seconds, and at 0 it never is.
    m_Seconds += Time::Delta() * m_Pace;
    if (!m_Animator || m_Pace <= 0) return;
    // An end reported right after the change of state doesn't count.
    const bool hasEnded = m_Seconds > 0.1f && m_Animator->HasEnded();
    // An idle act that has ended begins anew, which asks MotionOf() again.
    if (m_IsActing && (hasEnded || m_Seconds > Longest)) End();
    else if (!m_IsActing && hasEnded) Begin({m_Present.Of, {}, {}});
}

// Ends all acts, so that no caller waits for a hidden monster.
void Monster::OnDisable() {
    while (m_IsActing) End();
}

void Monster::SetPace(float pace) {
    m_Pace = pace;
    if (m_Animator) m_Animator->SetSpeed(m_Speed * m_Pace);
}
