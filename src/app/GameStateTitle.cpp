/*
 * Builds the title from one template, moves it into the loaded scene named TitleScene and then
 * starts the music. Unloading drops cached assets by their priority.
 */
#include "app/GameStateTitle.h"

#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"

COMPONENT(GameStateTitle);

Routine GameStateTitle::LoadGameState() {
    const Shared<Template> root = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("TitleSceneRoot");
    const Ref<SceneObject> title = Instantiate(root->Root());
    // If no loaded scene has that name, the title stays where Instantiate put it.
    for (const Ref<Scene>& scene : Scenes::Loaded())
        if (scene->Name() == "TitleScene") Scenes::Move(title, scene);
    SoundManager::Instance()->PlayBGM("RC_BGM_001", 90);
}

Routine GameStateTitle::UnloadGameState() {
    ResManager::Instance()->RemoveAddressableCachesLessThan(ResManager::CachePriority::Scene);
    co_return;
}
