#pragma once

#include "core/define/Item.h"

class PuzzleGame;

struct LostReward {
    int32_t ItemId = 0; // by which it is shown
    int32_t Num = 0;
    Define::Item::ItemDispType Why{};
};

// What the player loses by giving up the stage: five at most, the most precious first.
List<LostReward> FindLostRewards(const PuzzleGame& game, bool isLossCounted = false);
