#pragma once

#include "engine/values/Vector2Int.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleObjectPool;

// Creates, places, moves and removes pieces, and keeps track of the pieces that others cover.
class BoardPlacement : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_FORM = Define::Puzzle::PO_FORM;
    using PO_LAYER = Define::Puzzle::PO_LAYER;
    using PO_SIZE = Define::Puzzle::PO_SIZE;

    explicit BoardPlacement(PuzzleGame& game);
    ~BoardPlacement();

    bool mBoardDirty = false;       // links and matches must be searched again
    bool mNeedCheckShuffle = false; // the board must be checked for a possible move
    bool mBgRefreshRequest = false; // the frame of the board must be redrawn
    PieceList mTempCoverChangeList; // pieces that have just been covered or uncovered
    const std::unique_ptr<PuzzleObjectPool> mPuzzleObjectPool;

    // Creates a piece and its view. All pieces are created here. If there is no room, the piece lies on no cell.
    PuzzleObject* CreatePuzzleObject(PO_KIND kind, PO_FORM form, Vector2Int pos, PO_LAYER layer, float birthdelaytime,
                                     bool initmaterial);
    bool IsPlacable(int32_t x, int32_t y, PO_LAYER layer, PO_SIZE size, const PuzzleObject* excludePO,
                    bool ignoreBgObject) const;
    // Places a piece, or returns false if there is no room. Doesn't clear its old cells: RemovePuzzleObject does. A
    // trial doesn't mark the board as dirty.
    bool PlacePuzzleObject(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool ignoreBgObject, bool trial);
    void SetBoardDirty() { mBoardDirty = mNeedCheckShuffle = true; }
    PuzzleObject* RemovePuzzleObject(Vector2Int pos, PO_LAYER layer, bool trial);
    PuzzleObject* HidePuzzleObjectSelf(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool trial);
    void DestroyPuzzleObject(PuzzleObject* po);
    // Moves the gimmicks that hold a piece along with it.
    void AdjustPuzzleObjectForFollowPiece(PuzzleObject* basePO, bool trial, bool ignoreBgObject);
    // Attaches po to basePO, until that is destroyed and po takes its last hit.
    void Follow(PuzzleObject* po, PuzzleObject* basePO);

    List<Vector2Int> GetCanMakePlaces(const List<PO_LAYER>& checklayers, PO_SIZE size, bool checkBannedObject) const;
    PuzzleObject* MakeRandomPlacePO(PO_KIND kind, PO_LAYER layer, const List<PO_LAYER>& checklayers, float delaytime);
    PuzzleObject* MakeSelectPlacePO(PO_KIND kind, PO_LAYER layer, Vector2Int pos);

    // Marks the pieces below an area as covered or uncovered. Those that change are added to the list, or else to
    // mTempCoverChangeList.
    void CoverLayer(int32_t x, int32_t y, PO_SIZE size, PieceList* coverChangeList = nullptr);
    void UnCoverLayer(int32_t x, int32_t y, PO_SIZE size, PieceList* coverChangeList = nullptr);
    void SetCoverBG(int32_t x, int32_t y, bool isNormalTile);
    void ReturnOriginalBG(int32_t x, int32_t y);
    void CheckBgRefresh();

    void Reset();                   // for a new stage
    void Recycle(PuzzleObject* po); // returns a piece that has left the board to the pool
    int32_t LastID() const { return UniquePOCounter; }

private:
    void Enter(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool trial);
    void SetCover(int32_t x, int32_t y, PO_SIZE size, bool isCovered, PieceList* changed);

    int32_t UniquePOCounter = 0; // id of the latest piece
};
