#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"
#include "puzzle/results/WinEntries.h"

class RewardUnit;

// A prize that pops out of a ruin and floats beside it.
class SearchEventMiningReward : public Component {
public:
    Task<> PopOut(WinEntry prize, Vector2 to);

private:
    Ref<RewardUnit> Reward;
    DESCRIBED(SearchEventMiningReward);
};
