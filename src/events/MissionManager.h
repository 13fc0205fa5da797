#pragma once

#include "core/SceneSingleton.h"
#include "core/define/Mission.h"

// Counts what the player does for the missions that are running.
//     MissionManager::Instance()->Count(KIND::TAPEVENT_CLEAR);
class MissionManager : public SceneSingleton<MissionManager> {
public:
    using KIND = Define::Mission::KIND;

    // The player has done something that missions of this kind count. Some ask for something besides: so many moves
    // left or points, pieces of one kind, or a group of missions.
    void Count(KIND kind, int32_t num = 1, int32_t of = 0);
    void UsePreBooster(int32_t num);    // chosen before a stage
    void UsePuzzleBooster(int32_t num); // used within it

    bool IsReady() const; // no table of missions is on its way; stages and the home wait for it
    // Chooses anew what counts from now on: as a stage begins, and back home. False while no mission can run.
    bool UpdateActiveMission();
    void UpdateMission_Login(); // the player is here today, which some daily missions ask for

private:
    DESCRIBED(MissionManager);
};
