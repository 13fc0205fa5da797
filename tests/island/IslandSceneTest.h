/*
 * Loads the home scene for each test, keeps its IslandManager in Island, and lets the test body
 * start once the first build has ended. Tests then move the saved progress forward with Reach,
 * which rebuilds the island on the same manager so that the scene matches the save.
 */
#pragma once

#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "island/IslandBuild.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "ui/PopupTest.h"

// Base class for tests on the island, loaded as the home does it.
struct IslandSceneTest : PopupTest {
    Ref<IslandManager> Island;

    IslandSceneTest() {
        const auto make = [&](const Shared<Template>& original) {
            Island = Instantiate(original->Root())->GetComponent<IslandManager>(Search::Below);
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("HomeRoot", {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Island); });
        BuildAgain();
    }
    void BuildAgain() {
        // The flag must drop before Begin, or the wait below would end at once on the true left by
        // the build before.
        Island->IsEndInit = false;
        Island->Build->Begin();
        RunUntil([&] { return Island->IsEndInit; });
    }
    // Completes this step and all steps before it.
    void Reach(const char* key) {
        Data::User::Island& save = *Data::UserData::Instance()->mIsland;
        // A step listed before its own condition is unlocked only on the next pass, hence the
        // outer loop. With a key that is already passed, only the rebuild remains.
        while (!save.IsPassedProgressKey(key))
            for (const auto& step : GetTables().IslandMasterData->progressList)
                if (!save.IsPassedProgressKey(key) && !save.IsPassedProgressId(step->id) &&
                    !step->unlockconditions.Find([&](const Text& one) { return !save.IsPassedProgressKey(one); }))
                    save.SetProgress(0, step->id, false);
        BuildAgain();
    }
};
