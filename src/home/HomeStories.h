#pragma once

#include "home/HomeGame.h"

// The stories that the player meets at home: those that belong to a stage, and the first ones, which lead from the
// first stage to the island.
class HomeStories : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    Task<> StoryDemo_Enter();
    Task<> OnEncountScorvane_Enter();
    Task<> OnStoryInputName_Enter();
    Task<> OnMirelSection_Enter();

    // An arrow at this step of the island, as soon as the camera has come there.
    Task<> ShowTaskIconArrow(Text step);

private:
    static void ShowFirstStep();
};
