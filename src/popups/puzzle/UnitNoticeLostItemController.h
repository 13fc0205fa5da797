#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

class UnitLostItemController;
struct LostReward;

// Shows a player who is about to give up what goes with the stage.
class UnitNoticeLostItemController : public Component {
public:
    // It pops open, also while the game stands still.
    void Setup(const List<LostReward>& lost, bool doAnim);

private:
    List<Ref<UnitLostItemController>> UnitLostItemControllerArray;
    DESCRIBED(UnitNoticeLostItemController);
};
