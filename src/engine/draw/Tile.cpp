/*
 * Describes the fields of a tile and registers the reader for its files.
 */
#include "engine/draw/Tile.h"

#include "engine/assets/DataAsset.h"
#include "engine/draw/Sprite.h"

namespace engine {

DESCRIBE(Tile, FIELD(Picture), FIELD(Under));
static const AssetFormat<DataReader<Tile>> s_Tiles("Tile", ".tile");

} // namespace engine
