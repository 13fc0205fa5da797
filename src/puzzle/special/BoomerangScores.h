#pragma once

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleBgObject;

// A possible target cell for boomerangs, with the value of a hit there.
struct HomingCalData {
    using PO_KIND = Define::Puzzle::PO_KIND;

    Vector2Int Cell;
    Vector2Int targetPOPos; // cell of the piece that would be hit
    float score = 0;
    bool isSingleNG = false;     // only a target for effects that hit several cells
    bool isCutOffRocket = false; // rockets stop here
    PO_KIND kindNormalLayer = PO_KIND::NUM, kindOverlayLayer = PO_KIND::NONE, kindOverlay2Layer = PO_KIND::NONE;
};

// Rates the cells of the current board as targets. Hits that help to reach the goals come first.
class BoomerangScores {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_LAYER = Define::Puzzle::PO_LAYER;

    static constexpr float TopPriority = 10000;

    explicit BoomerangScores(PuzzleGame& game);

    // Returns the value of a hit on this cell. It is 0 for most empty cells.
    HomingCalData Rate(Vector2Int cell, bool isCarpetEnable);
    // Returns an additional value for one block of each group, the weakest. It is 0 for all other cells.
    float ForBlocks(Vector2Int cell) const;

    static bool CanHomingTargetPO(PuzzleGame& game, PuzzleObject* po, Vector2Int target);
    // Looks upstream for a piece that must fall out of the board. Returns its distance in cells, or -1.
    int32_t FindCorrectableUpstream(Vector2Int cell, PuzzleObject*& poTarget) const;

private:
    struct BlockScore {
        Vector2Int Cell;
        float Score;
    };

    void CalcBlockScore();
    bool IsBallooMakerFinished() const;
    void CalBoomerangTargetScore_Condition(HomingCalData& hcd, PO_LAYER layer);
    float WorthOfColor(const PuzzleObject& carrier, float plain, float cleared) const;
    float Worth(PuzzleObject& piece, Vector2Int cell, bool isTop) const;
    float WorthOfCover(const PuzzleObject& cover, Vector2Int cell, bool isTop) const;
    void AddGimmick(HomingCalData& hcd, PuzzleObject& piece, bool isTop) const;
    float CalcScoreUpstreamCollectable(Vector2Int cell, float score) const;
    bool IsGoalOpen(const PuzzleObject& piece, Vector2Int cell) const;
    bool IsCollectableUpstream(Vector2Int cell) const;
    Vector2Int GetPosTowardMe(const PuzzleBgObject& bgobj) const;

    PuzzleGame& mPG;
    List<BlockScore> m_Blocks;
    bool m_AreMakersFinished, m_AnyCollectable = false;
};
