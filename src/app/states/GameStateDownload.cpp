/*
 * Loads the DownloadScreen template and places a copy under the state's own object. If the load
 * gives nothing, the state still becomes ready, without a screen.
 */
#include "app/states/GameStateDownload.h"

#include "assets/ResManager.h"
#include "engine/async/Reply.h"
#include "engine/objects/Template.h"

COMPONENT(GameStateDownload);

Routine GameStateDownload::LoadGameState() {
    const Reply<Shared<Template>> loaded;
    ResManager::Instance()->AddressableLoadAsset<Template>("DownloadScreen", loaded, ResManager::CachePriority::Scene);
    if (const Shared<Template> screen = co_await loaded.Get()) ResManager::InstantiateSceneObject(screen, GetTransform());
}
