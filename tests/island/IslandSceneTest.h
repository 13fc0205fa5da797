#pragma once

#include "assets/ResManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "island/IslandBuild.h"
#include "ui/PopupTest.h"

// The island as the home shows it.
struct IslandSceneTest : PopupTest {
    Ref<IslandManager> Island;

    IslandSceneTest() {
        const auto make = [&](const Shared<Template>& original) {
            Island = Instantiate(original->Root())->GetComponent<IslandManager>(Search::Below);
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("HomeRoot", {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Island); });
        Island->Build->Begin();
        RunUntil([&] { return Island->IsEndInit; });
    }
};
