#pragma once

#include "engine/objects/Component.h"
#include "events/frame/EventItems.h"

namespace engine {
class Label;
}
class RewardUnit;

// Shows the reward for a number of completed lines.
class BingoRewardUnitController : public Component {
public:
    void Setup(int32_t bingoNum, const WinEntry& item, bool isReceived, bool isNext);

private:
    Ref<RewardUnit> Item;
    Ref<Label> BingoNumText;
    Ref<SceneObject> Stamp, SelectedObject;
    DESCRIBED(BingoRewardUnitController);
};
