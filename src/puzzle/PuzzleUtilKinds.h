#pragma once

#include "core/define/PieceKind.h"

// Functions that rely on the order of the PO_KIND enumerators.
namespace PuzzleUtil {

constexpr bool IsColorPOKind(Define::Puzzle::PO_KIND kind) {
    return kind >= Define::Puzzle::PO_KIND::COLOR_W && kind <= Define::Puzzle::PO_KIND::COLOR_GRAY;
}
constexpr bool IsHornPOKind(Define::Puzzle::PO_KIND kind) {
    return kind >= Define::Puzzle::PO_KIND::HORN_W && kind <= Define::Puzzle::PO_KIND::HORN_GRAY;
}
// Returns the horn of a colour. The horns have the same order as the colours.
constexpr Define::Puzzle::PO_KIND HornOf(Define::Puzzle::PO_KIND color) {
    return static_cast<Define::Puzzle::PO_KIND>(static_cast<int32_t>(Define::Puzzle::PO_KIND::HORN_W) +
                                                static_cast<int32_t>(color));
}
constexpr Define::Puzzle::PO_KIND ColorOfHorn(Define::Puzzle::PO_KIND horn) {
    return static_cast<Define::Puzzle::PO_KIND>(static_cast<int32_t>(horn) -
                                                static_cast<int32_t>(Define::Puzzle::PO_KIND::HORN_W));
}
constexpr bool IsColorConditionKind(Define::Puzzle::PO_CONDITION_KIND kind) {
    return kind >= Define::Puzzle::PO_CONDITION_KIND::COLOR_W && kind <= Define::Puzzle::PO_CONDITION_KIND::COLOR_GRAY;
}

} // namespace PuzzleUtil
