#pragma once

#include "engine/async/Task.h"
#include "island/IslandManager.h"

// The player rebuilds something: it is paid for and saved first, and then shown.
//     co_await island->Making->IslandMakeProgress(id);
class IslandProgressMaking : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    int32_t MakeProgressNext = 0; // the step that is being made
    bool IsUndecided = false;     // the player may still decide against it
    bool IsEnoughAcornForProgress(int32_t id) const;
    // False when there are too few acorns, another step still needs the camera, or the player likes none of the designs
    // for what would be built.
    Task<bool> IslandMakeProgress(int32_t id);
    // Of a step whose fight has been won or left out; its show goes on with this event.
    Task<> IslandMakeProgressFromTheMiddle(int32_t id, int32_t indexFromTheMiddle);

private:
    struct Show;
    void Pay(int32_t id) const;
    void SendProgressActionLog(int32_t id) const;
    Task<> PerformReleased();
    Task<> Celebrate(int32_t id) const; // if the step has completed a section
};
