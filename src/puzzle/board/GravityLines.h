#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The wind that shows where pieces fall sideways, and the warps.
class GravityLines : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    float mGravityEffectTimer = 0.25f;
    Callback<> onPlayGravitySE;

    void CreateGravityLine();
    void UpdateGravityEffect(float deltatime, bool force);
    void SetWarpMask(Vector2Int pos, Define::Puzzle::GRAVITY_DIR dir);
    void PlayWarpingAnimation(int32_t widx, bool in);
};
