#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class RewardUnit;

// Presents a new item that a player can own only once.
class UniqueItemGetPopup : public PopupBase {
public:
    static Task<> Show(int32_t itemId);

private:
    Ref<RewardUnit> Item;
    Ref<Label> Category;
    DESCRIBED(UniqueItemGetPopup);
};
