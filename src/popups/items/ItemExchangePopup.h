#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class RewardUnit;

// What the player could not use any more has become something else. It is done already.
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
