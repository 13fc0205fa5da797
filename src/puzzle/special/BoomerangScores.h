#pragma once

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleBgObject;

// A cell that a boomerang may fly to, and how much good a hit does there.
struct HomingCalData {
    using PO_KIND = Define::Puzzle::PO_KIND;

    Vector2Int Cell;
    Vector2Int targetPOPos; // of the piece that the score is about
    float score = 0;
    bool isSingleNG = false;     // only for what hits several cells
    bool isCutOffRocket = false; // a rocket ends there
    PO_KIND kindNormalLayer = PO_KIND::NUM, kindOverlayLayer = PO_KIND::NONE, kindOverlay2Layer = PO_KIND::NONE;
};

// Weighs the cells of the board as they are now: first comes what the stage is won by.
class BoomerangScores {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_LAYER = Define::Puzzle::PO_LAYER;

    static constexpr float TopPriority = 10000;

    explicit BoomerangScores(PuzzleGame& game);

    // What a hit on the cell is worth; nothing for most that are empty.
    HomingCalData Rate(Vector2Int cell, bool isCarpetEnable);
    // Of each group of blocks one is worth the most.
    float ForBlocks(Vector2Int cell) const;

    static bool CanHomingTargetPO(PuzzleGame& game, PuzzleObject* po, Vector2Int target);
    // How many cells away from here something waits that must fall out of the board, or -1.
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
