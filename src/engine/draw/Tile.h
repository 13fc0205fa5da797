#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/values/Shared.h"

namespace engine {

class Sprite;

// What lies in the cells of tile maps: {"Picture": "PuzzleBoardAtlas/piece_back"} in a ".tile" file.
struct Tile : Asset {
    Shared<Sprite> Picture;

    DESCRIBED(Tile);
};

} // namespace engine
