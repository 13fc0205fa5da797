#pragma once

#include "popups/items/RewardTrunkPopup.h"

// A bonus box. What was in it floats there until the player closes it.
class SPBonusEffectPopup : public RewardTrunkPopup {
public:
    static Task<> Show(int32_t index); // of the box in its table

private:
    void OnClick_Tap();
    Task<> Open();
    DESCRIBED(SPBonusEffectPopup);
};
