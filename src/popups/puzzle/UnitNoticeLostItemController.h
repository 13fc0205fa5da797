#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

class UnitLostItemController;
struct LostReward;

// Lists what the player would lose by giving up the stage.
class UnitNoticeLostItemController : public Component {
public:
    // doAnim makes the list pop open, even while the game is paused.
    void Setup(const List<LostReward>& lost, bool doAnim);

private:
    List<Ref<UnitLostItemController>> UnitLostItemControllerArray;
    DESCRIBED(UnitNoticeLostItemController);
};
