#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Task.h"
#include "engine/draw/SpriteAtlas.h"

// While it is enabled, loads the missing atlases of sprites that were loaded without them.
class SpriteAtlasLoader : public SceneSingleton<SpriteAtlasLoader> {
public:
    void OnEnable() override;
    void OnDisable() override;
    void RequestAtlas(Text tag, SpriteAtlas::Answer callback);

private:
    Task<> LoadAtlas(Text tag, SpriteAtlas::Answer callback);
    DESCRIBED(SpriteAtlasLoader);
};
