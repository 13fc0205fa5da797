/*
 * Shows gusts of wind that run along the board's lines of gravity while it is at rest, and nudges
 * the pieces they pass. CreateGravityLine has to run after Reset and once the cells exist, since
 * without lines the update does nothing. The update then counts down while the board is still, and
 * each run schedules one delayed gust per cell with the stage clock.
 */
#include "puzzle/board/GravityLines.h"

#include "assets/AddressableKeyEnum.h"
#include "engine/objects/Transform.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/define/Motion.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/PuzzlePoolObject.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageClock.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

constexpr float Calm = 5;          // seconds between two runs of the effect
constexpr float CellDelay = 0.01f; // seconds from one cell of a line to the next
constexpr float GRAVITY_SPRING_POWER = 0.05f;

} // namespace

void GravityLines::Reset() {
    mGravityLines.Clear();
    // This short first wait holds only while the board stays at rest. An update that finds it
    // moving raises the timer to Calm.
    mGravityEffectTimer = 0.25f;
}

// Each cell leads to the next one. Lines begin at cells to which no other cell leads. The remaining cells form rings.
void GravityLines::CreateGravityLine() {
    const BoardCells& cells = *mPG.Cells;
    const auto blows = [&](Vector2Int at) {
        const PuzzleBgObject* cell = cells.GetBgObject(at.x, at.y);
        return cell && cell->mIsGravityEffect;
    };
    // Valid only for a cell that blows, since the background is used without a null check.
    const auto next = [&](Vector2Int at) { return at + StepOf(cells.GetBgObject(at.x, at.y)->mGravityDir); };
    const auto isFed = [&](Vector2Int at) {
        for (const Vector2Int step : GravityTbl)
            if (blows(at + step) && next(at + step) == at) return true;
        return false;
    };
    mGravityLines.Clear();
    Set<int32_t> seen;
    const auto keyOf = [&](Vector2Int at) { return at.x * cells.FieldArraySizeY + at.y; };
    // The first pass takes the lines that have a beginning. What it leaves unseen lies on rings,
    // which the second pass enters at the first cell it meets.
    for (const bool areRings : {false, true})
        for (int32_t y = 0; y < cells.FieldArraySizeY; ++y)
            for (int32_t x = 0; x < cells.FieldArraySizeX; ++x) {
                Vector2Int at{x, y};
                if (!blows(at) || (!areRings && isFed(at))) continue;
                Line line = Line::Empty();
                // Adding to seen fails for a cell already taken. This closes a ring after one
                // round, and where two lines join, the later one stops before the shared part.
                for (; blows(at) && seen.Add(keyOf(at)); at = next(at))
                    line.Add({at, cells.GetBgObject(at.x, at.y)->mGravityDir});
                if (!line.IsEmpty()) mGravityLines.Add(line);
            }
}

void GravityLines::UpdateGravityEffect(float deltatime, bool force) {
    if (GetStageContext().PuzzleSkip || mGravityLines.IsEmpty()) return;
    const bool isStill = mPG.Tick->mIsAllStop && !mPG.Placement->mBoardDirty;
    if (isStill) mGravityEffectTimer -= deltatime;
    const bool isDue = force || (isStill && mGravityEffectTimer <= 0);
    if (isDue) MakeGravityEffects();
    // Any movement restarts the full wait, so the effect needs 5 seconds of unbroken rest. A
    // forced run restarts it as well.
    if (isDue || !isStill) mGravityEffectTimer = Calm;
}

void GravityLines::MakeGravityEffects() {
    for (const Line& line : mGravityLines) {
        float delay = 0;
        for (const GrvEftMoveInfo& at : line) {
            // A skipped cell adds no delay, so the gust crosses gaps without a pause. The third
            // cell that is shown starts at 0.02 seconds, and every line starts at 0.
            if (!mPG.Cells->IsPlacableBG(at.pos.x, at.pos.y, PO_SIZE::X1Y1)) continue;
            // The cell is captured by value because the call comes later, when the loop variable
            // is gone.
            mPG.Clock->AddPuzzleInvoke(delay, {&mPG, [this, at] { Blow(at); }});
            delay += CellDelay;
        }
    }
    onPlayGravitySE();
}

// Runs after its delay, so it looks up the piece that is in the cell by then. The piece is pushed
// even if no effect object could be created.
void GravityLines::Blow(GrvEftMoveInfo at) {
    static constexpr float Degrees[] = {0, -90, 90, 180}; // by GRAVITY_DIR
    const auto dir = static_cast<size_t>(at.grvdir);
    if (const auto wind = mPG.Effects->CreatePuzzlePoolObject(AddressableKeyEnum::Ef_PuzzleGravityWind, nullptr,
                                                              mPG.Cells->GetDefaultCoords(at.pos))) {
        wind->GetTransform()->SetLocalEulerAngles({0, 0, Degrees[dir]});
        wind->EndWithAnimation();
    }
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(at.pos, PO_LAYER::NORMAL);
    if (piece && piece->CanMove() && piece->Data().mSize == PO_SIZE::X1Y1)
        piece->SetSlowSpring(GRAVITY_SPRING_POWER, GravityV3Tbl[dir], true);
}
