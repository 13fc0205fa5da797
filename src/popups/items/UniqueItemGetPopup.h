#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class RewardUnit;

// The player has something new that nobody has twice.
class UniqueItemGetPopup : public PopupBase {
public:
    static Task<> Show(int32_t itemId);

private:
    Ref<RewardUnit> Item;
    Ref<Label> Category;
    DESCRIBED(UniqueItemGetPopup);
};
