#pragma once

#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The effects on the board when the player's cat strikes in a battle. They report their end to the quest, or do so at
// once if there is nothing to hit.
class AvatarAttacks : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // Turns plain pieces into special ones. Gifts fly to them from this point, in the space of the pieces.
    void MonsterQuestAvaterAttackCreateSP(Vector3 from, int32_t num);
    // Crushes this percentage of the pieces that the monster has thrown, but at least one.
    void MonsterQuestAvaterAttackCrushMonsterGimmick(float percentage);
    void MonsterQuestAvaterAttackCrushRandom(int32_t num);

private:
    bool Begin();
    void Blast(const PieceList& pieces);
};
