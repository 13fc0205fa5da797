#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine
class PowUpItemBox;

// What the player's level in the power-up challenge brings, in the dialogs around a stage.
//     if (won.IsLevelUp) co_await block->LevelUp(level);
class PowUpBonusBlock : public Component {
public:
    void Init(int32_t level);
    Task<> LevelUp(int32_t level); // the new boosters take the place of the old ones
    void SetVisible(bool visible);

    void OnUpdate() override { Place(); }
    void OnDisable() override;

private:
    void ShowBoosters(int32_t level);
    void Place(); // beside the dialog, or below it where the window is narrow

    Ref<SceneObject> Ground, Flash;
    Ref<PowUpItemBox> Box;
    Ref<CanvasGroup> Pale; // on it
    Ref<Label> Caption;
    DESCRIBED(PowUpBonusBlock);
};
