#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class RewardUnit;

// Tells the player that an item they could no longer use has been exchanged for another one. The exchange must have
// been made before.
class ItemExchangePopup : public PopupBase {
public:
    struct Pile {
        int32_t ItemId = 0, Num = 0;
    };
    static Task<> Show(Pile before, Pile after);

private:
    Ref<RewardUnit> Before, After;
    DESCRIBED(ItemExchangePopup);
};
