/*
 * Answers requests for missing atlases. RequestAtlas starts a task that waits until the
 * addressables are initialised, then loads the atlas with its tag as the key and passes it to the
 * callback. Requests arrive only between OnEnable and OnDisable, which add and remove the same
 * handler.
 */
#include "assets/SpriteAtlasLoader.h"

#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"

COMPONENT(SpriteAtlasLoader);

void SpriteAtlasLoader::OnEnable() { SpriteAtlas::OnMissing().Append(this, &SpriteAtlasLoader::RequestAtlas); }
void SpriteAtlasLoader::OnDisable() { SpriteAtlas::OnMissing().Remove(this, &SpriteAtlasLoader::RequestAtlas); }

void SpriteAtlasLoader::RequestAtlas(Text tag, SpriteAtlas::Answer callback) {
    // Its sprites are put together while the game runs.
    if (tag != "IconGeneratorAtlas") StartTask(this, LoadAtlas(tag, callback));
}

Task<> SpriteAtlasLoader::LoadAtlas(Text tag, SpriteAtlas::Answer callback) {
    co_await Until([] { return AddressablePseudo::Instance()->IsInitialised(); });
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(
        tag, {this, [callback](const Shared<SpriteAtlas>& atlas) { callback(atlas); }},
        ResManager::CachePriority::Scene);
}
