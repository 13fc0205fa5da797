/*
 * Rates the cells of the board as targets for boomerangs. The constructor first gathers what
 * concerns the whole board: whether something can be collected, whether enough balloon makers are
 * done, and which block of each group is worth a hit. Rate then adds up the layers of one cell,
 * from the piece over its covers to the ground, and finally what waits upstream to fall through
 * it. Top separates urgent targets from the others, so most helpers are told whether the cell has
 * already reached it. ForBlocks gives the value of blocks, which Rate doesn't include.
 */
#include "puzzle/special/BoomerangScores.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/FallSearch.h"
#include "puzzle/board/Matching.h"
#include "puzzle/define/Motion.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

constexpr float Top = BoomerangScores::TopPriority;
constexpr float OBSTACLE = 40, COLOR = 30, SP = 20, CRUSHABLE = 100, CLEAR_TARGET = 180, CLEAR_TARGET_LARGE = 210,
                SNOUTLE = 200, TANK = 250, GRILLMACHINE = 230, SWAMP_NO_MUD = 1800, CARPET = 150, VORTEX = 5 * Top,
                CHAINED_BINOCULARS = 3000, CHAINED_DOLL = 300, CHAINED_COLOR = 110, CHAINED_NONCRUSHABLE = -10;

// Kinds whose value doesn't depend on their position.
constexpr struct {
    // A row covers the kinds from First to Last, both included, so it depends on the order of
    // PO_KIND.
    PO_KIND First, Last;
    float Worth;
} Plain[] = {
    {K::ROCKET_H, K::BOMB, SP},
    {K::BOOMERANG, K::BOOMERANG, SP},
    {K::WOODBOX1, K::WOODBOX3, OBSTACLE},
    {K::COLOR_STONE_R_1, K::COLOR_STONE_GRAY_3, OBSTACLE},
    {K::COLOR_STONE_R_4, K::COLOR_STONE_GRAY_4, OBSTACLE},
    {K::ORE_NONE_01, K::ORE_NONE_03, OBSTACLE},
    {K::ORE_NONE_04, K::ORE_NONE_06, OBSTACLE},
    {K::FRAME_BREATH, K::FRAME_BREATH, OBSTACLE},
    {K::ONIBI_1, K::ONIBI_2, OBSTACLE},
    {K::SNOW_BALL, K::SNOW_BALL, OBSTACLE},
    {K::MUD, K::MUD, OBSTACLE},
    {K::GRAKK, K::GRAKK, OBSTACLE},
    {K::ORE_ATK_02, K::MEGA_ROCK_FALL, OBSTACLE},
    {K::HELLFIRE, K::HELLFIRE, OBSTACLE},
    {K::FRAME_BREATH_BLUE, K::FRAME_BREATH_BLUE, OBSTACLE},
    {K::SLIME_BULLET, K::SLIME_BULLET, OBSTACLE},
    {K::PREDATION, K::PREDATION, OBSTACLE},
    {K::SHELL, K::SHELL, CLEAR_TARGET},
    {K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_03, CLEAR_TARGET},
    {K::ORE_EXISTENCE_04, K::ORE_EXISTENCE_06, CLEAR_TARGET},
    {K::BLUE_BERRY_01, K::BLUE_BERRY_03, CLEAR_TARGET},
    {K::CHARCOAL, K::CHARCOAL, CLEAR_TARGET},
    {K::SHELL_X2Y1, K::SHELL_X2Y1, CLEAR_TARGET_LARGE},
    {K::FLAG_W, K::FLAG_P, CLEAR_TARGET_LARGE},
    {K::PIE_01, K::PIE_10, CLEAR_TARGET_LARGE},
    {K::SEED_MAKER, K::SEED_MAKER, CRUSHABLE},
    {K::BALLISTA_LEVER, K::BALLISTA_LEVER, CRUSHABLE},
    {K::WATER_VORTEX, K::WATER_VORTEX, VORTEX},
};

constexpr bool IsIn(PO_KIND kind, PO_KIND first, PO_KIND last) { return kind >= first && kind <= last; }
constexpr bool IsDoll(PO_KIND kind) { return IsIn(kind, K::DOLL_A, K::DOLL_C); }
constexpr bool IsBigDoll(PO_KIND kind) { return IsIn(kind, K::DOLL_A_X2Y2, K::DOLL_C_X2Y2); }
constexpr bool IsGrass(PO_KIND kind) { return IsIn(kind, K::GRASS1, K::GRASS3); }
constexpr bool IsPie(PO_KIND kind) { return IsIn(kind, K::PIE_01, K::PIE_10); }
constexpr bool IsBerryBush(PO_KIND kind) {
    return kind == K::BERRY_BUSH || kind == K::BERRY_BUSH9 || kind == K::BERRY_BUSH12;
}
// True for kinds that hold a piece until they are hit.
constexpr bool IsCover(PO_KIND kind) {
    return kind == K::CHAIN1 || kind == K::CHAIN2 || kind == K::ICE_1 || kind == K::ICE_2 || kind == K::BUBBLE ||
           kind == K::POISON || kind == K::PARALYSIS || kind == K::BLADE_FALL;
}
// True for kinds that block falling pieces until they are removed.
constexpr bool LetsFall(PO_KIND kind) {
    return kind == K::CHAIN1 || kind == K::CHAIN2 || IsIn(kind, K::DEADLEAVES_1, K::DEADLEAVES_4) ||
           kind == K::PARALYSIS || kind == K::BLADE_FALL || kind == K::BLOCK;
}

// Returns the value for a distance, a number of hits or another number. The last entry also counts for higher numbers.
template <size_t N>
constexpr float At(const float (&table)[N], int32_t index) {
    // Numbers below 0 give the first entry. A distance of 9 in a table of 8 gives the last one.
    return table[std::clamp(index, 0, static_cast<int32_t>(N) - 1)];
}
// The blindfold and cleaner tables are both indexed by the current number of blindfolds. As that
// number grows, a blindfold loses value, from 2780 to 2720, and the cleaner gains, from 500 to
// 650.
constexpr float BINOCULARS_UNDER_DISTANCE[] = {3000, 2200, 1900, 1700, 1400, 1200, 1100, 1000},
                STANDARD_DISTANCE[] = {300, 220, 190, 170, 140, 120, 110, 100},
                DOLL_BIG_UNDER_DISTANCE[] = {160, 120, 100, 90, 80, 70, 60, 50},
                WISPFINCH_UNDER_DISTANCE[] = {1000, 120, 100, 90, 80, 70, 60, 50},
                WISPFINCH_RED_UNDER_DISTANCE[] = {180, 120, 100, 90, 80, 70, 60, 50},
                DRAGON_BUG_DISTANCE[] = {400, 350, 290, 270, 240, 220, 210, 200}, BLOCK_HP[] = {2900, 1700, 1500, 1300},
                BLINDFOLD_PRIORITY[] = {2780, 2760, 2740, 2720}, CLEANER_PRIORITY[] = {500, 550, 600, 650};

bool IsStillThere(const PuzzleObject& piece) { return !piece.mDestroyed && !piece.mCrushed && piece.IsStayState(); }

} // namespace

// mPG must be declared before m_AreMakersFinished, because IsBallooMakerFinished already uses it.
// The loop must run before CalcBlockScore, which searches upstream and would find nothing while
// m_AnyCollectable is false.
BoomerangScores::BoomerangScores(PuzzleGame& game) : mPG(game), m_AreMakersFinished(IsBallooMakerFinished()) {
    for (PuzzleObject* piece : game.Cells->mPObjList) m_AnyCollectable |= piece->Data().isCollectable;
    CalcBlockScore();
}

// Makers that are being crushed count as done, so that no boomerang is spent on one too many. If 5
// are needed, 3 are counted and 2 are being crushed, the goal is finished. Without such a goal the
// result is false.
bool BoomerangScores::IsBallooMakerFinished() const {
    const int32_t needed = mPG.Goals->Needed(PO_CONDITION_KIND::BALLOON_MAKER);
    if (needed == 0) return false;
    int32_t count = mPG.Score->mConditionCrushNums[static_cast<int32_t>(PO_CONDITION_KIND::BALLOON_MAKER)];
    for (const PuzzleObject* maker : mPG.Cells->GetPuzzleObjects(K::BALLOON_MAKER, PO_LAYER::NORMAL))
        count += maker->mIsCrushProcessing;
    return count >= needed;
}

// A piece in motion qualifies only if it can take additional hits. Covers are exempt from the last
// test, because they are themselves what has to be hit first; a piece below a cover that bans
// links isn't a target.
bool BoomerangScores::CanHomingTargetPO(PuzzleGame& game, PuzzleObject* po, Vector2Int target) {
    return po && (po->Data().isAddtiveCrushable || po->IsStayState()) && !po->mDestroyed && !po->mCrushed &&
           po->mIsMatchable && po->CanBoomerangTarget(target.x, target.y, true) &&
           (po->mLayer == PO_LAYER::OVERLAY || po->mLayer == PO_LAYER::OVERLAY2 ||
            !game.Matches->IsExistLinkBanOverlay(target.x, target.y));
}

HomingCalData BoomerangScores::Rate(Vector2Int cell, bool isCarpetEnable) {
    HomingCalData hcd{.Cell = cell, .targetPOPos = cell};
    if (PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL)) {
        // Returns before any layer is rated, so covers on a finished maker don't count either.
        if (piece->GetKind() == K::BALLOON_MAKER && m_AreMakersFinished) return hcd;
        hcd.kindNormalLayer = piece->GetKind();
        hcd.targetPOPos = piece->mBoardPos;
        hcd.isCutOffRocket = piece->mIsCutOffRocket && !piece->mCoverd;
    }
    // The order matters: each layer adds to the score and sees whether the layers before it have
    // reached Top.
    for (const PO_LAYER layer : {PO_LAYER::NORMAL, PO_LAYER::OVERLAY, PO_LAYER::OVERLAY2})
        CalBoomerangTargetScore_Condition(hcd, layer);
    // A cell without carpet becomes urgent if the boomerang brings carpet. A score of 30 becomes
    // Top + 180, and Top + 180 becomes Top + 330, without a second Top.
    if (isCarpetEnable && hcd.score > 0 && !mPG.Carpet->IsOnCarpet(cell.x, cell.y))
        hcd.score += (hcd.score > Top ? 0 : Top) + CARPET;
    // What lies below a piece can raise the value of a target, but can't make a target of a cell
    // by itself.
    if (hcd.score <= 0) return hcd;
    for (const PO_LAYER layer : {PO_LAYER::UNDERLAY, PO_LAYER::UNDERLAY2})
        CalBoomerangTargetScore_Condition(hcd, layer);
    hcd.score += CalcScoreUpstreamCollectable(cell, hcd.score);
    return hcd;
}

float BoomerangScores::ForBlocks(Vector2Int cell) const {
    float score = 0;
    for (const BlockScore& block : m_Blocks)
        if (block.Cell == cell) score += block.Score;
    return score;
}

void BoomerangScores::CalcBlockScore() {
    Dict<int32_t, PieceList> groups;
    for (PuzzleObject* block : mPG.Cells->GetPuzzleObjects(K::BLOCK, PO_LAYER::OVERLAY2))
        groups.GetOrAdd(block->mGroup).Add(block);
    for (const auto& [group, all] : groups) {
        // After shuffling, the strict comparison below keeps the first of several equally weak
        // blocks, which makes the choice between them random.
        const PieceList blocks = PuzzleUtil::Shuffle(all);
        PuzzleObject* weakest = blocks.First();
        for (PuzzleObject* block : blocks)
            if (block->mHp < weakest->mHp) weakest = block;
        const Vector2Int cell = weakest->mBoardPos;
        // If the weakest block can't be hit, its group gets no entry.
        if (!CanHomingTargetPO(mPG, weakest, cell)) continue;
        const bool hasWorth = weakest->mHp >= 1 && weakest->mHp <= static_cast<int32_t>(std::size(BLOCK_HP));
        // A block with 2 hits left is worth 1700 + Top, and another Top if something collectable
        // waits upstream. With more than 4 hits left, just the second part counts.
        m_Blocks.Add(
            {cell, (hasWorth ? At(BLOCK_HP, weakest->mHp - 1) + Top : 0) + (IsCollectableUpstream(cell) ? Top : 0)});
    }
}

bool BoomerangScores::IsGoalOpen(const PuzzleObject& piece, Vector2Int cell) const {
    const PO_KIND kind = piece.GetKind();
    // Pieces that carry a material aren't rated as goals here; WorthOfColor handles the material.
    if (!PuzzleUtil::IsPOConditionable(kind) || piece.mMaterialID != 0) return false;
    const PuzzleObject* over = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::OVERLAY2);
    return !(over && over->GetKind() == K::BLOCK) && mPG.Goals->IsOpen(PuzzleUtil::GetPOConditionKind(kind));
}

bool BoomerangScores::IsCollectableUpstream(Vector2Int cell) const {
    PuzzleObject* waiting = nullptr;
    return FindCorrectableUpstream(cell, waiting) >= 0;
}

// Adds the value of one layer to hcd. It must be called in the order that Rate uses, because a
// block on the upper layer overwrites the score of the layers before it.
void BoomerangScores::CalBoomerangTargetScore_Condition(HomingCalData& hcd, PO_LAYER layer) {
    const Vector2Int cell = hcd.Cell;
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, layer);
    if (!piece) return;
    const PO_KIND kind = piece->GetKind();
    if (kind == K::BLOCK) {
        hcd.targetPOPos = piece->mBoardPos;
        // A block hides what is below it. The 1 keeps the cell just above 0, so Rate doesn't drop
        // it; the real value of blocks comes from ForBlocks.
        hcd.score = 1;
    }
    bool isTop = hcd.score >= Top;
    if (CanHomingTargetPO(mPG, piece, cell)) {
        const PuzzleObject* grass = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::UNDERLAY);
        // A trace under grass doesn't count as a goal yet. Worth gives the value to the grass
        // instead, as the grass must go first.
        const bool isHidden = piece->IsTrace && grass && IsGrass(grass->GetKind()) && IsStillThere(*grass);
        // Top is added here only if no layer before has reached it. A piece worth 180 with an open
        // goal lifts a score of 0 to Top + 180.
        if (!isTop && ((!isHidden && IsGoalOpen(*piece, cell)) || (kind != K::BLOCK && IsCollectableUpstream(cell)))) {
            hcd.score += Top;
            isTop = true;
        }
        hcd.score += Worth(*piece, cell, isTop);
        if (layer == PO_LAYER::NORMAL && piece->IsStayState()) AddGimmick(hcd, *piece, isTop);
    }
    if (layer == PO_LAYER::OVERLAY) hcd.kindOverlayLayer = kind;
    if (layer != PO_LAYER::OVERLAY2) return;
    hcd.kindOverlay2Layer = kind;
    const bool isPig = kind == K::SNOUTLE && !piece->mGimmick.IsClearCondition;
    if (!piece->IsStayState() || !(isPig || (kind == K::GRAKK && piece->mHp > 0))) return;
    // isTop may have changed above, so a pig doesn't add a second Top.
    hcd.score += SNOUTLE + (isPig && !isTop ? Top : 0);
    hcd.isSingleNG = cell != piece->mBoardPos;
}

// Returns the value of a coloured piece. If it carries a material or a token it is worth more, and comes first after a
// win.
float BoomerangScores::WorthOfColor(const PuzzleObject& carrier, float plain, float cleared) const {
    // With a plain value of 30, a material or a token gives 31, and both give 32. After a win,
    // cleared replaces the 31, and both give 1 more. A piece that carries nothing keeps the plain
    // value.
    const float carrying = mPG.Flow->mClinchedWin ? cleared : plain + 1;
    if (carrier.mMaterialID != 0) return carrying + static_cast<float>(carrier.IsEventToken);
    return carrier.IsEventToken ? carrying : plain;
}

float BoomerangScores::Worth(PuzzleObject& piece, Vector2Int cell, bool isTop) const {
    const PO_KIND kind = piece.GetKind();
    const BoardCells& cells = *mPG.Cells;
    const float raise = isTop ? 0 : Top;
    // The first rule that fits decides: colours, then covers, then the table, then the kinds that
    // depend on their surroundings. Kinds without a rule are worth 0.
    if (piece.IsColorPO()) return WorthOfColor(piece, COLOR, Top + COLOR);
    if (IsCover(kind)) return WorthOfCover(piece, cell, isTop);
    for (const auto& row : Plain)
        if (IsIn(kind, row.First, row.Last)) return row.Worth;
    const PuzzleObject* below = cells.GetPuzzleObject(cell, PO_LAYER::NORMAL);
    if (IsGrass(kind)) {
        const PuzzleObject* trace = cells.GetPuzzleObject(cell, PO_LAYER::UNDERLAY2);
        return trace && trace->IsTrace && IsStillThere(*trace) ? raise + CLEAR_TARGET : OBSTACLE;
    }
    if (IsIn(kind, K::DEADLEAVES_1, K::DEADLEAVES_4)) {
        if (!below) return 0;
        const PO_KIND hidden = below->GetKind();
        // Leaves are worth as much as what they hide: Top + 180 over one of these kinds, or 180 if
        // the cell has reached Top already, and 40 over anything else.
        const bool isWanted =
            IsDoll(hidden) || IsBigDoll(hidden) || IsIn(hidden, K::SHELL, K::SHELL_X2Y1) || hidden == K::MUSHROOM;
        return isWanted ? raise + CLEAR_TARGET : OBSTACLE;
    }
    switch (kind) {
        // A maker is worth a hit only if the cell has already reached Top.
        case K::BALLOON_MAKER: return isTop ? CRUSHABLE : 0;
        case K::BLINDFOLDER:
        case K::BLINDFOLD: return At(BLINDFOLD_PRIORITY, mPG.Gadgets->NumBlindfoldNow());
        case K::BURROWLET:
        case K::BURROWLET_IN: return below && below->mHp == 2 ? CLEAR_TARGET : Top;
        case K::DRAGON_BUG:
        // Columns further left are more urgent: column 0 gives Top + 400, and from column 7 on it
        // is Top + 200.
        case K::SUPERCELL_STORM: return At(DRAGON_BUG_DISTANCE, piece.mBoardPos.x) + Top;
        case K::SWAMP1:
        case K::SWAMP2:
        // Mud on the swamp has to go first and has its own value in the table, so the swamp adds
        // nothing then.
        case K::SWAMP3: return below && below->GetKind() == K::MUD ? 0 : SWAMP_NO_MUD;
        default: return 0;
    }
}

float BoomerangScores::WorthOfCover(const PuzzleObject& cover, Vector2Int cell, bool isTop) const {
    const PuzzleObject* held = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
    if (!held) return 0;
    const PO_KIND kind = held->GetKind();
    const float raise = isTop ? 0 : Top;
    if (held->IsColorPO()) return WorthOfColor(cover, CHAINED_COLOR, Top + SP);
    if (kind == K::BINOCULARS) return raise + CHAINED_BINOCULARS;
    if (IsDoll(kind) || kind == K::BROWNED_MEAT || kind == K::WISPFINCH_GREEN || kind == K::WISPFINCH_RED)
        return raise + CHAINED_DOLL;
    // With nothing else in the cell the sum is -10, and Rate stops before it looks at the ground.
    return kind == K::BALLOON_MAKER || kind == K::SEED_MAKER ? CHAINED_NONCRUSHABLE : 0;
}

// Adds the value of a gimmick. Single boomerangs only hit large pieces at their lower left cell.
void BoomerangScores::AddGimmick(HomingCalData& hcd, PuzzleObject& piece, bool isTop) const {
    const PO_KIND kind = piece.GetKind();
    const Vector2Int within = hcd.Cell - piece.mBoardPos;
    const float raise = isTop ? 0 : Top;
    if (kind == K::CLEANER) hcd.score += raise + At(CLEANER_PRIORITY, mPG.Gadgets->NumBlindfoldNow());
    else if (kind == K::TANK) hcd.score += TANK;
    else if (kind == K::GRILL_MACHINE && !mPG.Gadgets->IsActionRequested(piece)) hcd.score += Top + GRILLMACHINE;
    else if (IsBerryBush(kind) && !piece.mCoverd && piece.CanAdditiveDamagePos(hcd.Cell.x, hcd.Cell.y)) {
        // Each cell of the bush is a target while there is a berry on it.
        hcd.score += raise + CLEAR_TARGET;
        // Cells of the lower left 2 x 2 are numbered 1 to 4, first up and then to the right. A
        // cell is closed to single boomerangs if its number is higher than the hits left: with 2
        // left, (0, 1) has number 2 and stays open, (1, 0) has number 3 and is closed.
        hcd.isSingleNG = hcd.isSingleNG || (within.x < 2 && within.y < 2 && piece.mHp < within.x * 2 + within.y + 1);
        return;
    } else if (!IsPie(kind)) {
        return;
    }
    hcd.isSingleNG = within != Vector2Int();
}

// Returns the step from this cell to the one that pieces come from. It looks for a neighbour whose
// gravity leads here, and if there are several, the order of the directions decides. Without one,
// the step goes against the cell's own gravity.
Vector2Int BoomerangScores::GetPosTowardMe(const PuzzleBgObject& bgobj) const {
    for (const GRAVITY_DIR dir : {GRAVITY_DIR::D, GRAVITY_DIR::U, GRAVITY_DIR::R, GRAVITY_DIR::L}) {
        const Vector2Int at = bgobj.mBoardPos - StepOf(dir);
        const PuzzleBgObject* neighbour = mPG.Cells->GetBgObject(at.x, at.y);
        if (neighbour && neighbour->mGravityDir == dir) return at - bgobj.mBoardPos;
    }
    return Vector2Int() - StepOf(bgobj.mGravityDir);
}

// Follows the way of falling pieces backwards and returns the number of cells between this one and
// the first piece worth collecting: 0 if it is the next one upstream. Returns -1 and sets poTarget
// to null if there is none or the way is blocked.
int32_t BoomerangScores::FindCorrectableUpstream(Vector2Int cell, PuzzleObject*& poTarget) const {
    const BoardCells& cells = *mPG.Cells;
    poTarget = nullptr;
    if (!m_AnyCollectable) return -1;
    const PuzzleBgObject* at = cells.GetBgObject(cell.x, cell.y);
    // Warps can form rings, so the number of steps is limited by the size of the board.
    for (int32_t steps = 0, left = cells.FieldArraySizeX * cells.FieldArraySizeY; at && left > 0; --left) {
        const WarpInfo* warp = at->IsWarpOut() ? mPG.Layout->GetWarpInfo(at->mWarpIndex) : nullptr;
        // Behind a warp exit the way goes on at its entrance.
        Vector2Int up = warp && warp->warpInBgObj ? warp->warpInBgObj->mBoardPos : at->mBoardPos + GetPosTowardMe(*at);
        // Cells that pieces just pass through are skipped and don't count as steps. They use up
        // the same limit, so this loop ends as well.
        for (; left > 0; --left) {
            const PuzzleBgObject* passed = cells.GetBgObject(up.x, up.y);
            if (!passed || !passed->mIsThrough) break;
            up = up - StepOf(passed->mGravityDir);
        }
        at = cells.GetBgObject(up.x, up.y);
        // Ends at the start cell, which means a ring, at the edge of the board and at cells that
        // aren't normal.
        if (up == cell || !at || at->mKind != BG_KIND::NORMAL) return -1;
        if (!cells.IsThroughOverlay(up.x, up.y, PO_SIZE::X1Y1, false)) {
            const PuzzleObject* over = cells.GetUpperOverlayPuzzleObject(up.x, up.y, true, false);
            // Covers that can be removed don't end the search, since the piece can fall once they
            // are gone.
            if (!over || !LetsFall(over->GetKind())) return -1;
        }
        PuzzleObject* piece = cells.GetPuzzleObject(up, PO_LAYER::NORMAL);
        PO_CONDITION_KIND goal{};
        if (piece && piece->mIsMovable && piece->Data().isCollectable &&
            PuzzleUtil::GetPointablePOConditionKind(piece->GetKind(), goal)) {
            poTarget = piece;
            return steps;
        }
        ++steps;
    }
    return -1;
}

// Values a cell by how close a waiting piece is to its goal. The distance is the steps up to the
// piece plus those down to the fall point: a doll directly upstream with the fall point 2 cells
// away gives 190. Blocked cells and cells without a fall point give 0.
float BoomerangScores::CalcScoreUpstreamCollectable(Vector2Int cell, float score) const {
    PuzzleObject* waiting = nullptr;
    const int32_t above = FindCorrectableUpstream(cell, waiting);
    if (above < 0) return 0;
    const PuzzleObject* over = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::OVERLAY2);
    const int32_t below = mPG.Falls->GetDistToFallPoint(cell.x, cell.y);
    if (below < 0 || (over && over->GetKind() == K::BLOCK)) return 0;
    const PO_KIND kind = waiting->GetKind();
    const int32_t distance = above + below;
    if (IsDoll(kind) || kind == K::BROWNED_MEAT) return At(STANDARD_DISTANCE, distance);
    if (kind == K::BINOCULARS) return At(BINOCULARS_UNDER_DISTANCE, distance);
    if (kind == K::WISPFINCH_GREEN) return At(WISPFINCH_UNDER_DISTANCE, distance);
    if (kind == K::WISPFINCH_RED) return At(WISPFINCH_RED_UNDER_DISTANCE, distance);
    if (!IsBigDoll(kind)) return 0;
    // The waiting piece is two cells wide. If nothing can be done about the other cell, this one decides.
    const Vector2Int within = cell - waiting->mBoardPos;
    // Finds the other cell that holds up the piece: if this one is under its left column, the
    // other is to the right, and the reverse. If the piece comes from the side, the rows are
    // compared instead.
    Vector2Int beside = cell;
    if (within.x == 0 || within.x == 1) beside.x += within.x ? -1 : 1;
    else beside.y += within.y ? -1 : 1;
    // Applies only if the piece is directly upstream and the cell hasn't reached Top by itself, so
    // that Top isn't added twice.
    const bool isLast = above == 0 && score < Top &&
                        !CanHomingTargetPO(mPG, mPG.Cells->GetPuzzleObject(beside, PO_LAYER::NORMAL), beside);
    return At(DOLL_BIG_UNDER_DISTANCE, distance) + (isLast ? Top : 0);
}
