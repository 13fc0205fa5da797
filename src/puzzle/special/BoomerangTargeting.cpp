/*
 * Turns the rated cells of the board into ordered target lists for boomerangs.
 * CalcBoomerangTargets keeps the cells that have a value, and the three searches start from its
 * result. They either drop cells that a single hit can't use, or replace each score by a sum over
 * a line or a square. The lists put water vortices first and then go by falling score, so callers
 * can work from the front. TakeTarget then uses such a list up.
 */
#include "puzzle/special/BoomerangTargeting.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/BoomerangFlights.h"

using namespace Define::Puzzle;

namespace {

using Targets = BoomerangTargeting::Targets;

bool IsUnderLeaves(const HomingCalData& target) {
    return target.kindOverlayLayer >= PO_KIND::DEADLEAVES_1 && target.kindOverlayLayer <= PO_KIND::DEADLEAVES_4;
}

// Sorts targets by their value. Water vortices come first, since they draw in everything that flies.
Targets InOrder(const Targets& found) {
    // The shuffle makes targets of equal score come out in random order instead of the order of
    // the board scan.
    Targets targets = PuzzleUtil::Shuffle(found);
    targets.Sort([](const HomingCalData& a, const HomingCalData& b) {
        const bool isVortex = a.kindNormalLayer == PO_KIND::WATER_VORTEX;
        if (isVortex != (b.kindNormalLayer == PO_KIND::WATER_VORTEX)) return isVortex;
        return a.score > b.score;
    });
    return targets;
}

// Returns the value of a rocket that starts at this target. Only counts the part of the line up to the next stop on
// each side.
float ScoreUpToStops(const Targets& line, const HomingCalData& start, int32_t Vector2Int::*along) {
    float score = start.score;
    for (const int32_t step : {-1, 1}) {
        // The nearest stop needs a pass of its own, because the line is sorted by score and not by
        // position. With the start at 4 and stops at 2, 7 and 8, the cells from 2 to 7 count, both
        // stops included. Without a stop the whole side counts.
        int32_t stop = step > 0 ? INT32_MAX : INT32_MIN;
        for (const HomingCalData& other : line) {
            const int32_t at = other.Cell.*along;
            if (other.isCutOffRocket && (at - start.Cell.*along) * step > 0)
                stop = step > 0 ? std::min(stop, at) : std::max(stop, at);
        }
        for (const HomingCalData& other : line) {
            const int32_t at = other.Cell.*along;
            if ((at - start.Cell.*along) * step > 0 && (step > 0 ? at <= stop : at >= stop)) score += other.score;
        }
    }
    return score;
}

} // namespace

BoomerangTargeting::BoomerangTargeting(PuzzleGame& game)
    : PuzzleConcern(game), Flights(std::make_unique<BoomerangFlights>(game)) {}

// Defined here because deleting Flights needs the complete type, which the header only declares.
BoomerangTargeting::~BoomerangTargeting() = default;

Targets BoomerangTargeting::CalcBoomerangTargets(bool isCarpetEnable) const {
    BoomerangScores scores(mPG);
    Targets found = Targets::Empty();
    for (const Vector2Int cell : mPG.Cells->PhaseArea()) {
        if (!mPG.Cells->CheckOnBoard(cell) || !mPG.Cells->IsPlacableBG(cell.x, cell.y, PO_SIZE::X1Y1)) continue;
        HomingCalData target = scores.Rate(cell, isCarpetEnable);
        // This comes before the block bonus, so the bonus alone can't make a cell a target.
        if (target.score <= 0) continue;
        // All cells of a large piece have the same value.
        PuzzleObject* over = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::OVERLAY2);
        // If the cells rate 5, 8 and 6 without bonuses, the second lifts the first to 8 and the
        // third is lifted to 8 as well.
        if (over && over->Data().mSize != PO_SIZE::X1Y1 && over->Data().isAddtiveCrushable)
            for (HomingCalData& other : found)
                if (other.kindNormalLayer == target.kindNormalLayer && other.targetPOPos == target.targetPOPos)
                    other.score = target.score = std::max(other.score, target.score);
        target.score += scores.ForBlocks(cell);
        found.Add(target);
    }
    return InOrder(found);
}

Targets BoomerangTargeting::SearchBoomerangTargets(bool isCarpetEnable) const {
    Targets targets = CalcBoomerangTargets(isCarpetEnable);
    targets.RemoveIf([](const HomingCalData& target) { return target.isSingleNG; });
    return targets;
}

Targets BoomerangTargeting::SearchBoomerangLineTargets(bool isCarpetEnable, bool isVertical) const {
    const auto along = isVertical ? &Vector2Int::y : &Vector2Int::x,
               across = isVertical ? &Vector2Int::x : &Vector2Int::y;
    const Targets all = CalcBoomerangTargets(isCarpetEnable);
    Targets targets = all, line;
    for (HomingCalData& target : targets) {
        line.Clear();
        float beside = 0;
        for (const HomingCalData& other : all) {
            const int32_t away = std::abs(other.Cell.*across - target.Cell.*across);
            if (away == 0) line.Add(other);
            // Leaves in the two neighbouring lines count along their full length, as stops only
            // limit the target's own line.
            if (away == 1 && IsUnderLeaves(other)) beside += other.score;
        }
        target.score = ScoreUpToStops(line, target, along) + beside;
    }
    return InOrder(targets);
}

Targets BoomerangTargeting::SearchBoomerangBombTargets(bool isCarpetEnable) const {
    constexpr int32_t Reach = 3;
    const Targets all = CalcBoomerangTargets(isCarpetEnable);
    Targets targets = all;
    for (HomingCalData& target : targets) {
        target.score = 0;
        for (const HomingCalData& other : all) {
            const Vector2Int away = other.Cell - target.Cell;
            const bool isNear = std::abs(away.x) <= Reach && std::abs(away.y) <= Reach;
            // Offsets of up to 2 give at most 4 + 4 = 8 and pass, while an offset of 3 gives at
            // least 9. So everything in the 5 by 5 square counts, but in the ring around it only
            // cells under leaves do.
            const bool isHit = away.x * away.x + away.y * away.y < Reach * Reach;
            if (isNear && (isHit || IsUnderLeaves(other))) target.score += other.score;
        }
    }
    return InOrder(targets);
}

HomingCalData BoomerangTargeting::TakeTarget(Targets& list) const {
    const HomingCalData target = list.First();
    PuzzleObject* piece = mPG.Cells->GetUpperPuzzleObject(target.Cell.x, target.Cell.y);
    // A vortex can be the target of any number of boomerangs.
    if (piece && piece->GetKind() == PO_KIND::WATER_VORTEX) return target;
    list.RemoveAt(0);
    if (!piece || piece->Data().isAddtiveCrushable || piece->Data().mSize == PO_SIZE::X1Y1) return target;
    const Vector2Int size = POSizeTbl[static_cast<int32_t>(piece->Data().mSize)];
    // Drops the cells that the same piece covers: for a 2 by 2 piece at (3, 4), those from (3, 4)
    // to (4, 5). Pieces with additive crushing returned above and keep theirs, so more boomerangs
    // can go there.
    list.RemoveIf([&](const HomingCalData& other) {
        const Vector2Int within = other.Cell - target.targetPOPos;
        return within.x >= 0 && within.y >= 0 && within.x < size.x && within.y < size.y;
    });
    return target;
}
