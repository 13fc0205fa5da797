/*
 * Puts a running island under the story screen that the base class has already loaded. The
 * constructor marks the first character as made, loads the island's template, starts its build by
 * hand and then runs frames until the island is initialised and has tourists. A test derived from
 * this can tell its story at once.
 */
#pragma once

#include "StoryTest.h"
#include "core/define/OtherFlag.h"
#include "island/IslandBuild.h"
#include "island/IslandManager.h"
#include "island/companions/IslandCompanions.h"
#include "save/UserData.h"
#include "save/player/Player.h"

// Base class for tests of stories that play on the island.
struct StoryOnIslandTest : StoryTest {
    // Empty until the loaded template has been instantiated, which the constructor waits for.
    Ref<IslandManager> Island;

    StoryOnIslandTest() {
        Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
        const auto make = [&](const Shared<Template>& original) {
            Island = Instantiate(original->Root())->GetComponent<IslandManager>(Search::Below);
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("HomeRoot", {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Island); });
        Island->Build->Begin();
        // Waiting for the tourists too means that a story finds companions on the island, not just
        // finished buildings.
        RunUntil([&] { return Island->IsEndInit && !Island->Companions->MewkinTouristList.IsEmpty(); });
        Frames(30);
    }
};
