#pragma once

#include "popups/items/RewardTrunkPopup.h"

// Opens a bonus box. Its rewards float until the player closes the dialog.
class SPBonusEffectPopup : public RewardTrunkPopup {
public:
    static Task<> Show(int32_t index); // index in the table of bonus boxes

private:
    void OnClick_Tap();
    Task<> Open();
    DESCRIBED(SPBonusEffectPopup);
};
