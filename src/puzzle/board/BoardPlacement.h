#pragma once

#include "engine/values/Vector2Int.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleObjectPool;

// How pieces come to the board, move on it and leave it, and what happens below those that lie over others.
class BoardPlacement : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_FORM = Define::Puzzle::PO_FORM;
    using PO_LAYER = Define::Puzzle::PO_LAYER;
    using PO_SIZE = Define::Puzzle::PO_SIZE;

    explicit BoardPlacement(PuzzleGame& game);
    ~BoardPlacement();

    bool mBoardDirty = false;       // links and matches have to be looked for anew
    bool mNeedCheckShuffle = false; // so has a move
    bool mBgRefreshRequest = false; // and the frame of the board has to be drawn
    PieceList mTempCoverChangeList; // pieces that have just been covered or uncovered
    const std::unique_ptr<PuzzleObjectPool> mPuzzleObjectPool;

    // The one way in which pieces are made.
    PuzzleObject* CreatePuzzleObject(PO_KIND kind, PO_FORM form, Vector2Int pos, PO_LAYER layer, float birthdelaytime,
                                     bool initmaterial);
    bool IsPlacable(int32_t x, int32_t y, PO_LAYER layer, PO_SIZE size, const PuzzleObject* excludePO,
                    bool ignoreBgObject) const;
    // The cells where it lay before are cleared by RemovePuzzleObject. A trial leaves the board clean.
    bool PlacePuzzleObject(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool ignoreBgObject, bool trial);
    void SetBoardDirty() { mBoardDirty = mNeedCheckShuffle = true; }
    PuzzleObject* RemovePuzzleObject(Vector2Int pos, PO_LAYER layer, bool trial);
    PuzzleObject* HidePuzzleObjectSelf(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool trial);
    void DestroyPuzzleObject(PuzzleObject* po);
    // What holds a piece moves with it.
    void AdjustPuzzleObjectForFollowPiece(PuzzleObject* basePO, bool trial, bool ignoreBgObject);
    void Follow(PuzzleObject* po, PuzzleObject* basePO); // from now on, and ends with it

    List<Vector2Int> GetCanMakePlaces(const List<PO_LAYER>& checklayers, PO_SIZE size, bool checkBannedObject) const;
    PuzzleObject* MakeRandomPlacePO(PO_KIND kind, PO_LAYER layer, const List<PO_LAYER>& checklayers, float delaytime);
    PuzzleObject* MakeSelectPlacePO(PO_KIND kind, PO_LAYER layer, Vector2Int pos);

    // The pieces that change go to the list, or to mTempCoverChangeList.
    void CoverLayer(int32_t x, int32_t y, PO_SIZE size, PieceList* coverChangeList = nullptr);
    void UnCoverLayer(int32_t x, int32_t y, PO_SIZE size, PieceList* coverChangeList = nullptr);
    void SetCoverBG(int32_t x, int32_t y, bool isNormalTile);
    void ReturnOriginalBG(int32_t x, int32_t y);
    void CheckBgRefresh();

    void Reset();                   // for a new stage
    void Recycle(PuzzleObject* po); // it has left the board
    int32_t LastID() const { return UniquePOCounter; }

private:
    void Enter(PuzzleObject* po, Vector2Int pos, PO_LAYER layer, bool trial);
    void SetCover(int32_t x, int32_t y, PO_SIZE size, bool isCovered, PieceList* changed);

    int32_t UniquePOCounter = 0; // the number of the last piece
};
