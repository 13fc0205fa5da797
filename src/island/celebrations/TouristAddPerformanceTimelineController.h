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

// A part of the island is done: visitors come by ship, and all celebrate with the cat that the player has helped. The
// party of a section is the template "TouristAddTimeline_" with its number. The player may skip all of it.
//     co_await arrival->PlayTimelineRoutine(progressId);
class TouristAddPerformanceTimelineController : public Component {
public:
    // Whatever of it is missing is left out.
    Task<> PlayTimelineRoutine(int32_t progressId);
    // Only the ship comes, with so many.
    Task<> AddVisitors(int32_t count);

private:
    struct Show;
    using Section = Ref<IslandSectionBaseController>;

    void OnClick_Skip();
    Task<> ComeByShip(int32_t crowd);
    Task<> Celebrate(Section section);
    void EndViews(); // the island's own comes back
    // Behind the cover, those who came last go where they came for.
    static Task<> FillPlace(Section section, int32_t first);
    // So many seconds of the game, or until the player skips.
    Task<> WaitFor(float seconds);

    Ref<ShipController> Ship;
    Ref<VirtualCamera> ShipCamera;
    Ref<SceneObject> CutIn, ButtonSkipPerformance;
    Ref<Transform> Landing; // where visitors come ashore
    Ref<IslandPerformance> m_Party;
    bool IsSkip = false;
    DESCRIBED(TouristAddPerformanceTimelineController);
};
