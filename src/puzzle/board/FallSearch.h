#pragma once

#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Records.h"

// Where a piece can fall to. It runs for every moving piece at each cell, so it allocates nothing.
class FallSearch : public PuzzleConcern {
public:
    using Moves = List<Define::Puzzle::MoveInfo>;
    using PO_SIZE = Define::Puzzle::PO_SIZE;

    using PuzzleConcern::PuzzleConcern;

    // The next stretch of its way, or nothing. A piece that has just begun to move doesn't slide to the side.
    void SearchMoveTargetOne(Vector2Int boardpos, PuzzleObject* excludePO, bool iscollectable, PO_SIZE size, Moves& ret,
                             bool startingmove);
    // What holds up a fall from there within so many cells, or none.
    PuzzleObject* GetFallBlockPO(Vector2Int pos, PO_SIZE size, PuzzleObject* excludePO, int32_t checkcnt);
    // In cells, -1 when no fall point ends the way.
    int32_t GetDistToFallPoint(int32_t px, int32_t py);
    bool checkFallPoint(Vector2Int boardPos) const;
    // Where a piece of that size can be dropped onto a row of fall points.
    List<Vector2Int> GetFallPoints(const List<Vector2Int>& fallPoints, PO_SIZE size) const;
    bool HasUnplaceableBG(int32_t x) const; // between two cells of the column

private:
    using Grid = BoardCells::BgGrid;
    // What comes from a cell upstream.
    enum class Source { Nothing, Piece, DeadEnd };
    // A footprint ahead, and how it is reached.
    struct Ahead {
        Vector2Int Cell;
        bool IsWarp = false;
        int32_t WarpIndex = -1;
    };

    Ahead Next(Vector2Int pos, const Grid& grid, PO_SIZE size) const;
    bool IsBlocked(Vector2Int pos, PO_SIZE size, const PuzzleObject* excludePO, bool ignoreBgObject) const;
    bool IsThrough(Vector2Int cell) const;
    bool IsStopObject(Vector2Int cell) const;
    bool PassThrough(Vector2Int pos, PO_SIZE size, PuzzleObject* excludePO, Moves& moves) const;
    bool CanFall(PuzzleObject* piece);
    int32_t CellLimit() const; // no walk over the board is longer

    Vector2Int Upstream(Vector2Int cell, const PuzzleBgObject& background) const;
    Source SourceAt(Vector2Int cell, bool spawnenable, bool useddiagnol, const PuzzleObject* excludePO);
    bool IsPieceComing(Vector2Int cell, bool useddiagnol, const PuzzleObject* excludePO);
    bool IsUpstreamDry(Vector2Int cell);
    bool IsWayBack(Vector2Int from, Vector2Int to) const;
    bool MayGoRound(PuzzleObject* piece) const;
    const PuzzleBgObject* Feeding(Vector2Int cell) const;

    Moves m_Nested;           // of a wide piece upstream
    List<Vector2Int> m_Sides; // beside dead ends, where this search has been
    mutable List<int32_t> m_Warps;
};
