#pragma once

#include "engine/tween/Ease.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Moves the camera, and shakes the board.
class BoardCamera : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void StartCamera_Zoom(float dist, float duration, engine::Ease ease);
    void EndCamera(float duration, engine::Ease ease);
    void BoardShake(float duration, float strength, float delay);
};
