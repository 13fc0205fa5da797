#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"

namespace engine {
class Sprite;
}

// What the tool that makes stages keeps for itself; the game does not read it.
struct StageConfigurationData : Asset {
    Text data;
    List<Shared<Sprite>> SpriteList = List<Shared<Sprite>>::Empty();
    DESCRIBED(StageConfigurationData);
};
