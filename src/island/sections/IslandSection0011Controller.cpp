/*
 * Finds the animator of a wooden figure by way of the building that stands at a training place.
 */
#include "island/sections/IslandSection0011Controller.h"

#include "engine/anim/Animator.h"

COMPONENT(IslandSection0011Controller, BASE(IslandSectionBaseController));

Ref<Animator> IslandSection0011Controller::GetMokujin(int32_t place) const {
    // Places and buildings are numbered differently: place 0 is building 7, place 1 is 6 and place
    // 2 is 8.
    static constexpr MOKUJIN_BUILD_INFO built[] = {MOKUJIN_BUILD_INFO::MOKUJIN_1, MOKUJIN_BUILD_INFO::MOKUJIN_0,
                                                   MOKUJIN_BUILD_INFO::MOKUJIN_2};
    if (place < 0 || place >= static_cast<int32_t>(std::size(built))) return nullptr;
    const Shared<BuildingInfo> info = GetBuildingInfo(static_cast<int32_t>(built[place]));
    return info && info->CompletionObject ? info->CompletionObject->GetComponent<Animator>(Search::Below) : nullptr;
}
