#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class RewardUnit;

// Tells what has become of an older save, and what the player gets for it.
class SaveDataConvertResultPopup : public PopupBase {
public:
    // Ends when it has closed. Empty texts, and an item of 0, leave their places out.
    static Task<> Show(Text title, Text body, int32_t itemId, int32_t itemNum);

private:
    void InitPopup(const Text& title, const Text& body, int32_t itemId, int32_t itemNum);

    Ref<SceneObject> TitleBoard;
    Ref<Label> Title, Body;
    Ref<RewardUnit> Reward;
    DESCRIBED(SaveDataConvertResultPopup);
};
