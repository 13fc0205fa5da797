#pragma once

#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What the strikes of the player's cat bring to the board in a battle. The quest hears when it has arrived, or at once
// when there is nothing to hit.
class AvatarAttacks : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // Plain pieces become special ones; gifts fly there from a place in the space of the pieces.
    void MonsterQuestAvaterAttackCreateSP(Vector3 from, int32_t num);
    void MonsterQuestAvaterAttackCrushMonsterGimmick(float percentage); // of what the monster has thrown
    void MonsterQuestAvaterAttackCrushRandom(int32_t num);

private:
    bool Begin();
    void Blast(const PieceList& pieces);
};
