#pragma once

#include "engine/values/Vector2Int.h"

namespace PuzzleBoardUtil {

// The tool that draws boards has its origin at cell (5, 5).
constexpr engine::Vector2Int PosToTileMapPos(engine::Vector2Int cell) { return {cell.x - 5, cell.y - 5}; }
constexpr engine::Vector2Int TileMapPosToPos(engine::Vector2Int tile) { return {tile.x + 5, tile.y + 5}; }

// A position in one number, for coordinates of up to three digits.
int32_t MakePosKey(int32_t x, int32_t y);
engine::Vector2Int ExtractionPosFromPosKey(int32_t key);

} // namespace PuzzleBoardUtil
