#include "island/field/IslandObjectLayoutIdentifier.h"

#include "engine/async/ObjectStreams.h"
#include "island/IslandManager.h"
#include "island/field/IslandDynamicLoader.h"

COMPONENT(IslandObjectLayoutIdentifier, FIELD(forceDisp), FIELD(IgnoreMapExclusionSizeCheck));

void IslandObjectLayoutIdentifier::OnStart() {
    constexpr int Period = 30; // frames in which all things are checked once
    EveryFrames(GetSceneObject(), static_cast<int>(Id() % Period), Period).Subscribe(this, [this] { deleteCheck(); });
}

// Removes the thing if it is far away, except while new visitors arrive: the camera is elsewhere then.
void IslandObjectLayoutIdentifier::deleteCheck() const {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    const Ref<IslandDynamicLoader> loader = island ? IslandDynamicLoader::Of(*island) : nullptr;
    if (loader && LayoutData && !island->IsPlayTouristAddPerformanceTimeline)
        loader->CheckRemove(LayoutData->LayoutId, LayoutData->Priority);
}
