/*
 * Lets a resident fetch a gift and hand it to a visitor. Two routines run side by side:
 * UniqueActionRoutine follows the visitor, while Serve is started on the host and goes through the
 * drawn script. They share one Step. The visitor waits until it is no longer Begun, and walks off
 * happy only if it reads Given. The host meanwhile plays its send-off and turns back to where it
 * looked before.
 */
#include "island/facilities/GiftFacilityController.h"

#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"

COMPONENT(GiftFacilityController, BASE(FacilityBaseController), FIELD(SectionId), FIELD(ActionbasePositions),
          FIELD(PickPositions));

using namespace FacilityMoves;

static constexpr float SecondsToTurn = 0.3f, SecondsToPick = 2;

GiftFacilityController::Host GiftFacilityController::FindHost(int32_t /*index*/) const {
    // Without an island there is no host, and UniqueActionRoutine then ends without a gift.
    return IslandManager::IsExist() ? IslandManager::Instance()->Residents->HostOf(SectionId) : nullptr;
}

Vector3 GiftFacilityController::Counter(int32_t index) const {
    // An index past the end of the list, or an empty entry in it, falls back to the position of
    // the facility itself.
    const bool isKnown = index < ActionbasePositions.Count() && ActionbasePositions[index];
    return (isKnown ? ActionbasePositions[index]->GetTransform() : GetTransform())->Position();
}

Routine GiftFacilityController::AwaitHost(Host host) {
    const double end = Time::Seconds() + LongestStay;
    co_await Until([=] { return !host || !host->IsBusy() || Time::Seconds() > end; });
}

Routine GiftFacilityController::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const Host host = FindHost(index);
    co_await AwaitHost(host);
    // The wait also ends when the host is gone or the time is up, so both are checked again here.
    if (!host || host->IsBusy()) co_return;
    tourist->ResetEmotion();
    // Both routines hold the step by shared pointer, since either may end before the other.
    const auto step = std::make_shared<Step>(Step::Begun);
    const Script script = Draw();
    const Routine work = host->StartRoutine(Serve(tourist, host, script, Counter(index), step));
    // The check of the routine keeps the visitor from waiting forever if the host's work stops
    // before it has set a step.
    co_await Until([=] { return *step != Step::Begun || !work.IsRunning(); });
    if (*step != Step::Given) co_return;
    const auto emotion = Random::Value() < 0.5f ? script.Happy : script.VeryHappy;
    // With None, Leave() shows no emotion, and the line after the walk does it instead.
    co_await Leave(tourist, script.WalkOff, script.SecondsToLeave,
                   script.IsHappyAtOnce ? emotion : FacilityTargetPos::EnumEmotion::None);
    if (!script.IsHappyAtOnce) tourist->ChangeEmotion(emotion, false);
}

Routine GiftFacilityController::Leave(Tourist tourist, Text walk, float seconds,
                                      FacilityTargetPos::EnumEmotion emotion) const {
    if (emotion != FacilityTargetPos::EnumEmotion::None) tourist->ChangeEmotion(emotion, false);
    if (EntranceObject) co_await GoTo(tourist, EntranceObject->GetTransform()->Position(), walk, 0.4f, seconds);
}

Routine GiftFacilityController::Talk(Tourist tourist, Host host, Vector3 counter) const {
    co_await LookAtMewkin(tourist, counter, SecondsToTurn);
    // The visitor may disappear during each wait, so it is checked anew before its position is
    // read.
    if (tourist) co_await LookAtMewkin(host, tourist->GetTransform()->Position(), SecondsToTurn);
    co_await PlayTogether(tourist, "conversation", host, "conversationB", Random::Range(1.0f, 1.25f));
    if (tourist) tourist->CrossFadeAnimation("idle01", 0.2f, 0, 0, true);
}

Routine GiftFacilityController::Serve(Tourist tourist, Host host, Script script, Vector3 counter,
                                      std::shared_ptr<Step> step) const {
    const MewkinResidentController::Work work(host);
    // Read before Talk() turns the host, so that the last step can restore it.
    const Quaternion rest = host->GetTransform()->Rotation();
    co_await Talk(tourist, host, counter);
    int32_t gift = -1;
    for (const Script::Fetch& fetch : script.Fetches) {
        if (fetch.At >= PickPositions.Count()) continue;
        const Vector3 place = PickPositions[fetch.At]->GetTransform()->Position();
        // The host carries something once an item was fetched. With the items 5 and -1 in two
        // fetches, it goes to the first with "walk" and to the second with Carry.
        const Text walk = gift < 0 ? Text("walk") : script.Carry;
        if (fetch.SecondsToWalk > 0) co_await GoTo(host, place, walk, SecondsToTurn, fetch.SecondsToWalk);
        else co_await LookAtMewkin(host, place, SecondsToTurn);
        if (!fetch.Motion.IsEmpty()) {
            host->PlayAnimation(fetch.Motion);
            co_await Seconds(SecondsToPick);
        }
        // A fetch without an item leaves the former one in the hand. The last item fetched is the
        // one given.
        if (fetch.Item >= 0) host->SetRightHand(gift = fetch.Item);
    }
    co_await GoTo(host, counter, script.Carry, SecondsToTurn, script.SecondsBack);
    if (tourist) co_await LookAtMewkin(host, tourist->GetTransform()->Position(), 0.1f);
    co_await PlayTogether(tourist, script.Receive, host, script.Send);
    // The host's hand is emptied before the visitor gets the gift, so that it isn't seen twice.
    host->SetRightHand(-1);
    if (tourist) {
        tourist->SetRightHand(gift);
        *step = Step::Given;
        // The step is already Given here, so the visitor can leave while this plays.
        co_await Play(host, script.SendOff);
    }
    *step = Step::Over;
    host->CrossFadeAnimation(script.Idle, 0.3f, 0, 0, true);
    co_await RotateMewkin(host, rest, SecondsToTurn);
}
