#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/define/Records.h"
#include "puzzle/pieces/PieceRequests.h"

// The wind effect that shows where pieces fall sideways. It runs along lines of cells whenever the board has been at
// rest for a while.
class GravityLines : public PuzzleConcern {
public:
    using Line = List<Define::Puzzle::GrvEftMoveInfo>; // cells in the order in which pieces pass them

    using PuzzleConcern::PuzzleConcern;

    List<Line> mGravityLines = List<Line>::Empty();
    float mGravityEffectTimer = 0.25f;
    Callback<> onPlayGravitySE;

    void Reset();
    void CreateGravityLine();
    void UpdateGravityEffect(float deltatime, bool force);

private:
    void MakeGravityEffects();
    void Blow(Define::Puzzle::GrvEftMoveInfo at);
};
