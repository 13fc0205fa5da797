#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"

namespace engine {
class Sprite;
}

// Data of the stage editor. The game doesn't read them.
struct StageConfigurationData : Asset {
    Text data;
    List<Shared<Sprite>> SpriteList = List<Shared<Sprite>>::Empty();
    DESCRIBED(StageConfigurationData);
};
