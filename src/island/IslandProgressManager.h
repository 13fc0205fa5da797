#pragma once

#include "design/island/IslandData.h"
#include "engine/async/Task.h"
#include "engine/values/Dict.h"
#include "island/IslandManager.h"

class IslandProgressController;

// What each step of the progress changes on the island, and the show that goes with it.
class IslandProgressManager : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    // Finds the places of the scene, and brings them into the state of the save.
    void InitProgressNew();
    Ref<IslandProgressController> GetProgressController(int32_t progressId) const { return m_Places.Get(progressId); }

    // What the player gets from the step: presents, and room for more cats. The caller saves.
    void UpdateProgressData(int32_t progressId);
    // Some steps were made before there was something in their present that nobody gets twice.
    static void GiveMissed();
    // Plays the events of a step one after another, all or from one of them on.
    Task<> PerformProgress(int32_t progressId, int32_t from = 0);
    bool HasStoryShownPresent = false; // of the step that is played

private:
    struct Performance;
    using Event = IslandData::ProgressEvent;
    // Where the walk goes on after the start of a branch.
    static size_t SlotOf(const List<Event>& events, int32_t condition);
    Task<> Perform(Event event, int32_t progressId);
    Task<> ShowPresent(Event present, int32_t progressId);
    void LetViewGoOn() const;
    Task<> ReleaseNextSection(int32_t progressId, int32_t sectionId);

    Dict<int32_t, Ref<IslandProgressController>> m_Places = Dict<int32_t, Ref<IslandProgressController>>::Empty();
};
