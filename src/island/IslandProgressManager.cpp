/*
 * Ties the steps of the island to their places in the scene and plays their events.
 * InitProgressNew fills m_Places, from which GetProgressController answers. PerformProgress walks
 * through the event list with one index, which Performance moves across branches, and holds
 * presents back until the other events are over.
 */
#include "island/IslandProgressManager.h"

#include "design/DesignTables.h"
#include "island/IslandMusic.h"
#include "island/IslandProgressController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <vector>

using Kind = IslandData::eProgressType;

void IslandProgressManager::InitProgressNew() {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Shared<Data::User::Island> island = Data::UserData::Instance()->mIsland;
    m_Places.Clear();
    if (!mIsland.IslandRoot || !table) return;
    for (const auto& place : mIsland.IslandRoot->GetComponents<IslandProgressController>(Search::Below, true)) {
        // A name without a step gives a negative id. Such a place stays out of the map, but is
        // still initialized, as not passed.
        place->ProgressId = table->GetProgressIdFromObjectName(place->GetSceneObject()->Name());
        if (place->ProgressId >= 0) m_Places.Put(place->ProgressId, place);
        place->Init(place->ProgressId >= 0 && island->IsPassedProgressId(place->ProgressId));
    }
}

// The events of a step. Only one part of each branch is played: the first part follows the branch's start, and each
// other one follows an end.
struct IslandProgressManager::Performance {
    List<Event> Events;
    std::vector<size_t> Ends;

    // With the start at 0 and ends at 2 and 4, part 0 returns 0, part 1 returns 2, and a higher
    // one returns 4, which plays no part. The caller's loop then adds 1.
    size_t Enter(size_t start) {
        const int32_t condition = Events[static_cast<int32_t>(start)].param;
        Ends = {start};
        for (size_t i = start + 1; i < static_cast<size_t>(Events.Count()); ++i) {
            const Event& event = Events[static_cast<int32_t>(i)];
            if (event.eventtypeid == Kind::BranchEnd && event.param == condition) Ends.push_back(i);
        }
        return Ends[std::min(SlotOf(Events, condition), Ends.size() - 1)];
    }
    // Jumps over the parts that are left, to 4 in that example.
    size_t Leave(size_t end) {
        const size_t last = Ends.empty() ? end : Ends.back();
        Ends.clear();
        return last;
    }
};

Task<> IslandProgressManager::PerformProgress(int32_t progressId, int32_t from) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!table) co_return;
    Performance show{table->GetProgressEventList(progressId), {}};
    Nullable<Event> present, told; // the first of two presents is shown by a story, unless the player skips it
    HasStoryShownPresent = false;
    for (size_t i = from; i < static_cast<size_t>(show.Events.Count()); ++i) {
        const Event event = show.Events[static_cast<int32_t>(i)];
        switch (event.eventtypeid) {
            case Kind::BranchStart: i = show.Enter(i); break;
            case Kind::BranchEnd: i = show.Leave(i); break;
            // A first present waits in present, and a second one pushes it on to told.
            case Kind::ReceiveSmallPresent:
            case Kind::ReceiveLargePresent: told = std::exchange(present, event); break;
            default: co_await Perform(event, progressId);
        }
    }
    // Asks about the whole step, so it also holds for a show from the middle.
    if (table->IsIncludeEventType(progressId, Kind::ChangeBgm)) mIsland.Music->ChangeBGM_Progress();
    if (told.HasValue() && !HasStoryShownPresent) co_await ShowPresent(told.Value(), progressId);
    if (present.HasValue()) co_await ShowPresent(present.Value(), progressId);
}
