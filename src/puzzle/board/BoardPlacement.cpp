/*
 * Keeps the pieces and the cells they lie on in step: pieces come from a pool, are written into
 * the cells of their layer, and are taken out again when they move or die. Placing and removing
 * are separate, so a move needs a removal first and a placement after it. Changes that aren't
 * trials raise the dirty flags. A destroyed piece leaves its cells at once but stays in mPObjList
 * until BoardTick hands it to Recycle. Covering an area changes the state of the pieces and
 * background tiles below it without moving anything.
 */
#include "puzzle/board/BoardPlacement.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/Refill.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectPool.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageLessons.h"

using namespace Define::Puzzle;

namespace {

// Calls act for all cells that a piece of this size covers, column by column.
template <class Do>
void ForEach(Vector2Int at, PO_SIZE size, Do act) {
    const Vector2Int cells = POSizeTbl[static_cast<int32_t>(size)];
    for (int32_t i = 0; i < cells.x; ++i)
        for (int32_t j = 0; j < cells.y; ++j) act(at.x + i, at.y + j);
}

bool IsLeaves(PO_KIND kind) { return kind >= PO_KIND::DEADLEAVES_1 && kind <= PO_KIND::DEADLEAVES_4; }

} // namespace

BoardPlacement::BoardPlacement(PuzzleGame& game)
    : PuzzleConcern(game), mPuzzleObjectPool(std::make_unique<PuzzleObjectPool>()) {}
// Defined here because the header only declares PuzzleObjectPool, and the unique_ptr needs the
// full type to delete it.
BoardPlacement::~BoardPlacement() = default;

void BoardPlacement::Reset() {
    // Recycle leaves mPObjList alone, so the loop stays valid and the list is cleared afterwards.
    // Pieces that linger after their destruction are in a list of BoardTick, whose Reset returns
    // them.
    for (PuzzleObject* piece : mPG.Cells->mPObjList) Recycle(piece);
    mPG.Cells->mPObjList.Clear();
    mTempCoverChangeList.Clear();
    mBoardDirty = mNeedCheckShuffle = mBgRefreshRequest = false;
    UniquePOCounter = 0;
}

void BoardPlacement::Recycle(PuzzleObject* po) {
    mPG.Input->OnUpPuzzleObject(po); // the finger may still touch the object when it is used for another piece
    mPG.Selection->Forget(po);
    po->DetachFollowPuzzleObject();
    po->StopFlight();
    po->DestroyEventToken();
    mPG.Views->DestroyPuzzleObjectGO(po);
    // Comes last, since the pool may hand the object out again, and by then the links of the old
    // piece must be gone.
    mPuzzleObjectPool->Set(po);
}

PuzzleObject* BoardPlacement::CreatePuzzleObject(PO_KIND kind, PO_FORM form, Vector2Int pos, PO_LAYER layer,
                                                 float birthdelaytime, bool initmaterial) {
    PuzzleObject* piece = mPuzzleObjectPool->Get(mPG);
    piece->Init(++UniquePOCounter, kind, form, pos, layer, birthdelaytime);
    const PO_SIZE size = piece->Data().mSize;
    if (kind == PO_KIND::RAGE_TONIC && mPG.Lessons->mWaitRageTonicTutorial) piece->mIsSPCrushable = false;
    // A leaf also creates an underlay on its cell. The inner call finishes first, so the underlay
    // enters mPObjList ahead of the leaf, although its id is the higher one.
    if (IsLeaves(kind))
        CreatePuzzleObject(PO_KIND::DEADLEAVES_BG, PO_FORM::NORMAL, pos, PO_LAYER::UNDERLAY, birthdelaytime, false);
    // Runs before Enter, so the new piece is not in the cells yet and can't be marked as covered
    // by itself.
    if (kind == PO_KIND::DRAGON_BUG || kind == PO_KIND::SUPERCELL_STORM) CoverLayer(pos.x, pos.y, size);

    // If there is no room for the piece, it exists without being on any cell.
    if (mPG.Gadgets->IsCloud(piece) || kind == PO_KIND::DRAGON_BUG ||
        IsPlacable(pos.x, pos.y, layer, size, piece, false))
        Enter(piece, pos, layer, false);
    mPG.Views->CreateView(piece, initmaterial);
    if (birthdelaytime > 0) piece->SetDisplay(false);
    piece->InitEventToken();

    // Sorts by cell. Pieces with the same cell are sorted by age.
    PieceList& all = mPG.Cells->mPObjList;
    all.Add(piece);
    // Goes column by column: (1, 5) comes before (2, 0). Pieces on one cell compare as equal, so
    // their order by age holds only if Sort keeps equal entries in sequence.
    all.Sort([](const PuzzleObject* a, const PuzzleObject* b) {
        return a->mBoardPos.x != b->mBoardPos.x ? a->mBoardPos.x < b->mBoardPos.x : a->mBoardPos.y < b->mBoardPos.y;
    });
    PieceCounts& counts = *mPG.Counts;
    ++counts.mPOKindNums[static_cast<int32_t>(kind)];
    counts.mPOColorNum += piece->IsColor;
    counts.mPOSPKindNum += piece->IsSPKind;
    return piece;
}

bool BoardPlacement::IsPlacable(int32_t x, int32_t y, PO_LAYER layer, PO_SIZE size, const PuzzleObject* excludePO,
                                bool ignoreBgObject) const {
    // Clouds are refused here in general, so callers that accept them must test for a cloud
    // beforehand, as CreatePuzzleObject and PlacePuzzleObject do.
    if (mPG.Gadgets->IsCloud(excludePO)) return false;
    if (!ignoreBgObject && !mPG.Cells->IsPlacableBG(x, y, size)) return false;
    // The excluded piece doesn't block itself, so a large piece can move by one cell onto an area
    // that overlaps its old one.
    return !mPG.Cells->GetPuzzleObjectInSize(x, y, layer, size, excludePO);
}

// Writes into the cells without a check and replaces what was there, so the callers decide whether
// there is room. A trial still requests a match check for the piece; it merely leaves the board
// flags alone.
void BoardPlacement::Enter(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool trial) {
    ForEach(pos, po->Data().mSize, [&](int32_t x, int32_t y) { mPG.Cells->SetPuzzleObject(x, y, layer, po); });
    po->mBoardPos = pos;
    po->mMatchCheckRequest = true;
    if (!trial) SetBoardDirty();
}

bool BoardPlacement::PlacePuzzleObject(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool ignoreBgObject,
                                       bool trial) {
    // Pieces that follow others or float above the board can be anywhere.
    const bool isFree = mPG.Gadgets->IsCloud(po) || po->IsFollowGimmick() || po->GetKind() == PO_KIND::DRAGON_BUG;
    if (!isFree && !IsPlacable(pos.x, pos.y, layer, po->Data().mSize, po, ignoreBgObject)) return false;
    Enter(po, pos, layer, trial);
    return true;
}

// Any cell of a large piece will do: a piece of 2 by 2 at (3, 3) is also removed through (4, 4),
// because the loop starts from the piece's own position. The piece keeps its mBoardPos.
PuzzleObject* BoardPlacement::RemovePuzzleObject(Vector2Int pos, PO_LAYER layer, bool trial) {
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(pos, layer);
    if (!piece) return nullptr;
    // Clears only cells that still contain the piece, since a tank may have taken the others.
    ForEach(piece->mBoardPos, piece->Data().mSize, [&](int32_t x, int32_t y) {
        if (mPG.Cells->GetPuzzleObject(x, y, layer) == piece) mPG.Cells->SetPuzzleObject(x, y, layer, nullptr);
    });
    if (!trial) SetBoardDirty();
    return piece;
}

PuzzleObject* BoardPlacement::HidePuzzleObjectSelf(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool trial) {
    return mPG.Cells->GetPuzzleObject(pos, layer) == po ? RemovePuzzleObject(pos, layer, trial) : nullptr;
}

// The object stays valid right after this call, since it is recycled only when
// BoardTick::RetireAndScan finds the mark in mPObjList.
void BoardPlacement::DestroyPuzzleObject(PuzzleObject* po) {
    po->mDestroyed = true;
    HidePuzzleObjectSelf(po, po->mBoardPos, po->mLayer, false);
}

// Expects basePO to be at its new position already, since the followers are placed where it is
// now.
void BoardPlacement::AdjustPuzzleObjectForFollowPiece(PuzzleObject* basePO, bool trial, bool ignoreBgObject) {
    if (!basePO || basePO->mLayer != PO_LAYER::NORMAL) return;
    for (PuzzleObject* follower : basePO->mFollowers) {
        if (!follower->IsFollowGimmick()) continue;
        // The old cells must be cleared while mBoardPos still names them. The placement after it
        // can't fail, since pieces that follow skip the check for room.
        HidePuzzleObjectSelf(follower, follower->mBoardPos, follower->mLayer, trial);
        PlacePuzzleObject(follower, basePO->mBoardPos, follower->mLayer, ignoreBgObject, trial);
    }
}

void BoardPlacement::Follow(PuzzleObject* po, PuzzleObject* basePO) {
    po->SetFollowPuzzleObject(basePO);
    // Runs when the base piece dies, so the ids and the position are those of that moment, not
    // those of the time when po was attached.
    const auto end = [this, po](PuzzleObject*) {
        constexpr int32_t All = 99;
        po->DetachFollowPuzzleObject();
        const Trigger by = {mPG.Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), po->mBoardPos,
                            PuzzleUtil::GetCrushUniqueNumber()};
        if (po->OnCrushRequest(
                {.By = by, .mCrushReason = CRUSHREASON::NONE, .mCrushPos = po->mBoardPos, .mCrushDamage = All}))
            return;
        // The piece is already being hit. Adds another hit, which the piece may survive.
        PuzzleObject::CrushInfo& hit = po->mAddtiveCrushInfos.Add({});
        hit.mTrgID = by.mTrgID;
        hit.mTrgPos = by.mTrgPos;
        hit.mCrushID = by.mCrushID;
        hit.mCrushPos = po->mBoardPos;
        hit.mCrushDamage = All;
    };
    po->OnFollowingPuzzleObjectDying.Set(&mPG, end);
}

List<Vector2Int> BoardPlacement::GetCanMakePlaces(const List<PO_LAYER>& checklayers, PO_SIZE size,
                                                  bool checkBannedObject) const {
    List<Vector2Int> places = List<Vector2Int>::Empty();
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    for (const Vector2Int cell : area) {
        // Leaves out the lowest column and row: in an area that starts at (0, 0), the first
        // candidate is (1, 1).
        if (cell.x == area.Min.x || cell.y == area.Min.y) continue;
        const PuzzleBgObject* background = mPG.Cells->GetBgObject(cell.x, cell.y);
        bool isFree = background && background->mCanMakePO;
        for (const PO_LAYER layer : checklayers)
            isFree = isFree && IsPlacable(cell.x, cell.y, layer, size, nullptr, false);
        if (isFree && checkBannedObject)
            ForEach(cell, size, [&](int32_t x, int32_t y) {
                // Looks at every layer, not just those in checklayers, so one banned piece
                // anywhere in the area rules the place out.
                for (int32_t layer = 0; layer < BoardCells::Layers; ++layer)
                    if (PuzzleObject* piece = mPG.Cells->GetPuzzleObject(x, y, static_cast<PO_LAYER>(layer)))
                        isFree = isFree && !piece->Data().isBannedMakeOverlay;
            });
        if (isFree) places.Add(cell);
    }
    return places;
}

PuzzleObject* BoardPlacement::MakeRandomPlacePO(PO_KIND kind, PO_LAYER layer, const List<PO_LAYER>& checklayers,
                                                float delaytime) {
    const List<Vector2Int> places = GetCanMakePlaces(checklayers, PuzzleUtil::SizeOf(kind), true);
    if (places.IsEmpty()) return nullptr;
    // With 5 places the index must be 0 to 4, so this relies on Random leaving out its upper
    // bound.
    const Vector2Int cell = places[PuzzleUtil::Random(0, places.Count())];
    PuzzleObject* piece = CreatePuzzleObject(kind, PO_FORM::NORMAL, cell, layer, delaytime, false);
    mPG.Spawns->CountSpawn(kind, cell);
    return piece;
}

PuzzleObject* BoardPlacement::MakeSelectPlacePO(PO_KIND kind, PO_LAYER layer, Vector2Int pos) {
    if (mPG.Cells->GetPuzzleObject(pos, layer)) return nullptr;
    PuzzleObject* piece = CreatePuzzleObject(kind, PO_FORM::NORMAL, pos, layer, 0, false);
    mPG.Spawns->CountSpawn(kind, pos);
    return piece;
}

// Walks the area cell by cell. A large piece is marked once for each of its cells in the area, so
// the list may receive it several times, and it is added even if its state was the same before.
void BoardPlacement::SetCover(int32_t x, int32_t y, PO_SIZE size, bool isCovered, PieceList* changed) {
    PieceList& list = changed ? *changed : mTempCoverChangeList;
    const auto mark = [&](PuzzleObject* piece) {
        if (!piece) return;
        piece->SetCoverd(isCovered);
        list.Add(piece);
    };
    const auto setTile = [&](int32_t i, int32_t j, bool isNormal) {
        // When uncovering, isNormal is ignored, since the original tile of the cell decides.
        if (isCovered) SetCoverBG(i, j, isNormal);
        else ReturnOriginalBG(i, j);
    };
    const Vector2Int area = POSizeTbl[static_cast<int32_t>(size)];
    ForEach({x, y}, size, [&](int32_t i, int32_t j) {
        PuzzleObject* special = mPG.Cells->GetPuzzleObject(i, j, PO_LAYER::SPECIAL);
        const bool isUnderCloud = mPG.Gadgets->IsCloud(special);
        const bool staysCovered =
            special &&
            ((special->GetKind() >= PO_KIND::SNOUTLE_POINT_1 && special->GetKind() <= PO_KIND::SNOUTLE_POINT_5) ||
             special->GetKind() == PO_KIND::TANK_ROTATE);
        // A special piece is not marked when the area gets covered. On uncovering, clouds and the
        // kinds in staysCovered are left out too.
        if (!isCovered && !isUnderCloud && !staysCovered) mark(special);
        if (!isCovered || isUnderCloud) mark(mPG.Cells->GetPuzzleObject(i, j, PO_LAYER::OVERLAY2));
        mark(mPG.Cells->GetPuzzleObject(i, j, PO_LAYER::OVERLAY));
        PuzzleObject* piece = mPG.Cells->GetPuzzleObject(i, j, PO_LAYER::NORMAL);
        mark(piece);
        // A large piece that sticks out of the area has its outer tiles changed as well. With an
        // area of 2 by 2 at (3, 3) and a piece of that size at (4, 4), the cells (4, 5), (5, 4)
        // and (5, 5) are set with isNormal false.
        if (piece && piece->Data().mSize != PO_SIZE::X1Y1 && !isUnderCloud)
            ForEach(piece->mBoardPos, piece->Data().mSize, [&](int32_t px, int32_t py) {
                const bool isInside = px >= x && py >= y && px < x + area.x && py < y + area.y;
                if (!isInside) setTile(px, py, false);
            });
        mark(mPG.Cells->GetPuzzleObject(i, j, PO_LAYER::UNDERLAY));
        mark(mPG.Cells->GetPuzzleObject(i, j, PO_LAYER::UNDERLAY2));
        mPG.Layout->ShowMarkers({i, j}, !isCovered);
        if (!isUnderCloud) setTile(i, j, true);
    });
}

void BoardPlacement::CoverLayer(int32_t x, int32_t y, PO_SIZE size, PieceList* coverChangeList) {
    SetCover(x, y, size, true, coverChangeList);
}

void BoardPlacement::UnCoverLayer(int32_t x, int32_t y, PO_SIZE size, PieceList* coverChangeList) {
    SetCover(x, y, size, false, coverChangeList);
}

void BoardPlacement::SetCoverBG(int32_t x, int32_t y, bool isNormalTile) {
    if (mPG.Cells->IsInField(x, y)) mPG.Layout->SetBgTile({x, y}, isNormalTile);
}

void BoardPlacement::ReturnOriginalBG(int32_t x, int32_t y) {
    if (mPG.Cells->IsInField(x, y)) mPG.Layout->SetBgTile({x, y}, mPG.Layout->IsOriginalTile({x, y}));
}

void BoardPlacement::CheckBgRefresh() {
    // Several requests since the last check end in a single DrawFrame.
    if (std::exchange(mBgRefreshRequest, false)) mPG.Layout->DrawFrame();
}
