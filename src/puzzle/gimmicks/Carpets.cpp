/*
 * Keeps one state for each cell of the field: carpet can't lie there, could lie there, or lies
 * there. InitCarpetStateMap builds this map from the carpet pieces on the board and then gives
 * those pieces up, so from there on the map alone decides. SpawnCarpet turns a free cell into a
 * laid one and scores it at once, while the tile map is just the picture and catches up later
 * through the clock.
 */
#include "puzzle/gimmicks/Carpets.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleBoardUtil.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "engine/draw/TileMap.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;

void Carpets::InitCarpetStateMap() {
    const BoardCells& cells = *mPG.Cells;
    // Cells that none of the steps below reaches stay Invalid, and SpawnCarpet refuses them.
    mCarpetStateMap.assign(static_cast<size_t>(cells.FieldArraySizeX) * cells.FieldArraySizeY, CarpetState::Invalid);
    m_Placable = List<int32_t>::Empty();
    if (mCarpetTileMap) mCarpetTileMap->Clear();
    for (PuzzleObject* piece : cells.mPObjList) {
        if (piece->mLayer != PO_LAYER::UNDERLAY || piece->GetKind() != PO_KIND::CARPET) continue;
        *Find(piece->mBoardPos) = CarpetState::Laid;
        SetCarpetTileMap(piece->mBoardPos);
        piece->SetState(PuzzleObject::STATE::DESTROYWAIT); // replaced by mCarpetStateMap
    }
    // A cell counts for the first phase that shows it, because it is no longer Invalid afterwards.
    // If phases 0 and 1 both contain a cell, just m_Placable[0] grows.
    for (int32_t phase = 0; phase < cells.mBoardPhaseData.Count(); ++phase) {
        int32_t& count = m_Placable.Add(0);
        for (int32_t x = 0; x < cells.FieldArraySizeX; ++x)
            for (int32_t y = 0; y < cells.FieldArraySizeY; ++y) {
                CarpetState& state = *Find({x, y});
                if (state != CarpetState::Invalid || !cells.IsPlacableBG(x, y, PO_SIZE::X1Y1) ||
                    !cells.CheckOnBoard(static_cast<float>(x), static_cast<float>(y), phase))
                    continue;
                const PuzzleObject* piece = cells.GetPuzzleObject(x, y, PO_LAYER::NORMAL);
                const PO_KIND kind = piece ? piece->GetKind() : PO_KIND::NONE;
                // Cells under these makers stay Invalid, so they are not part of the count and
                // can't get carpet later.
                if (kind == PO_KIND::BALLOON_MAKER || kind == PO_KIND::SEED_MAKER) continue;
                state = CarpetState::None;
                ++count;
            }
    }
}

int32_t Carpets::GetCarpetPlacablePosNum(int32_t phase) const {
    // Gives 0 for an unknown phase, and for all phases before InitCarpetStateMap has run.
    return phase >= 0 && phase < m_Placable.Count() ? m_Placable[phase] : 0;
}

Carpets::CarpetState* Carpets::Find(Vector2Int cell) {
    // With a width of 9, cell (4, 2) has index 2 * 9 + 4 = 22. A negative coordinate wraps to a
    // meaningless index here, but IsInField is tested before the index is used. The size test
    // covers calls made while the map is still empty.
    const auto index = static_cast<size_t>(cell.y) * mPG.Cells->FieldArraySizeX + cell.x;
    return mPG.Cells->IsInField(cell.x, cell.y) && index < mCarpetStateMap.size() ? &mCarpetStateMap[index] : nullptr;
}

Carpets::CarpetState Carpets::GetCarpetState(int32_t x, int32_t y) const {
    const CarpetState* state = const_cast<Carpets*>(this)->Find({x, y});
    // A cell off the board reads as Invalid even if its entry is Laid, so IsOnCarpet is false for
    // it.
    return state && mPG.Cells->CheckOnBoard({x, y}) ? *state : CarpetState::Invalid;
}

bool Carpets::IsOnCarpet(const MatchInfo& info) const {
    const auto isOnIt = [this](Vector2Int cell) { return IsOnCarpet(cell.x, cell.y); };
    // For a combo, one matched piece on carpet is enough, and triggerPO isn't looked at. Other
    // matches need a triggerPO.
    if (info.IsComboMatch())
        return info.matchedPOs.Find([&](const PuzzleObject* piece) { return isOnIt(piece->mBoardPos); }) != nullptr;
    // A special piece also spreads the carpet if it was just moved from a cell with carpet.
    if (isOnIt(info.triggerPO->mBoardPos)) return true;
    return info.triggerPO->mMoveInfoList.Find(
               [&](const MoveInfo& move) { return isOnIt(move.startpos) || isOnIt(move.distpos); }) != nullptr;
}

void Carpets::SpawnCarpet(Vector2Int cell, float delay) {
    // Keeps a cell from being scored twice, and ensures that Find doesn't return null below.
    if (GetCarpetState(cell.x, cell.y) != CarpetState::None) return;
    *Find(cell) = CarpetState::Laid;
    mPG.Score->AddCrushNum(PO_KIND::CARPET, PO_FORM::NORMAL, 1, true);
    if (!mCarpetTileMap) return;
    constexpr float Unrolling = 0.15f;
    const auto unroll = [](PuzzleGame& game, const PuzzleEffects::Later& later) {
        game.Effects->Show(AddressableKeyEnum::EfcCarpetGenerate, later.From);
    };
    mPG.Effects->ShowLater(
        {.Delay = delay, .Show = unroll, .From = mPG.Cells->GetDefaultCoords(cell) + Vector3(0, 0, 0.2f)});
    // The tile appears 0.15 after the effect starts: with a delay of 0.5, at 0.65. The state is
    // Laid from the call on, so another match in between changes nothing.
    mPG.Clock->AddPuzzleInvoke(delay + Unrolling, {&mPG, [this, cell] { SetCarpetTileMap(cell); }});
}

void Carpets::SetCarpetTileMap(Vector2Int cell) {
    if (!mCarpetTileMap) return;
    const auto tiles = ResManager::Instance()->GetAddressableCacheAsset<PuzzleObjectExchangeDatas>(
        AddressableKeyEnum::BLTIN_PuzzleObjectExchangeData);
    const Vector2Int at = PuzzleBoardUtil::PosToTileMapPos(cell);
    if (tiles) mCarpetTileMap->SetTile({at.x, at.y, 0}, tiles->mCarpetNormalTile);
}
