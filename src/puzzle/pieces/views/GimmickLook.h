#pragma once

#include "core/Prelude.h"

namespace Define::Puzzle {
enum class PO_TEMPLATE_KIND : int32_t;
}
class PuzzleObject;

// What the picture of a gimmick says about it.
class GimmickLook {
public:
    // Of the atlas of the board; empty for those that always look as the data of the piece says.
    static Text SpriteName(const PuzzleObject& piece, Define::Puzzle::PO_TEMPLATE_KIND view);
    static bool IsAlive(Define::Puzzle::PO_TEMPLATE_KIND view);
    static float Turn(Define::Puzzle::PO_TEMPLATE_KIND view); // degrees, of pictures that are drawn once for all sides
};
