#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "puzzle/results/WinEntries.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// An item in a row of items that the player has got.
class WinRewardItem : public Component {
public:
    static void Arrange(const Ref<Transform>& grid, int32_t items); // few items are shown large, many in two rows

    void Show(const WinEntry& entry);
    void SetValue(int32_t n);
    void SetCampaignEffect(float effect); // the factor by which a campaign has multiplied the item; 0 or less hides it
    // Pops up the item. Its number then grows if there are additional gains.
    Routine Appear();
    Routine Raise(int32_t n);
    const WinEntry& Entry() const { return m_Entry; }
    Ref<Transform> IconTransform() const;

    void OnUpdate() override; // turns the rays behind the item

private:
    Routine PutTogether();
    void ShowRarity(int32_t rarity) const;

    Ref<Image> Icon, Rays;
    Ref<Transform> Glow;
    Ref<Label> Num, Why, Campaign; // Why is the reason for the item, or the name of a companion
    Ref<SceneObject> Companion;    // shown in place of the icon
    WinEntry m_Entry;
    DESCRIBED(WinRewardItem);
};
