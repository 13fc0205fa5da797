#pragma once

#include "engine/async/Routine.h"
#include "island/facilities/Fishing.h"

#include <array>

class IslandSectionBaseController;
class StoryLine;

// What stories let somebody do at the water. The next line ends what the one before began.
struct FishingStory {
    ENUM(Step, int32_t, FISHING_START, FISHING_HIT, FISHING_END, FISHING_DELETE);

    using Kinds = std::array<Fishing::Catch, 3>;

    // The words of the line are the section, the step, who it is, and the number of what is caught, which each section
    // counts in its own way. Others than these steps do nothing.
    void Play(IslandSectionBaseController& section, const Shared<Fishing>& how, const StoryLine& line,
              const Kinds& kinds);

private:
    Routine NowRoutine;
};
