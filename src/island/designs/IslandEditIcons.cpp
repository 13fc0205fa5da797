/*
 * Finds the sites that can be edited and keeps an icon for each of them while the edit mode is on.
 * UpdateEditUI() doesn't repair the old icons but removes them all and builds new ones when the
 * template has loaded.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditIcon3DController.h"
#include "island/designs/IslandEditModeData.h"

// The icons over the island while it is edited.

List<Ref<IslandEditModeData>> IslandDesigns::Sites() const {
    auto sites = List<Ref<IslandEditModeData>>::Empty();
    // Keeps all sites, even those that can't be edited yet, since progress may open them later;
    // the filter below therefore runs on each call. An empty result isn't final, and the search is
    // repeated next time.
    if (m_All.IsEmpty() && mIsland.IslandRoot)
        m_All = mIsland.IslandRoot->GetComponents<IslandEditModeData>(Search::Below, true);
    for (const auto& site : m_All)
        if (site && site->IsEditable()) sites.Add(site);
    return sites;
}

void IslandDesigns::UpdateEditUI() {
    DestroyEditUIAll();
    if (!mIsland.IsEditMode) return;
    const Ref<IslandManager> island(&mIsland);
    // The round is copied when the load starts. After two quick calls m_Round is 2, so the load of
    // round 1 makes nothing and no icon appears twice.
    const auto make = [this, round = m_Round](const Shared<Template>& made) {
        if (round != m_Round || !mIsland.NextProgress) return;
        for (const Ref<IslandEditModeData>& site : Sites()) {
            EditUI3DList.Add(
                Instantiate(made->Get<IslandEditIcon3DController>(), mIsland.NextProgress->GetTransform()));
            EditUI3DList.Last()->Init(site);
        }
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::BLTIN_IslandEditIcon3D_template,
                                                           {island, make}, ResManager::CachePriority::Scene);
}

void IslandDesigns::DestroyEditUIAll() {
    // Also cancels a load that is still running, even if there are no icons yet.
    ++m_Round;
    for (const auto& icon : std::exchange(EditUI3DList, List<Ref<IslandEditIcon3DController>>::Empty()))
        if (icon) Destroy(icon->GetSceneObject());
}

bool IslandDesigns::IsExistExchangableBuilding() const {
    return Sites().Find([](const Ref<IslandEditModeData>& site) { return site->IsPossible(); });
}
