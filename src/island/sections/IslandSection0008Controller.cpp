/*
 * Passes each story line to the fishing story, with the facility's fishing, or null while the
 * section has no facility.
 */
#include "island/sections/IslandSection0008Controller.h"

#include "guide/stories/StoryLine.h"
#include "island/facilities/Facility0008Controller.h"

COMPONENT(IslandSection0008Controller, BASE(IslandSectionBaseController));

Task<> IslandSection0008Controller::UniquePerformForStory(StoryLine line) {
    const auto shore =
        FacilityController ? FacilityController.As<Facility0008Controller>() : Ref<Facility0008Controller>();
    using enum Fishing::Catch;
    // Section 0015 passes these same catches in another order.
    m_Story.Play(*this, shore ? shore->GetFishing() : nullptr, line, {Normal, Big, Small});
    co_return;
}
