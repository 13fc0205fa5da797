#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "island/IslandManager.h"

// Brings the loaded island into the state of the save. The home waits for the end:
//     island->Build->Begin();
//     co_await Until([&] { return island->IsEndInit; });
class IslandBuild : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    // selectId is the number of one of the player's islands; -1 for the one that was chosen last.
    void Begin(int32_t selectId = -1) { mIsland.StartRoutine(InitIslandNew(selectId)); }
    Routine InitIslandNew(int32_t selectId = -1);

private:
    Task<> FillView() const;
};
