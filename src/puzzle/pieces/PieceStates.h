#pragma once

#include "puzzle/pieces/PuzzleObject.h"

// Runs the states of a piece. Each state has a method for one step.
class PieceStates {
public:
    static void Step(PuzzleObject& piece, float dt);

    // Counts the piece, and lets it fly to its goal or to the counter of its material. Returns true if it flies to a
    // goal.
    static bool CountAndFly(PuzzleObject& piece, bool addScore);
    static void Remove(PuzzleObject& piece, float wait);

private:
    using Handler = void (*)(PuzzleObject& piece, float dt);
    static const Handler Handlers[];

    static bool IsWaiting(PuzzleObject& piece, float dt);
    static void Birth(PuzzleObject& piece, float dt);
    static void StayWait(PuzzleObject& piece, float dt);
    static void Stay(PuzzleObject& piece, float dt);
    static void ChangeWait(PuzzleObject& piece, float dt);
    static void Change(PuzzleObject& piece, float dt);
    static void ChangeAfterWait(PuzzleObject& piece, float dt);
    static void MaterialWait(PuzzleObject& piece, float dt);
    static void Material(PuzzleObject& piece, float dt);
    static void CrushWait(PuzzleObject& piece, float dt);
    static void Crush(PuzzleObject& piece, float dt);
    static void CapturedCrush(PuzzleObject& piece, float dt);
    static void SPMixWait(PuzzleObject& piece, float dt);
    static void SPMix(PuzzleObject& piece, float dt);
    static void SPMixAfterWait(PuzzleObject& piece, float dt);
    static void CollectWait(PuzzleObject& piece, float dt);
    static void Collect(PuzzleObject& piece, float dt);
    static void ShuffleWait(PuzzleObject& piece, float dt);
    static void Shuffle(PuzzleObject& piece, float dt);
    static void DestroyWait(PuzzleObject& piece, float dt);
    static void LaunchBoomerangs(PuzzleObject& piece);
};
