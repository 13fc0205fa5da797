#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Vector2Int.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/define/Records.h"

#include <vector>

// Shows markers on the board: for fall points, where pieces leave it, for generators of special pieces, and for warps.
class BoardMarkers : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Create(); // needs the finished layout of the board
    void Clear();
    void Show(Vector2Int cell, bool isShown); // for generators and fall points
    // Animates one end of a warp when a piece passes it.
    void PlayWarpingAnimation(int32_t widx, bool in);

private:
    struct Marker {
        Ref<SceneObject> Object;
        Vector2Int Cell;
    };

    void MarkFallPoint(const PuzzleBgObject& cell);
    void MarkGenerator(PuzzleBgObject& cell);
    void MarkWarp(const PuzzleBgObject* cell, bool in, int32_t index);
    void SetWarpMask(Vector2Int cell, Define::Puzzle::GRAVITY_DIR dir);

    std::vector<Marker> m_Points; // generators and fall points
    std::vector<Ref<SceneObject>> m_Masks;
    Ref<SceneObject> mWarpGOArray[Define::Puzzle::PUZZLE_MAX_WARPIDX][2]; // [warp][0 for the entrance, 1 for the exit]
};
