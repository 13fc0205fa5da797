#pragma once

#include "core/define/Item.h"

class PuzzleGame;

struct LostReward {
    int32_t ItemId = 0; // the item whose icon is shown
    int32_t Num = 0;
    Define::Item::ItemDispType Why{};
};

// Returns what the player loses by giving up the stage: at most five rewards, the most valuable first. Set
// isLossCounted while the player is out of moves, because the loss is already counted then.
List<LostReward> FindLostRewards(const PuzzleGame& game, bool isLossCounted = false);
