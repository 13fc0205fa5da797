/*
 * Seats visitors to eat for a while, keeps the host busy with a list of actions, and clears the
 * section's figures once a story has been played. SetOpen starts that clearing as a routine, so
 * the opening itself doesn't wait for the story.
 */
#include "island/facilities/Facility0015Controller.h"

#include "core/hooks/IslandHooks.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/sections/IslandSection0015Controller.h"

COMPONENT(Facility0015Controller, BASE(HostedFacilityController), FIELD(HostActionList), FIELD(MewkinSushiEating));

void Facility0015Controller::SetOpen() {
    OpenWith(0);
    HostedFacilityController::SetOpen();
    StartRoutine(LetFiguresGo());
}

// Removes the figures after the next story, in case the player skips the line that does it.
Routine Facility0015Controller::LetFiguresGo() const {
    // Both waits are needed: without this one, the second would be over at once if no story had
    // started yet.
    co_await Until([] { return IslandHooks::IsStoryPlaying(); });
    co_await Until([] { return !IslandHooks::IsStoryPlaying(); });
    if (const auto section = GetSceneObject()->GetComponent<IslandSection0015Controller>(Search::Above))
        section->Clear();
}

void Facility0015Controller::BeginWork(bool isOpening) {
    Employ(HOST_MEWKIN_ID, isOpening,
           [this](const Host& host) { return HostAction::PlayInTurns(host, HostActionList); });
}

Routine Facility0015Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const FacilityMoves::Borrowed motions(tourist, ExecutePosList[index]->DummyAgent);
    // Just starts the eating, which runs on during the wait below of 10 to 15 whole seconds.
    FacilityMoves::Fade(tourist, MewkinSushiEating, 0.2f);
    co_await Seconds(static_cast<float>(Random::Range(10, 16)));
}
