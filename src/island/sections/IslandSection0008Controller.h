#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/FishingStory.h"

// The shore where cats fish, also those of stories.
class IslandSection0008Controller : public IslandSectionBaseController {
public:
    Task<> UniquePerformForStory(StoryLine line) override;

private:
    FishingStory m_Story;
    DESCRIBED(IslandSection0008Controller);
};
