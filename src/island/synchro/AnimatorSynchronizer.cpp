/*
 * Keeps the animators of a group at the same point in time and lets triggers move them to a new
 * state together. CheckTrigger asks the triggers and passes on to CallTriggerAction, which reaches
 * each receiver's TriggerAction. SynchroControl is meant to run every frame and corrects animators
 * that have drifted. Both pause until the time set by SetCheckTriggerIgnoreTime. Methods that use
 * the animators call DropGone first.
 */
#include "island/synchro/AnimatorSynchronizer.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/SceneObject.h"
#include "island/synchro/SynchronizeTriggers.h"

#include <cmath>

static constexpr float Fade = 0.2f;

void AnimatorSyncReceiver::ChangeAnimator(const Ref<Animator>& to, bool useBackup) {
    if (to == animator) return;
    // Without useBackup, a backup from an earlier change stays in place.
    if (useBackup) backupAnimator = animator;
    animator = to;
}

void AnimatorSyncReceiver::SetBackupAnimator() {
    // The backup is used up by this, so a second call changes nothing.
    if (backupAnimator) animator = std::exchange(backupAnimator, nullptr);
}

bool AnimatorSyncReceiver::IsPlaying() const { return animator && animator->IsOn(); }

void AnimatorSyncReceiver::TriggerAction() {
    OnTriggerReceive(this);
    // The event above is raised in any case. An animator that is in the state already isn't
    // started over.
    if (triggerStateName.IsEmpty() || !animator || animator->CurrentState().Is(triggerStateName)) return;
    // An animator that isn't on can't fade, so it starts the state directly, and only if its
    // object is active.
    if (animator->IsOn()) animator->CrossFade(triggerStateName, Fade, 0);
    else if (animator->GetSceneObject()->IsActiveInHierarchy()) animator->Play(triggerStateName, 0, 0);
}

// A receiver whose animator is destroyed falls back to its backup, and is removed only if that is
// gone too. Afterwards all receivers have an animator, which is why the callers use it without a
// check.
void AnimatorSynchronizer::DropGone() {
    receivers.RemoveIf([](const Receiver& one) {
        if (!one->animator) one->SetBackupAnimator();
        return !one->animator;
    });
}

AnimatorSynchronizer::Receiver AnimatorSynchronizer::SetSyncReceiver(const Ref<Animator>& animator, bool forceSynchro,
                                                                     const Text& stateName, eSynchroType type) {
    const auto made = New<AnimatorSyncReceiver>();
    made->animator = animator;
    made->triggerStateName = stateName;
    made->ForceSync = forceSynchro;
    made->synchroType = type;
    return receivers.Add(made);
}

AnimatorSynchronizer::Receiver AnimatorSynchronizer::GetSyncReceiver(const Ref<Animator>& animator) {
    DropGone();
    const Receiver* found = receivers.Find([&](const Receiver& one) { return one->animator == animator; });
    return found ? *found : nullptr;
}

void AnimatorSynchronizer::Remove(const Ref<Animator>& animator) {
    DropGone();
    receivers.RemoveIf([&](const Receiver& one) { return one->animator == animator; });
}

void AnimatorSynchronizer::RemoveReceiver(const Receiver& receiver) {
    DropGone();
    receivers.Remove(receiver);
}

// Stores a point in time, not a duration, so a later call replaces the pause and may also shorten
// it.
void AnimatorSynchronizer::SetCheckTriggerIgnoreTime(float seconds) { ignoreSynchroTime = Time::Seconds() + seconds; }

bool AnimatorSynchronizer::IsIgnoring() { return Time::Seconds() < ignoreSynchroTime; }

bool AnimatorSynchronizer::CheckTrigger(bool callSyncReceiver) {
    // Without triggers this is false, or the loop below would find nothing against it and the
    // group would fire on every check.
    if (triggers.IsEmpty() || IsIgnoring()) return false;
    // All triggers have to agree. The one added last is asked first, and the others aren't asked
    // after a refusal.
    for (int32_t i = triggers.Count() - 1; i >= 0; --i)
        if (!triggers[i]->Check()) return false;
    if (callSyncReceiver) CallTriggerAction();
    return true;
}

void AnimatorSynchronizer::CallTriggerAction() {
    OnCallTriggerAction(this);
    DropGone();
    // Goes through a snapshot, since an action may add or remove receivers.
    for (const Receiver& one : receivers.Snapshot()) one->TriggerAction();
}

void AnimatorSynchronizer::SetStateAllReceivers(const Text& stateName) {
    DropGone();
    for (const Receiver& one : receivers) {
        if (one->animator->IsEnabled()) one->animator->CrossFade(stateName, Fade, 0);
        else one->animator->Play(stateName, 0, 0);
    }
}

void AnimatorSynchronizer::SetStateAllReceivers(const Text& stateName, float seconds) {
    DropGone();
    if (receivers.IsEmpty()) return;
    // All receivers enter the new state at the point that the first one has reached, so that they
    // stay in step through the fade.
    const float into = receivers[0]->animator->CurrentState().NormalizedTime;
    for (const Receiver& one : receivers) {
        // Receivers that are in a transition already are left to finish it.
        if (!one->animator->IsEnabled()) one->animator->Play(stateName, 0, 0);
        else if (!one->animator->IsInTransition()) {
            one->animator->CrossFade(stateName, seconds, 0, into);
            one->animator->Evaluate();
        }
    }
}

// The last animator that joined leads. Others are only set if their time differs, since setting it takes time.
void AnimatorSynchronizer::SynchroControl() {
    constexpr float Near = 0.002f;
    if (IsIgnoring()) return;
    DropGone();
    const AnimatorSyncReceiver* leader = nullptr;
    for (int32_t i = receivers.Count() - 1; i >= 0; --i) {
        const AnimatorSyncReceiver& one = *receivers[i];
        // A receiver without ForceSync neither leads nor follows.
        if (!one.IsPlaying() || !one.ForceSync) continue;
        if (!leader) {
            leader = &one;
            continue;
        }
        const float time = leader->animator->CurrentState().NormalizedTime;
        const AnimatorState own = one.animator->CurrentState();
        // Only the time is taken over, while each animator keeps its own state. With the leader at
        // 0.5, one at 0.501 is left alone, and one at 0.51 is set to 0.5.
        if (own.ShortId != 0 && std::abs(own.NormalizedTime - time) > Near && !one.animator->IsInTransition())
            one.animator->Play(own.ShortId, 0, time);
    }
}

// Compares seconds instead of normalized times, since the states of parent and children may differ
// in length. Children follow the parent into their trigger state, while the parent itself is never
// changed here.
void AnimatorSynchronizerParentChildren::SynchroControl() {
    constexpr float Near = 0.01f;
    if (IsIgnoring()) return;
    DropGone();
    float seconds = -1;
    for (int32_t i = receivers.Count() - 1; i >= 0; --i) {
        const AnimatorSyncReceiver& one = *receivers[i];
        const AnimatorState now = one.animator->CurrentState();
        // Each match overwrites the one before and the loop runs backwards, so of several parents
        // in their trigger state, the one that joined first counts.
        if (one.synchroType == eSynchroType::Parent && one.IsPlaying() && now.Is(one.triggerStateName))
            seconds = now.NormalizedTime * now.Length;
    }
    // It is still -1 if no parent plays its trigger state; the children then go on by themselves.
    if (seconds <= 0) return;
    for (int32_t i = receivers.Count() - 1; i >= 0; --i) {
        const AnimatorSyncReceiver& one = *receivers[i];
        if (one.synchroType != eSynchroType::Children || !one.IsPlaying() || one.animator->IsInTransition()) continue;
        const AnimatorState now = one.animator->CurrentState();
        // Avoids a division by zero just below.
        if (now.Length <= 0) continue;
        // A parent halfway through 4 seconds gives 2 seconds, which is 0.25 for a child whose
        // state takes 8.
        const float time = seconds / now.Length;
        // A child in another state is moved even if its time fits.
        if (std::abs(time - now.NormalizedTime) > Near || !now.Is(one.triggerStateName))
            one.animator->Play(one.triggerStateName, 0, time);
    }
}
