#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}

// A short performance over the start dialog: something more can be won in this stage. It goes by itself.
class StagePlayBonusChancePopup : public Component {
public:
    static Task<> Show();
    static Task<> ShowBingoChance();

    void OnStart() override;
    void OnUpdate() override;
    void OnClick_Next() { IsTouchNext = true; }

private:
    static Task<> Perform(int32_t key);

    Ref<engine::Animator> Stage;
    bool IsTouchNext = false;
    DESCRIBED(StagePlayBonusChancePopup);
};
