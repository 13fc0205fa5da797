#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The extra prize that the player may win in this stage besides its rewards.
class StagePlayChance : public Component {
public:
    void Hide();
    void Skip(); // hides the prize, because this stage has none
    // Draws the prize when the stage is offered for the first time, and presents it then. Later calls only show it, as
    // long as it can be won.
    Task<> Settle();
    bool IsShown() const; // a prize is on offer

private:
    void Show();
    Task<> Present();

    Ref<SceneObject> MewkinChanceBlock, EnvironmentBiologyChanceBlock, ItemChanceBlock;
    Ref<SceneObject> Mewkin, EnvironmentBiology; // the places of their models
    Ref<Label> TextMewkinName, TextEnvironmentBiologyName, ItemNum;
    Ref<Image> ItemIcon;
    DESCRIBED(StagePlayChance);
};
