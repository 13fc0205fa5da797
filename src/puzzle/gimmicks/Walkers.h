#pragma once

#include "core/define/PieceKind.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

#include <utility>

// Pigs and small monsters that walk over the board, three cells after each move of the player. Whoever leaves the board
// comes back at the next point of the route.
class Walkers : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void MoveActionSnoutle(PuzzleObject& pig);
    void MoveActionGrakk(PuzzleObject& grakk) { Walk(grakk); }
    void UpdateSnoutle() { EndTurn(PuzzleObject::PO_KIND::SNOUTLE); } // they may move again
    void UpdateGrakk() { EndTurn(PuzzleObject::PO_KIND::GRAKK); }

    // A pig runs off for good once enough of them have been hit; without one, the first of the board.
    void ClearActionSnoutle(PuzzleObject* pig = nullptr);
    bool IsClearConditionSnoutle() const;
    bool IsClearConditionGrakk() const;

    // Whether a Grakk may be called, and whether the only one there is just falling.
    std::pair<bool, bool> EnableCallGrakk() const;
    // The attack of a monster. It reports its end in any case; true when a Grakk is on its way.
    bool MonsterQuestEnemyAttackCallGrakk();

    // For all that lies over other pieces: it moves on to other cells, or leaves them.
    void Relocate(PuzzleObject& piece, Vector2Int to);
    void TakeOff(PuzzleObject& piece);
    // How far off its place a piece is seen that walks off the board in its direction.
    static Vector3 GetPosOffsetMoveOut(PuzzleObject::GRAVITY_DIR direction, float distance);

private:
    void Walk(PuzzleObject& walker);
    Steps<float> Jump(PuzzleObject& walker);
    Steps<float> GoRound(PuzzleObject& walker, PuzzleObject& point);
    Steps<float> RunOff(PuzzleObject& pig);
    Steps<float> Arrive(Vector2Int cell, int32_t pointId);
    PuzzleObject* NextPoint(int32_t id) const; // where to enter; none without a route
    PieceList Grakks() const;
    void EndTurn(PuzzleObject::PO_KIND kind);
};
