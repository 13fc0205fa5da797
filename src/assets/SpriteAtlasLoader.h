#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Task.h"
#include "engine/draw/SpriteAtlas.h"

// Loads the atlases of sprites that came without them. It answers while it is enabled.
class SpriteAtlasLoader : public SceneSingleton<SpriteAtlasLoader> {
public:
    void OnEnable() override;
    void OnDisable() override;
    void RequestAtlas(Text tag, SpriteAtlas::Answer callback);

private:
    Task<> LoadAtlas(Text tag, SpriteAtlas::Answer callback);
    DESCRIBED(SpriteAtlasLoader);
};
