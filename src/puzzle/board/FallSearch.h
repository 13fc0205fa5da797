#pragma once

#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Records.h"

// Finds out where a piece can fall to. It runs for every moving piece at each cell, so it allocates nothing.
class FallSearch : public PuzzleConcern {
public:
    using Moves = List<Define::Puzzle::MoveInfo>;
    using PO_SIZE = Define::Puzzle::PO_SIZE;

    using PuzzleConcern::PuzzleConcern;

    // Fills ret with the next part of the piece's path, or leaves it empty if the piece can't fall. A piece that has
    // just begun to move doesn't slide sideways.
    void SearchMoveTargetOne(Vector2Int boardpos, PuzzleObject* excludePO, bool iscollectable, PO_SIZE size, Moves& ret,
                             bool startingmove);
    // Returns the piece that blocks a fall from pos within this number of cells, or null.
    PuzzleObject* GetFallBlockPO(Vector2Int pos, PO_SIZE size, PuzzleObject* excludePO, int32_t checkcnt);
    // Returns the distance in cells, or -1 if the path doesn't end at a fall point.
    int32_t GetDistToFallPoint(int32_t px, int32_t py);
    bool checkFallPoint(Vector2Int boardPos) const;
    // Returns the fall points onto which a piece of this size can be dropped. A wide piece lies to the right of them.
    List<Vector2Int> GetFallPoints(const List<Vector2Int>& fallPoints, PO_SIZE size) const;
    bool HasUnplaceableBG(int32_t x) const; // true if the column has a gap between cells for pieces

private:
    using Grid = BoardCells::BgGrid;
    // What will fall into a cell from the next one upstream.
    enum class Source { Nothing, Piece, DeadEnd };
    // The next cell on a piece's path, and how the piece gets there.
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
    int32_t CellLimit() const; // upper limit for the length of any path

    Vector2Int Upstream(Vector2Int cell, const PuzzleBgObject& background) const;
    Source SourceAt(Vector2Int cell, bool spawnenable, bool useddiagnol, const PuzzleObject* excludePO);
    bool IsPieceComing(Vector2Int cell, bool useddiagnol, const PuzzleObject* excludePO);
    bool IsUpstreamDry(Vector2Int cell);
    bool IsWayBack(Vector2Int from, Vector2Int to) const;
    bool MayGoRound(PuzzleObject* piece) const;
    const PuzzleBgObject* Feeding(Vector2Int cell) const;

    Moves m_Nested;           // the path of a wide piece upstream
    List<Vector2Int> m_Sides; // cells beside dead ends that this search has visited
    mutable List<int32_t> m_Warps;
};
