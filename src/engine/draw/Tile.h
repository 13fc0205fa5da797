#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

namespace engine {

class Sprite;

// The content of a cell of a tile map: {"Picture": "PuzzleBoardAtlas/piece_back"} in a ".tile" file. "Under" lists
// larger sprites that extend beyond the cell. All sprites with the same index form a layer, and all layers are below
// the tiles, so that the edge of an area of tiles looks continuous.
struct Tile : Asset {
    Shared<Sprite> Picture;
    List<Shared<Sprite>> Under = List<Shared<Sprite>>::Empty();

    DESCRIBED(Tile);
};

} // namespace engine
