#pragma once

#include "engine/values/Vector2Int.h"

namespace PuzzleBoardUtil {

// Converts a cell to a position in the board editor, whose origin is at cell (5, 5).
constexpr engine::Vector2Int PosToTileMapPos(engine::Vector2Int cell) { return {cell.x - 5, cell.y - 5}; }
constexpr engine::Vector2Int TileMapPosToPos(engine::Vector2Int tile) { return {tile.x + 5, tile.y + 5}; }

// Combines a position into one number. Each coordinate may have up to three digits.
int32_t MakePosKey(int32_t x, int32_t y);
engine::Vector2Int ExtractionPosFromPosKey(int32_t key);

} // namespace PuzzleBoardUtil
