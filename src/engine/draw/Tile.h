#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

namespace engine {

class Sprite;

// What lies in the cells of tile maps: {"Picture": "PuzzleBoardAtlas/piece_back"} in a ".tile" file. "Under" are pictures that
// reach out of the cell: all that stand first there lie under all that stand second, and so on, and all under the tiles.
// So the edge of any area of tiles is drawn as one.
struct Tile : Asset {
    Shared<Sprite> Picture;
    List<Shared<Sprite>> Under = List<Shared<Sprite>>::Empty();

    DESCRIBED(Tile);
};

} // namespace engine
