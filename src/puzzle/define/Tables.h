#pragma once

#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "engine/values/Vector3.h"

// Lookup tables for the kinds of pieces, goals and views.
namespace Define::Puzzle {

// Returns the kind that a piece becomes after a hit, or NONE.
PO_KIND PODamageTransTbl(PO_KIND kind);
// Returns the colour of a coloured obstacle, or NONE.
PO_KIND POColorTbl(PO_KIND kind);
// Return a stone or a cookie of this colour. Levels start at 1.
PO_KIND ColorStone(PO_KIND color, int32_t level);
PO_KIND ColorJamCookie(PO_KIND color, int32_t level);
// Returns the kinds that are counted together when the number of this kind is limited. For most kinds that is only the
// kind itself.
const List<PO_KIND>& PoLimitCountSameKindTbl(PO_KIND kind);

inline constexpr PO_KIND BonusSpawnKindTbl[] = {PO_KIND::COLOR_W, PO_KIND::COLOR_G, PO_KIND::COLOR_B, PO_KIND::COLOR_O,
                                                PO_KIND::COLOR_P};
inline constexpr Vector2Int IDX_X2Y2[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
inline constexpr Vector2Int IDX_X3Y3_CENTER[] = {{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {0, 0},
                                                 {1, 0},   {-1, 1}, {0, 1},  {1, 1}};
inline constexpr float TimeScaleTbl[] = {1, 2, 3, 5, 10, 20, 1.4f, 0.1f}; // by TIMESCALE

struct ConditionKinds {
    List<PO_KIND> Exchange; // the kinds that the goal asks for
    bool Inhale = false;    // crushed pieces fly to the icon of the goal
    List<PO_KIND> Count;    // the kinds that are counted for the goal
};
const ConditionKinds& POConditionKindTable(PO_CONDITION_KIND kind);
// Returns the name of the goal's icon in the board's atlas. Empty if the goal uses the sprite of its first piece.
Text POConditionIconNames(PO_CONDITION_KIND kind);

// Offsets that place each layer in front of or behind the others. By PO_LAYER.
inline constexpr Vector3 LayerOffsetTbl[] = {{0, 0, 0}, {0, 0, -2}, {0, 0, -3}, {0, 0, 0.1f}, {0, 0, 0.2f}, {0, 0, -5}};
// Returns the asset key of a view's template.
int32_t TemplateKindAddresTbl(PO_TEMPLATE_KIND kind);

} // namespace Define::Puzzle
