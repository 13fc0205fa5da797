#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class RewardUnit;

// Tells the player what has become of a save from an older version, and shows the compensation.
class SaveDataConvertResultPopup : public PopupBase {
public:
    // Returns when the dialog has closed. Empty texts and an item of 0 are left out.
    static Task<> Show(Text title, Text body, int32_t itemId, int32_t itemNum);

private:
    void InitPopup(const Text& title, const Text& body, int32_t itemId, int32_t itemNum);

    Ref<SceneObject> TitleBoard;
    Ref<Label> Title, Body;
    Ref<RewardUnit> Reward;
    DESCRIBED(SaveDataConvertResultPopup);
};
