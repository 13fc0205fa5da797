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
    static Task<> ShowMewkinChance();

    void OnStart() override;
    void OnUpdate() override;
    void OnClick_Next() { IsTouchNext = true; }

private:
    static Task<> Perform(int32_t key);

    Ref<Animator> Stage;
    Text Out; // the state by which it leaves, if it has one
    bool IsTouchNext = false;
    DESCRIBED(StagePlayBonusChancePopup);
};
