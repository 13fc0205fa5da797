/*
 * Builds the island up from the save in a routine that spreads over several frames. Progress and
 * sections come first, then the areas, the focus and the markers, then the things in view, and at
 * the end the quests, creatures, companions and visitors. IsEndInit is false from the first step
 * to the last, and whoever waits for the island relies on it. The numbered marks report to the
 * load watch how far the routine has come.
 */
#include "island/IslandBuild.h"

#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/frame/Time.h"
#include "island/IslandCameraWeatherStormController.h"
#include "island/IslandFocus.h"
#include "island/IslandMusic.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "island/celebrations/IslandMist.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/IslandOffers.h"
#include "island/companions/IslandVisitors.h"
#include "island/creatures/IslandCreatures.h"
#include "island/field/IslandDynamicLoader.h"
#include "island/quests/IslandQuests.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "session/LoadWatch.h"
#include "social/PlayerProfiles.h"

static void Mark(int32_t step) { GetLoadWatch().UpdateResearchBugInfo(step); }

// Loads the things around the first view before the island shows.
Task<> IslandBuild::FillView() const {
    constexpr double Longest = 2;
    const Ref<IslandDynamicLoader> loader = IslandDynamicLoader::Of(mIsland);
    if (!loader) co_return;
    loader->Init();
    loader->EnableDynamicLoader();
    const double end = Time::RealSeconds() + Longest;
    // Waits until the loader is ready or gone, but for two seconds at most, so that slow loading
    // delays the island without blocking it. The limit is in real time.
    co_await Until([=] { return !loader || loader->IsReadyDynamicLoader() || Time::RealSeconds() > end; });
}

Routine IslandBuild::InitIslandNew(int32_t selectId) {
    mIsland.IsEndInit = false;
    Mark(300);
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Any negative number stands for the island chosen last.
    if (selectId < 0) selectId = data->mIsland->SelectId;
    Mark(302);
    mIsland.Music->IsPlayTouristAddPerformanceAfter = false; // a visit uses the same island
    mIsland.Music->PlayBGM_Progress();
    Mark(309);
    // An island that is new to the save gets a fresh entry, which is saved at once, before the
    // steps below work with the progress.
    if (!data->mIsland->InfoPerIslandDic.Contains(selectId)) {
        data->mIsland->InfoPerIslandDic.Put(selectId, New<Data::User::Island::InfoPerIsland>());
        data->SaveIslandData();
    }
    Mark(312);
    if (const Shared<IslandData> table = GetTables().IslandMasterData) table->Init(true);
    mIsland.Progress->InitProgressNew();
    IslandProgressManager::GiveMissed();
    mIsland.Sections->InitSections();
    IslandMist::Init();
    if (mIsland.IslandAreaManager) {
        mIsland.IslandAreaManager->InitArea();
        // The routine goes on only when the animators are loaded.
        co_await mIsland.IslandAreaManager->PreLoadingAnimator();
    }
    co_await Seconds(0);
    Mark(319);
    // Unlike the wait in FillView, this one has no time limit: without the texts the island never
    // finishes.
    co_await Until([] { return LocalizeManager::IsLoaded(); });
    mIsland.Focus->InitIslandBounds();
    mIsland.Markers->UpdateProgressUI();
    mIsland.Markers->BeginAtNext();
    if (const auto storm = IslandCameraWeatherStormController::Of(mIsland)) storm->CheckAndCreateStorm();
    co_await FillView();
    mIsland.Quests->Init();
    // The tap events and the creatures are optional, so an island without them is still completed.
    if (IslandTapEventManager::HasInstance()) IslandTapEventManager::Instance()->Init();
    if (IslandCreatures::HasInstance()) IslandCreatures::Instance()->InitEnvironmentBiologyBot();
    mIsland.Companions->LoadMewkinTourist(mIsland.Companions->Capacity(), true);
    IslandOffers::Load(mIsland);
    PlayerProfiles::Forget();
    mIsland.Visitors->LoadAvatarFriendIsland();
    mIsland.Companions->Greet(data->mIsland->GetInfoPerIslandSelected()->Progress, true);
    // Must stay behind all other steps, since the home goes on as soon as it sees this.
    mIsland.IsEndInit = true;
    Mark(321);
}
