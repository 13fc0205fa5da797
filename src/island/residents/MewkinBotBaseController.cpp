/*
 * Leads a cat from place to place. Setup() takes the cat and its agent, Begin() starts GoAround(),
 * and that loop runs one ActionRoutine() for each place and then follows the place drawn from it.
 * m_Next holds the place after the current visit, which lets a round resume once the component is
 * enabled again. Derived classes replace single steps of a visit and leave the loop as it is.
 */
#include "island/residents/MewkinBotBaseController.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinBaseController.h"
#include "island/facilities/FacilityMoves.h"

COMPONENT(MewkinBotBaseController, FIELD(MovePosList));

void MewkinBotBaseController::OnEnable() {
    // Without a cat there is no round to resume yet; Setup() starts it later.
    if (BotMewkin) Begin();
}

void MewkinBotBaseController::OnDisable() {
    if (BotMewkin) BotMewkin->ResetEmotion();
}

void MewkinBotBaseController::OnUpdate() {
    if (BotMewkin && !BotMewkin->IsCheckInCamera) BotMewkin->ShowEmotion();
}

void MewkinBotBaseController::Setup(const Ref<MewkinBaseController>& mewkin, const Ref<NavigationAgent>& agent) {
    // Stops the former round and forgets m_Next, so that a new cat begins at the first place and
    // not where the last one was heading.
    Clear();
    BotMewkin = mewkin;
    BotMewkinAgent = agent;
    Begin();
}

void MewkinBotBaseController::Begin() {
    // m_Next outlives a disable, so the first place is taken only if nothing is pending. If the
    // bot is disabled on its way to A after B was drawn, it goes on with B. If A drew null, the
    // round begins anew.
    if (!m_Next && !MovePosList.IsEmpty()) m_Next = MovePosList[0];
    if (m_Next) m_Round = StartRoutine(GoAround(m_Next));
}

void MewkinBotBaseController::Clear() {
    StopRoutines();
    m_Round = {};
    m_Next = nullptr;
    BotMewkin = nullptr;
    BotMewkinAgent = nullptr;
}

// Visits one place after the other. Each visit begins in a new frame, so that visits that end at once don't hang the
// game.
Routine MewkinBotBaseController::GoAround(Target point) {
    while (point && BotMewkin) {
        // Drawn before the visit, so that the next place is known even if the visit is cut short.
        // Null still lets this visit finish, then ends the loop.
        m_Next = point->DrawNext();
        co_await Seconds(0);
        co_await ActionRoutine(point);
        if (BotMewkin) BotMewkin->ResetEmotion();
        point = m_Next;
    }
}

Routine MewkinBotBaseController::ActionRoutine(Target point) {
    constexpr float Speed = 2;
    co_await MoveTargetRoutine(point, Speed);
    // A unique action happens on each visit: DrawAction() isn't asked, so ActionRate has no effect
    // there.
    if (point->IsUniqueAction) co_await UniqueAction(point);
    else if (point->DrawAction()) co_await DoActions(point);
}

Routine MewkinBotBaseController::UniqueAction(Target) { co_return; }

Routine MewkinBotBaseController::MoveTargetRoutine(Target point, float speed) {
    if (BotMewkinAgent) BotMewkinAgent->SetBrakesByItself(point->IsAutoBraking);
    co_await FacilityMoves::WalkOver(BotMewkin, point->GetTransform()->Position(), speed);
}

Routine MewkinBotBaseController::DoActions(Target point) {
    constexpr float SecondsToTurn = 0.25f;
    co_await FacilityMoves::RotateMewkin(BotMewkin, point->GetTransform()->Rotation(), SecondsToTurn);
    if (!point->InAnimation.IsEmpty()) co_await FacilityMoves::Play(BotMewkin, point->InAnimation);
    co_await WaitAt(point);
    if (!point->OutAnimation.IsEmpty()) co_await FacilityMoves::Play(BotMewkin, point->OutAnimation);
}

Routine MewkinBotBaseController::WaitAt(Target point) {
    using Wait = MewkinBotTargetPos::WaitAnimationType;
    if (point->WaitAnimationSetting == Wait::WaitAnimationSet) co_await PlayAnimationSets(point->WaitAnimationSet);
    if (point->WaitAnimationSetting == Wait::WaitAnimationSetAll) co_await PlayAnimationSetAll(point->WaitAnimationSet);
    // Only TargetWaitAnimation goes on to the timed wait. With an empty WaitAnimation there is no
    // wait at all, whatever WaitSecond says.
    if (point->WaitAnimationSetting != Wait::TargetWaitAnimation || point->WaitAnimation.IsEmpty() || !BotMewkin)
        co_return;
    BotMewkin->CrossFadeAnimation(point->WaitAnimation, 0.2f, 0, 0, true);
    // The cross fade above isn't awaited, so this alone sets how long the cat stays: 30 seconds
    // with the default {30, 30}.
    co_await Seconds(Random::Range(point->WaitSecond.x, point->WaitSecond.y));
}

Routine MewkinBotBaseController::PlayAnimationSets(MewkinBotTargetPos::AnimationSets sets) {
    co_await FacilityMoves::playAnimationSets(BotMewkin, sets, true);
}

Routine MewkinBotBaseController::PlayAnimationSetAll(MewkinBotTargetPos::AnimationSets sets) {
    // A list of one set leaves nothing to choose, so the sets are played one by one in their
    // order.
    for (const FacilityTargetPos::AnimationSet& set : sets)
        co_await FacilityMoves::playAnimationSets(BotMewkin, {set}, true);
}

void MewkinBotBaseController::LeaveGround() const {
    // While the agent is on, it would steer the cat as well, against the tweens that move it.
    if (BotMewkinAgent) BotMewkinAgent->SetEnabled(false);
}

void MewkinBotBaseController::ReturnToGround() const {
    if (!BotMewkinAgent) return;
    BotMewkinAgent->SetEnabled(true);
    // The cat may have been moved far while the agent was off. The agent has to go on from there,
    // not from where it was switched off.
    if (BotMewkin) BotMewkinAgent->SetNextPosition(BotMewkin->GetTransform()->Position());
}
