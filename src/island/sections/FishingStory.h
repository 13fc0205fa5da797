#pragma once

#include "engine/async/Routine.h"
#include "island/facilities/Fishing.h"

class IslandSectionBaseController;
class StoryLine;

// What stories let somebody do at the water. The next line ends what the one before began.
struct FishingStory {
    ENUM(Step, int32_t, FISHING_START, FISHING_HIT, FISHING_END, FISHING_DELETE);

    // The words of the line are the section, the step, who it is, and what is caught: something small, normal or big.
    // Others than these steps do nothing.
    void Play(IslandSectionBaseController& section, const Shared<Fishing>& how, const StoryLine& line);

private:
    Routine NowRoutine;
};
