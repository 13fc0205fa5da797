#include "puzzle/gimmicks/Gimmicks.h"

#include "puzzle/board/BoardPlacement.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

bool Gimmicks::IsCloud(const PuzzleObject* po) const {
    return po && po->mLayer == PO_LAYER::SPECIAL && po->GetKind() >= PO_KIND::CLOUD_1x1 &&
           po->GetKind() <= PO_KIND::CLOUD_8x6;
}

void Gimmicks::ReturnCovered_POCrush(PuzzleObject* po) {
    mPG.Placement->UnCoverLayer(po->mBoardPos.x, po->mBoardPos.y, po->Data().mSize);
    PieceList& changed = mPG.Placement->mTempCoverChangeList;
    for (PuzzleObject* piece : changed) piece->CoverAnimeStart();
    changed.Clear();
}

// No gimmick acts by itself yet.
bool Gimmicks::IsGimmickPerforming(bool) const { return false; }
bool Gimmicks::IsActionPOPlaying() const { return false; }
bool Gimmicks::IsReadyActionPO() const { return false; }
bool Gimmicks::IsReadyActionGimmik() const { return false; }
bool Gimmicks::RequestAction(PuzzleObject&) { return false; }
bool Gimmicks::IsActionRequested(const PuzzleObject&) const { return false; }
void Gimmicks::CheckActionPOMove() {}
bool Gimmicks::IsCoverdByBlindfoldUnits(const PuzzleObject*) const { return false; }
int32_t Gimmicks::NumBlindfoldNow() const { return 0; }
void Gimmicks::PlaceLessonBlindfold(Vector2Int) {}
void Gimmicks::LoadNekoCannon(PuzzleObject&) {}
bool Gimmicks::SetCannonTarget(Vector2Int) { return false; }
