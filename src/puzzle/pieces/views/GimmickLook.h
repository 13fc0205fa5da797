#pragma once

#include "core/Prelude.h"

namespace Define::Puzzle {
enum class PO_TEMPLATE_KIND : int32_t;
}
class PuzzleObject;

// Chooses the sprites that show the state of a gimmick.
class GimmickLook {
public:
    // Returns the name of a sprite in the board's atlas. Empty for gimmicks that always use the sprite from their data.
    static Text SpriteName(const PuzzleObject& piece, Define::Puzzle::PO_TEMPLATE_KIND view);
    static bool IsAlive(Define::Puzzle::PO_TEMPLATE_KIND view);
    // Rotation in degrees, for sprites that serve all four directions.
    static float Turn(Define::Puzzle::PO_TEMPLATE_KIND view);
};
