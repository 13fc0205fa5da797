/*
 * Runs the host's endless practice and the training of visitors side by side. The host's loop is
 * set up in BeginWork and shares no state with the visitors, while UniqueActionRoutine leads one
 * visitor through turning to the place, swinging and striking. The outcome of a blow is drawn
 * before its animation starts, and a handler on the visitor's animation event then sets off the
 * helper's reaction and the shaking figure at the right moment. The hand and the handler are put
 * back when the training ends.
 */
#include "island/facilities/Facility0011Controller.h"

#include "engine/anim/Animator.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinAnimationEvent.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/sections/IslandSection0011Controller.h"

DESCRIBE(Facility0011Controller::Section11TouristActionData, FIELD(IsSuccess), FIELD(Weight), FIELD(ActionName));
DESCRIBE(Facility0011Controller::Section11HelperActionData, FIELD(Weight), FIELD(ActionName));
COMPONENT(Facility0011Controller, BASE(HostedFacilityController), FIELD(TransitionTime), FIELD(TouristAction0),
          FIELD(MinCountTouristAction), FIELD(MaxCountTouristAction0), FIELD(TouristActionDataList),
          FIELD(HelperActionDataList), FIELD(FirstWaitAnim), FIELD(SecondWaitAnim), FIELD(ThirdWaitAnim),
          FIELD(HelperFailureAction), FIELD(MokujinHitAnimeName), FIELD(HostMewkinTripleStrike),
          FIELD(HostMewkinTripleStrikeLoop));

using namespace FacilityMoves;

// Draws an action by its weight. Null for an empty list.
template <class Action>
static const Action* Draw(const List<Action>& actions) {
    int32_t total = 0;
    for (const Action& action : actions) total += action.Weight;
    // The upper end is left out for whole numbers, so this gives 0 to total, and with weights of 0
    // or more the subtraction below reaches 0 at the last action at the latest. With weights 30
    // and 70, a draw of 30 picks the first action, while 31 leaves 1 after it and picks the
    // second.
    int32_t left = Random::Range(0, total + 1);
    return actions.Find([&](const Action& action) { return (left -= action.Weight) <= 0; });
}

void Facility0011Controller::BeginWork(bool /*isOpening*/) {
    Employ(HOST_MEWKIN_ID, false, [this](const Host& host) { return HostMewkinMotionLoop(host); });
}

Routine Facility0011Controller::HostMewkinMotionLoop(Host host) const {
    while (host) {
        co_await Play(host, HostMewkinTripleStrike);
        const float times = Random::Range(0.0f, 3.0f);
        if (!host || !host->mAnimator) co_return;
        host->PlayAnimation(HostMewkinTripleStrikeLoop);
        // Lets a frame pass so that the animator can report the new loop. Read at once, the time
        // could still be that of the finished strike and end the wait early.
        co_await Seconds(0);
        // The time goes on counting past 1 as the clip repeats, so 2.4 means two full loops and
        // part of a third. The host is tested first because he may vanish during the wait.
        co_await Until([=] { return !host || host->mAnimator->CurrentState().NormalizedTime > times; });
    }
}

void Facility0011Controller::MokujinHitAnime(int32_t place) const {
    const auto section = GetSceneObject()->GetComponent<IslandSection0011Controller>(Search::Above);
    if (const Ref<Animator> mokujin = section ? section->GetMokujin(place) : nullptr)
        mokujin->Play(MokujinHitAnimeName, 0, 0);
}

// Takes its arguments by value, since the routine goes on after the handler that started it has
// returned.
Routine Facility0011Controller::HelperAnimation(Host helper, Text reaction, Text wait) const {
    co_await PlaySoftly(helper, reaction, TransitionTime);
    Fade(helper, wait, TransitionTime);
}

// Plays up to three rounds of some swings and a blow, until a blow fails.
Routine Facility0011Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    // The order matters: the index of a place picks both the helper and its waiting animation, so
    // place 1 gets SECOND_HELPER_MEWKIN_ID with SecondWaitAnim.
    const struct {
        int32_t Id;
        Text Wait;
    } helpers[] = {{FIRST_HELPER_MEWKIN_ID, FirstWaitAnim},
                   {SECOND_HELPER_MEWKIN_ID, SecondWaitAnim},
                   {THIRD_HELPER_MEWKIN_ID, ThirdWaitAnim}};
    struct Training {
        explicit Training(Tourist who) : Who(std::move(who)) { Who->SetRightHand(Buki); }
        // Runs both after the last round and after a failed blow. The handler refers to this
        // facility, so it must not stay on a visitor who walks on.
        ~Training() {
            if (!Who) return;
            Who->SetRightHand(-1);
            if (const auto events = Events()) events->mOnAnimationEvent = {};
        }
        Training(const Training&) = delete;
        Ref<MewkinAnimationEvent> Events() const {
            return Who->mAnimator ? Who->mAnimator->GetComponent<MewkinAnimationEvent>() : nullptr;
        }
        Tourist Who;
    };
    co_await Face(tourist, ExecutePosList[index]->ExecutePosition);
    const Borrowed motions(tourist, ExecutePosList[index]->DummyAgent);
    const Training training(tourist);
    // A place beyond the third has no entry in the array, so its visitor trains without a helper.
    const bool hasHelper = index < static_cast<int32_t>(std::size(helpers));
    const Host helper = hasHelper ? Find(helpers[index].Id) : nullptr;
    const Text wait = hasHelper ? helpers[index].Wait : Text("");

    for (int round = 0; round < 3; ++round) {
        // Both limits are included: the defaults give 0, 1 or 2 swings.
        for (int32_t left = Random::Range(MinCountTouristAction, MaxCountTouristAction0 + 1); left > 0; --left)
            co_await PlaySoftly(tourist, TouristAction0, TransitionTime);
        const Section11TouristActionData* const attempt = Draw(TouristActionDataList);
        // A draw without a blow still uses up the round.
        if (!attempt || attempt->ActionName.IsEmpty()) continue;
        const bool isSuccess = attempt->IsSuccess;
        const Section11HelperActionData* const praise = Draw(HelperActionDataList);
        const Text reaction = !isSuccess ? HelperFailureAction : praise ? praise->ActionName : Text("");
        if (const Ref<MewkinAnimationEvent> events = training.Events()) // called at the moment of the blow
            events->mOnAnimationEvent.Set(this, [=, this] {
                // Started as a routine of its own, so the visitor's training doesn't wait for the
                // helper to finish.
                if (helper && !reaction.IsEmpty()) StartRoutine(HelperAnimation(helper, reaction, wait));
                if (isSuccess) MokujinHitAnime(index);
            });
        co_await PlaySoftly(tourist, attempt->ActionName, TransitionTime);
        if (!isSuccess) co_return;
    }
}
