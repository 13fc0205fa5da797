#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}

// A short animation above the start dialog, which announces an extra prize in this stage. It ends by itself.
class StagePlayBonusChancePopup : public Component {
public:
    static Task<> Show();
    static Task<> ShowBingoChance();
    static Task<> ShowMewkinChance();

    void OnStart() override;
    void OnUpdate() override;
    void OnClick_Next() { IsTouchNext = true; }

private:
    static Task<> Perform(int32_t key);

    Ref<Animator> Stage;
    Text Out; // the animator state for leaving; empty for none
    bool IsTouchNext = false;
    DESCRIBED(StagePlayBonusChancePopup);
};
