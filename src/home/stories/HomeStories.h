#pragma once

#include "home/HomeGame.h"
#include "island/companions/HiddenCompanions.h"

class NextProgressUI3DController;

// The stories that the player meets at home: those that belong to a stage, and the first ones, which lead from the
// first stage to the island.
class HomeStories : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // From the player's first look at the island until the first story is over nobody else is there.
    void HideOthersAtFirst();
    Task<> StoryDemo_Enter();
    Task<> OnEncountScorvane_Enter();
    Task<> OnStoryInputName_Enter();
    Task<> OnMirelSection_Enter();

    // Over the first step of the island; none once it is made.
    static Ref<NextProgressUI3DController> FirstMark();

private:
    static Task<> ShowTaskIconArrow(); // as soon as the camera has come there
    static void ShowFirstStep();
    std::unique_ptr<HiddenCompanions> m_Others;
};
