#include "island/facilities/GiftFacilityController.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"

COMPONENT(GiftFacilityController, BASE(FacilityBaseController), FIELD(SectionId), FIELD(ActionbasePositions),
          FIELD(PickPositions));

using FacilityMoves::LookAtMewkin, FacilityMoves::Play;

static constexpr float SecondsToTurn = 0.3f, SecondsToWalk = 1.7f, SecondsToLeave = 1.3f;

GiftFacilityController::Resident GiftFacilityController::Host() const {
    return IslandManager::IsExist() ? IslandManager::Instance()->Residents->HostOf(SectionId) : nullptr;
}

static Routine Walk(Ref<MewkinBaseController> who, Vector3 to, Text motion, float seconds) {
    to.y = who->GetTransform()->Position().y;
    co_await LookAtMewkin(who, to, SecondsToTurn);
    if (who->mAnimator) who->mAnimator->SetSpeed(1);
    who->CrossFadeAnimation(motion, 0.15f, 0, 0, true);
    co_await TweenPosition(who->GetTransform(), to, seconds).SetEase(Ease::Linear);
}

Routine GiftFacilityController::UniqueActionRoutine(Tourist tourist, int32_t /*index*/, float /*actionTime*/) {
    const Resident host = Host();
    if (!host) co_return;
    tourist->ResetEmotion();
    m_Host = host;
    // The owner finishes its work also when the visitor goes meanwhile.
    const Routine work = host->StartRoutine(Serve(tourist, host, Draw()));
    co_await Until([work] { return !work.IsRunning(); });
}

Routine GiftFacilityController::Serve(Tourist tourist, Resident host, Script script) {
    const MewkinResidentController::Work work(host);
    const Vector3 home = ActionbasePositions.IsEmpty() || !ActionbasePositions[0]
                             ? host->GetTransform()->Position()
                             : ActionbasePositions[0]->GetTransform()->Position();
    const float pace = Random::Range(1.0f, 1.25f);
    co_await LookAtMewkin(tourist, home, SecondsToTurn);
    if (tourist) co_await LookAtMewkin(host, tourist->GetTransform()->Position(), SecondsToTurn);
    if (tourist) tourist->StartRoutine(Play(tourist, "conversation", pace));
    co_await Play(host, "conversationB", pace);
    if (tourist) tourist->CrossFadeAnimation("idle01", 0.2f, 0, 0, true);

    for (int32_t i = 0; i < script.Fetches.Count() && i < PickPositions.Count(); ++i) {
        const Script::Fetch& fetch = script.Fetches[i];
        co_await Walk(host, PickPositions[i]->GetTransform()->Position(), i ? script.Carry : script.Walk,
                      SecondsToWalk);
        if (!fetch.Motion.IsEmpty()) co_await Play(host, fetch.Motion);
        if (fetch.Item >= 0) host->SetRightHand(fetch.Item);
    }
    co_await Walk(host, home, script.Carry, SecondsToWalk);

    const int32_t gift = script.Fetches.IsEmpty() ? -1 : script.Fetches.Last().Item;
    if (tourist) co_await LookAtMewkin(host, tourist->GetTransform()->Position(), 0.1f);
    if (tourist) tourist->StartRoutine(Play(tourist, script.Receive));
    if (tourist) co_await Play(host, script.Send);
    host->SetRightHand(-1);
    if (!tourist) co_return;
    tourist->SetRightHand(gift);
    host->StartRoutine(Play(host, script.SendOff));
    if (EntranceObject)
        co_await Walk(tourist, EntranceObject->GetTransform()->Position(), script.WalkOff, SecondsToLeave);
    if (tourist) tourist->ChangeEmotion(Random::Value() < 0.5f ? script.Happy : script.VeryHappy, false);
}

Routine GiftFacilityController::UniqueActionAfterRoutine(Tourist /*tourist*/, int32_t /*index*/, float /*actionTime*/) {
    const Resident host = std::exchange(m_Host, nullptr);
    co_await FacilityMoves::AwaitEnd(host);
    if (host) host->PlayWaitAnimation(0.3f);
}
