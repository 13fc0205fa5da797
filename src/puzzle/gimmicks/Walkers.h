#pragma once

#include "core/define/PieceKind.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

#include <utility>

// Moves pigs and small monsters over the board, three cells after each move of the player. A walker that leaves the
// board comes back at the next point of its route.
class Walkers : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void MoveActionSnoutle(PuzzleObject& pig);
    void MoveActionGrakk(PuzzleObject& grakk) { Walk(grakk); }
    void UpdateSnoutle() { EndTurn(PuzzleObject::PO_KIND::SNOUTLE); } // lets them move again
    void UpdateGrakk() { EndTurn(PuzzleObject::PO_KIND::GRAKK); }

    // If the goal of pigs is reached, lets this one run off for good. Without a pig, takes the first one on the board.
    void ClearActionSnoutle(PuzzleObject* pig = nullptr);
    bool IsClearConditionSnoutle() const;
    bool IsClearConditionGrakk() const;

    // Returns whether a Grakk may be called, and whether the only Grakk on the board is just falling.
    std::pair<bool, bool> EnableCallGrakk() const;
    // Runs the monster's attack that calls a Grakk. Returns true if a Grakk comes. Reports the end of the attack in any
    // case.
    bool MonsterQuestEnemyAttackCallGrakk();

    // Moves a piece that covers others to another cell. TakeOff removes it from its cells.
    void Relocate(PuzzleObject& piece, Vector2Int to);
    void TakeOff(PuzzleObject& piece);
    // Returns how far a piece is shown from its cell while it walks off the board.
    static Vector3 GetPosOffsetMoveOut(PuzzleObject::GRAVITY_DIR direction, float distance);

private:
    void Walk(PuzzleObject& walker);
    Steps<float> Jump(PuzzleObject& walker);
    Steps<float> GoRound(PuzzleObject& walker, PuzzleObject& point);
    Steps<float> RunOff(PuzzleObject& pig);
    Steps<float> Arrive(Vector2Int cell, int32_t pointId);
    PuzzleObject* NextPoint(int32_t id) const; // where to enter the board; null without a route
    PieceList Grakks() const;
    void EndTurn(PuzzleObject::PO_KIND kind);
};
