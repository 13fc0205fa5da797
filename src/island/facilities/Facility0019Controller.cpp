/*
 * Lets a host greet the visitor at place 0 and talk with it, while the others walk to a point and
 * cheer; then they all look at the fire. Visitor and host run in separate routines that meet only
 * in mStepCounter. The visitor sets Greets and Ends, and the host polls for them and answers with
 * Answers and None.
 */
#include "island/facilities/Facility0019Controller.h"

#include "core/hooks/IslandHooks.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"

COMPONENT(Facility0019Controller, BASE(HostedFacilityController), FIELD(mSPointMoveListA1), FIELD(mSPointMoveListB1),
          FIELD(mSPointMoveListB2), FIELD(mPointFire));

using namespace FacilityMoves;

void Facility0019Controller::SetOpen() {
    HostedFacilityController::SetOpen();
    StartRoutine(OpenDummySpecial());
}

// Hides the figures during the next story, which needs their place.
Routine Facility0019Controller::OpenDummySpecial() const {
    // A story that already plays when the facility opens counts as the next one. The routine ends
    // after one story.
    co_await Until([] { return IslandHooks::IsStoryPlaying(); });
    Show(MewkinDummyObject, false);
    co_await Until([] { return !IslandHooks::IsStoryPlaying(); });
    Show(MewkinDummyObject, true);
}

void Facility0019Controller::BeginWork(bool /*isOpening*/) {
    mStepCounter = Step::None;
    Employ(HOST_MEWKIN_ID, false, [this](const Host& host) { return StartHostAction(host); });
}

Routine Facility0019Controller::StartHostAction(Host host) {
    constexpr float Moment = 0.2f;
    while (host) {
        if (mStepCounter == Step::Greets) {
            co_await PlaySoftly(host, "minato_PoliteBow", Moment);
            // The visitor may leave during the bow, which sets Ends. The check keeps that step, so
            // the next pass still ends the talk.
            if (mStepCounter == Step::Greets) mStepCounter = Step::Answers;
            Fade(host, "conversation", Moment);
        } else if (mStepCounter == Step::Ends) {
            co_await PlaySoftly(host, "island_normal_waitB", Moment);
            Fade(host, "idle_innocence", Moment);
            // Here too, a new visitor's Greets that came during the motion is kept.
            if (mStepCounter == Step::Ends) mStepCounter = Step::None;
        }
        co_await Seconds(Moment);
    }
}

Routine Facility0019Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const auto either = [](const char* one, const char* other) { return Random::Range(0, 100) < 51 ? one : other; };
    struct Talk { // the talk also ends when the visitor goes
        explicit Talk(Facility0019Controller* with) : With(with) { With->mStepCounter = Step::Greets; }
        ~Talk() {
            if (With) With->mStepCounter = Step::Ends;
        }
        // The destructor of a copy would end the talk too early.
        Talk(const Talk&) = delete;
        Ref<Facility0019Controller> With;
    };
    // Without a host, the visitor at place 0 cheers like the others.
    const Host host = index == 0 ? Find(HOST_MEWKIN_ID) : nullptr;
    const bool isGreeted = static_cast<bool>(host);
    if (isGreeted) {
        co_await LookAtMewkin(tourist, host->GetTransform()->Position(), 0.4f);
        // Begins once the visitor faces the host, and ends with this block, before the walk to the
        // fire.
        const Talk talk(this);
        Fade(tourist, "conversation", 0);
        co_await Seconds(10);
    } else {
        co_await WalkAlong(tourist, Way(mSPointMoveListB1));
        Fade(tourist, either("idle_expect", "fan_clap"), 0);
        co_await Seconds(10);
    }
    co_await WalkAlong(tourist, Way(isGreeted ? mSPointMoveListA1 : mSPointMoveListB2));
    if (mPointFire) co_await LookAtMewkin(tourist, mPointFire->Position(), 0.4f);
    Fade(tourist, either("idle_innocence", "island_tourist_lookat"), 0);
    co_await Seconds(8);
}
