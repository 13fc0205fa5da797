#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Vector2Int.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/define/Records.h"

#include <vector>

// Signs on the board: where pieces leave it, where special ones come from, and where they leap.
class BoardMarkers : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Create(); // for a board that is laid out
    void Clear();
    void Show(Vector2Int cell, bool isShown); // of a generator or a fall point
    // A piece has passed one end of a warp.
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
    Ref<SceneObject> mWarpGOArray[Define::Puzzle::PUZZLE_MAX_WARPIDX][2]; // the way in, the way out
};
