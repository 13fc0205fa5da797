#pragma once

#include "engine/values/Vector2Int.h"

namespace PuzzleBoardUtil {

// A position in one number, for coordinates of up to three digits.
int32_t MakePosKey(int32_t x, int32_t y);
engine::Vector2Int ExtractionPosFromPosKey(int32_t key);

} // namespace PuzzleBoardUtil
