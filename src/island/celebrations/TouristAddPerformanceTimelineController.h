#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class VirtualCamera;
}
class IslandPerformance;
class IslandSectionBaseController;
class ShipController;

// Plays the show for a completed section: visitors come by ship, and all celebrate with the cat that the player has
// helped. The party of a section is the template "TouristAddTimeline_" with its number. The player may skip all of it.
//     co_await arrival->PlayTimelineRoutine(progressId);
class TouristAddPerformanceTimelineController : public Component {
public:
    // Plays the whole show. Parts that are missing are left out.
    Task<> PlayTimelineRoutine(int32_t progressId);
    // Plays only the arrival of the ship, with this many visitors.
    Task<> AddVisitors(int32_t count);

private:
    struct Show;
    using Section = Ref<IslandSectionBaseController>;

    void OnClick_Skip();
    Task<> ComeByShip(int32_t crowd);
    Task<> Celebrate(Section section);
    void EndViews(); // returns to the island's own view
    // Puts the newest visitors, from this index on, into the section's facility while the screen is covered.
    static Task<> FillPlace(Section section, int32_t first);
    // Waits for this many seconds of game time, or until the player skips.
    Task<> WaitFor(float seconds);

    Ref<ShipController> Ship;
    Ref<VirtualCamera> ShipCamera;
    Ref<SceneObject> CutIn, ButtonSkipPerformance;
    Ref<Transform> Landing; // where visitors come ashore
    Ref<IslandPerformance> m_Party;
    bool IsSkip = false;
    DESCRIBED(TouristAddPerformanceTimelineController);
};
