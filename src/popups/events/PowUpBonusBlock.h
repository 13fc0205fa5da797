#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine
class PowUpItemBox;

// Shows the boosters of the player's level in the power-up challenge, beside the dialogs around a stage.
//     if (won.IsLevelUp) co_await block->LevelUp(level);
class PowUpBonusBlock : public Component {
public:
    void Init(int32_t level);
    Task<> LevelUp(int32_t level); // replaces the old boosters by those of the new level
    void SetVisible(bool visible);

    void OnUpdate() override { Place(); }
    void OnDisable() override;

private:
    void ShowBoosters(int32_t level);
    void Place(); // places the block beside the dialog, or below it in narrow windows

    Ref<SceneObject> Ground, Flash;
    Ref<PowUpItemBox> Box;
    Ref<CanvasGroup> Pale; // fades the block while its boosters are only promised
    Ref<Label> Caption;
    DESCRIBED(PowUpBonusBlock);
};
