#pragma once

#include "home/HomeGame.h"
#include "island/companions/HiddenCompanions.h"

class NextProgressUI3DController;

// The stories at home: those that belong to a stage, and the first ones, which lead a new player from the first stage
// to the island.
class HomeStories : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // Hides all other characters from the player's first look at the island until the first story is over.
    void HideOthersAtFirst();
    Task<> StoryDemo_Enter();
    Task<> OnEncountScorvane_Enter();
    Task<> OnStoryInputName_Enter();
    Task<> OnMirelSection_Enter();

    // Returns the mark over the first step of the island; null once that step is done.
    static Ref<NextProgressUI3DController> FirstMark();

private:
    static Task<> ShowTaskIconArrow(); // waits until the camera has arrived there
    static void ShowFirstStep();
    std::unique_ptr<HiddenCompanions> m_Others;
};
