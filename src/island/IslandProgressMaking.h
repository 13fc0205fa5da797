#pragma once

#include "engine/async/Task.h"
#include "island/IslandManager.h"

// Makes a step that the player has chosen: it is paid for and saved first, and then shown.
//     co_await island->Making->IslandMakeProgress(id);
class IslandProgressMaking : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    int32_t MakeProgressNext = 0; // the step that is being made
    bool IsUndecided = false;     // the player may still decide against it
    bool IsEnoughAcornForProgress(int32_t id) const;
    // Makes the step. Returns false if it was made before or there are too few acorns, if another step still needs the
    // camera, or if the player takes none of the designs for what would be built.
    Task<bool> IslandMakeProgress(int32_t id);
    // Makes a step whose fight was won or left out. Its show goes on with the event of this index.
    Task<> IslandMakeProgressFromTheMiddle(int32_t id, int32_t indexFromTheMiddle);

private:
    struct Show;
    void Pay(int32_t id) const;
    void SendProgressActionLog(int32_t id) const;
    Task<> PerformReleased();
    Task<> Celebrate(int32_t id) const; // congratulates the player if the step has completed a section
};
