#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The prize that the stage may bring besides its rewards.
class StagePlayChance : public Component {
public:
    void Hide();
    void Skip(); // the stage brings none this time
    // Draws it when the stage is offered for the first time, and presents what is new to the player.
    Task<> Settle();
    bool IsShown() const; // a prize is promised

private:
    void Show();
    Task<> Present();

    Ref<SceneObject> MewkinChanceBlock, EnvironmentBiologyChanceBlock, ItemChanceBlock;
    Ref<SceneObject> Mewkin, EnvironmentBiology; // where they show
    Ref<Label> TextMewkinName, TextEnvironmentBiologyName, ItemNum;
    Ref<Image> ItemIcon;
    DESCRIBED(StagePlayChance);
};
