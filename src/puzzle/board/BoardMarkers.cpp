/*
 * Places marker views for fall points, generators of special pieces and warp ends on the finished
 * board, and later shows, hides or animates them. Create drops what an earlier board left and then
 * walks the fall points, the spawn points and the warp slots. Markers of the first two kinds are
 * stored with their cell, so that Show can find them, while warp ends are stored by warp index for
 * PlayWarpingAnimation. Masks beside the warp ends are touched again only by Clear.
 */
#include "puzzle/board/BoardMarkers.h"

#include "assets/AddressableKeyEnum.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/define/Motion.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObjectGOSpplyBox.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
namespace Key = AddressableKeyEnum;

namespace {

constexpr float Turns[] = {0, 270, 90, 180}; // by GRAVITY_DIR

} // namespace

void BoardMarkers::Clear() {
    for (const Marker& marker : m_Points)
        if (marker.Object) Destroy(marker.Object);
    for (const Ref<SceneObject>& mask : m_Masks)
        if (mask) Destroy(mask);
    // The array keeps its size, so its slots are set to null, while the two vectors are simply
    // cleared. PlayWarpingAnimation takes a null slot as a warp without a view.
    for (auto& warp : mWarpGOArray)
        for (Ref<SceneObject>& end : warp)
            if (end) Destroy(std::exchange(end, nullptr));
    m_Points.clear();
    m_Masks.clear();
}

void BoardMarkers::Create() {
    Clear();
    for (const PuzzleBgObject* cell : mPG.Cells->mFallPoints) MarkFallPoint(*cell);
    for (PuzzleBgObject* cell : mPG.Cells->mSpawnPoints) MarkGenerator(*cell);
    for (int32_t i = 0; i < PUZZLE_MAX_WARPIDX; ++i) {
        const WarpInfo& warp = *mPG.Layout->GetWarpInfo(i);
        MarkWarp(warp.warpInBgObj, true, i);
        MarkWarp(warp.warpOutBgObj, false, i);
    }
}

void BoardMarkers::MarkFallPoint(const PuzzleBgObject& cell) {
    // Indexed by GRAVITY_DIR like Turns, so a change in the order of that enum must be carried
    // into both tables.
    static constexpr Vector3 Offsets[] = {{0, 0.17f, 0}, {0.13f, 0, 0}, {-0.13f, 0, 0}, {0, -0.13f, 0}};
    const auto dir = static_cast<size_t>(cell.mGravityDir);
    const Vector3 at = mPG.Cells->GetDefaultCoords(cell.mBoardPos) + Offsets[dir];
    if (const auto made = mPG.Views->Place(Key::FallPoint, at, Turns[dir])) m_Points.push_back({made, cell.mBoardPos});
}

// Shows the kinds of special pieces that this generator sends, if there are any.
void BoardMarkers::MarkGenerator(PuzzleBgObject& cell) {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return;
    for (const auto& group : stage->mSPSpawnDataGroups) {
        // The first group that has the cell's id and is used by generators decides. Later groups
        // are not looked at, even if this one sends nothing but colored pieces.
        if (!group || group->Id != cell.mGeneratorGroupId || !group->IsUseGenerator) continue;
        List<PO_KIND> kinds = List<PO_KIND>::Empty();
        for (const auto& entry : group->SPSpawnDatas)
            if (entry && !PuzzleUtil::IsColorPOKind(entry->Kind)) kinds.Add(entry->Kind);
        if (kinds.IsEmpty()) return;
        // Set before the view is made, so the cell keeps the flag even if Place returns nothing.
        cell.mIsSpplyBox = true;
        const auto box = mPG.Views->Place(Key::PuzzleObjectGOSpplyBox, mPG.Cells->GetDefaultCoords(cell.mBoardPos));
        if (!box) return;
        if (const auto icons = box->GetComponent<PuzzleObjectGOSpplyBox>()) icons->Setup(kinds);
        m_Points.push_back({box, cell.mBoardPos});
        return;
    }
}

void BoardMarkers::MarkWarp(const PuzzleBgObject* cell, bool in, int32_t index) {
    if (!cell) return;
    const auto dir = static_cast<size_t>(cell->mGravityDir);
    const int32_t key = in ? Key::WarpInObjectGO : Key::WarpGO;
    mWarpGOArray[index][in ? 0 : 1] = mPG.Views->Place(key, mPG.Cells->GetDefaultCoords(cell->mBoardPos), Turns[dir]);
    const Vector2Int step = StepOf(cell->mGravityDir);
    // The mask lies one step beyond the entrance along gravity, and one step before the exit. With
    // a step of (0, -1), an entrance at (3, 5) masks (3, 4) and an exit at (3, 5) masks (3, 6).
    SetWarpMask(in ? cell->mBoardPos + step : cell->mBoardPos - step, cell->mGravityDir);
}

// Adds a mask that hides pieces while they slip into or out of a warp. Only for cells without pieces of their own.
void BoardMarkers::SetWarpMask(Vector2Int cell, GRAVITY_DIR dir) {
    // Asks whether a cell is made for pieces, not whether one lies there now.
    const auto hasPieces = [&](int32_t x, int32_t y) {
        const PuzzleBgObject* beside = mPG.Cells->GetBgObject(cell.x + x, cell.y + y);
        return beside && beside->mIsPlacable;
    };
    if (hasPieces(0, 0)) return;
    const auto mask = mPG.Views->Place(Key::WarpMask, mPG.Cells->GetDefaultCoords(cell));
    if (!mask) return;
    m_Masks.push_back(mask);
    // Between two cells with pieces, a smaller mask leaves room for both.
    const bool isUpright = dir == GRAVITY_DIR::D || dir == GRAVITY_DIR::U;
    if (isUpright && hasPieces(0, 1) && hasPieces(0, -1)) mask->GetTransform()->SetLocalScale({1, 0.5f, 1});
    if (!isUpright && hasPieces(1, 0) && hasPieces(-1, 0)) mask->GetTransform()->SetLocalScale({0.8f, 1, 1});
}

void BoardMarkers::Show(Vector2Int cell, bool isShown) {
    for (const Marker& marker : m_Points)
        if (marker.Cell == cell && marker.Object) marker.Object->SetActive(isShown);
}

void BoardMarkers::PlayWarpingAnimation(int32_t widx, bool in) {
    if (widx < 0 || widx >= PUZZLE_MAX_WARPIDX || !mWarpGOArray[widx][in ? 0 : 1]) return;
    const Ref<Transform> marker = mWarpGOArray[widx][in ? 0 : 1]->GetTransform(), base = marker->Find("Base");
    const Ref<Transform> shown = base ? base : marker;
    // Finishes a pulse that is still running and restores the scale, since a second piece may pass
    // before the first pulse ends and would otherwise start from an enlarged marker.
    CompleteTweens(shown);
    shown->SetLocalScale({1, 1, 1});
    TweenScale(shown, {1.4f, 1.4f, 1}, 0.15f).SetEase(Ease::OutSine).SetLoops(2, Loops::YoYo);
}
