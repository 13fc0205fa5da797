#pragma once

#include "engine/async/Routine.h"
#include "island/facilities/Fishing.h"

#include <array>

class IslandSectionBaseController;
class StoryLine;

// Lets characters of a story fish. Each line of the script first stops what the last one started.
struct FishingStory {
    ENUM(Step, int32_t, FISHING_START, FISHING_HIT, FISHING_END, FISHING_DELETE);

    using Kinds = std::array<Fishing::Catch, 3>;

    // Plays a line of a story. The line contains the section, the Step, the character, and the index of the catch in
    // kinds, which each section orders in its own way. Other steps only end what the line before them began.
    void Play(IslandSectionBaseController& section, const Shared<Fishing>& how, const StoryLine& line,
              const Kinds& kinds);

private:
    Routine NowRoutine;
};
