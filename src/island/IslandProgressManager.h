#pragma once

#include "design/island/IslandData.h"
#include "engine/async/Task.h"
#include "engine/values/Dict.h"
#include "island/IslandManager.h"

class IslandProgressController;

// Knows what each step of the progress changes on the island, and plays its show.
class IslandProgressManager : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    // Finds the places of the scene, and brings them into the state of the save.
    void InitProgressNew();
    Ref<IslandProgressController> GetProgressController(int32_t progressId) const { return m_Places.Get(progressId); }

    // Gives what the player gets from the step: presents, and room for more cats. The caller saves.
    void UpdateProgressData(int32_t progressId);
    // Gives unique items that the player lacks: presents of steps may have got them after the steps were made.
    static void GiveMissed();
    // Plays the events of a step one after another, all or from one of them on.
    Task<> PerformProgress(int32_t progressId, int32_t from = 0);
    bool HasStoryShownPresent = false; // for the step that is being played

private:
    struct Performance;
    using Event = IslandData::ProgressEvent;
    // Returns which part of a branch is played, counted from 0.
    static size_t SlotOf(const List<Event>& events, int32_t condition);
    Task<> Perform(Event event, int32_t progressId);
    Task<> ShowPresent(Event present, int32_t progressId);
    void LetViewGoOn() const;
    Task<> ReleaseNextSection(int32_t progressId, int32_t sectionId);

    Dict<int32_t, Ref<IslandProgressController>> m_Places = Dict<int32_t, Ref<IslandProgressController>>::Empty();
};
