#pragma once

#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "engine/values/Vector3.h"

// What belongs to each kind of piece, condition and view.
namespace Define::Puzzle {

// The kind that is left after a hit, or NONE.
PO_KIND PODamageTransTbl(PO_KIND kind);
// The colour of a coloured obstacle, or NONE.
PO_KIND POColorTbl(PO_KIND kind);
// An obstacle of a colour: the stone or the cookie of a level, counted from 1.
PO_KIND ColorStone(PO_KIND color, int32_t level);
PO_KIND ColorJamCookie(PO_KIND color, int32_t level);
// The kinds that count together when the number of one is limited; only itself for most.
const List<PO_KIND>& PoLimitCountSameKindTbl(PO_KIND kind);

inline constexpr PO_KIND BonusSpawnKindTbl[] = {PO_KIND::COLOR_W, PO_KIND::COLOR_G, PO_KIND::COLOR_B, PO_KIND::COLOR_O,
                                                PO_KIND::COLOR_P};
inline constexpr Vector2Int IDX_X2Y2[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
inline constexpr Vector2Int IDX_X3Y3_CENTER[] = {{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {0, 0},
                                                 {1, 0},   {-1, 1}, {0, 1},  {1, 1}};
inline constexpr float TimeScaleTbl[] = {1, 2, 3, 5, 10, 20, 1.4f, 0.1f}; // by TIMESCALE

struct ConditionKinds {
    List<PO_KIND> Exchange; // what the condition stands for
    bool Inhale = false;    // crushed ones fly to the icon of the condition
    List<PO_KIND> Count;    // what is counted for it
};
const ConditionKinds& POConditionKindTable(PO_CONDITION_KIND kind);
// The condition's icon in the atlas of the board; empty where the picture of its first piece stands for it.
Text POConditionIconNames(PO_CONDITION_KIND kind);

// How near to the camera each layer lies.
inline constexpr Vector3 LayerOffsetTbl[] = {{0, 0, 0}, {0, 0, -2}, {0, 0, -3}, {0, 0, 0.1f}, {0, 0, 0.2f}, {0, 0, -5}};
// The asset key of each view's template.
int32_t TemplateKindAddresTbl(PO_TEMPLATE_KIND kind);

} // namespace Define::Puzzle
