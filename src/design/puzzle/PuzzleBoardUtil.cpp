#include "design/puzzle/PuzzleBoardUtil.h"

#include <cstdlib>

namespace PuzzleBoardUtil {

namespace {

// Each coordinate takes three digits, and a fourth one for its sign.
constexpr int32_t Sign = 1000, Part = 10000;

int32_t Encode(int32_t v) { return std::abs(v) % Sign + (v < 0 ? Sign : 0); }
int32_t Decode(int32_t part) { return part / Sign % 10 >= 1 ? -(part % Sign) : part % Sign; }

} // namespace

int32_t MakePosKey(int32_t x, int32_t y) { return Encode(y) * Part + Encode(x); }

engine::Vector2Int ExtractionPosFromPosKey(int32_t key) { return {Decode(key % Part), Decode(key / Part)}; }

} // namespace PuzzleBoardUtil
