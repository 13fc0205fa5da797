#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "puzzle/results/WinEntries.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Something that the player has got, in a row of such things.
class WinRewardItem : public Component {
public:
    static void Arrange(const Ref<Transform>& grid, int32_t items); // few are large, and many stand in two rows

    void Show(const WinEntry& entry);
    void SetValue(int32_t n);
    void SetCampaignEffect(float effect); // by how much a campaign has multiplied it; nothing for 0 and less
    // It pops up, and its number grows if there is more to tell.
    Routine Appear();
    Routine Raise(int32_t n);
    const WinEntry& Entry() const { return m_Entry; }
    Ref<Transform> IconTransform() const;

    void OnUpdate() override; // the light behind it turns

private:
    Routine PutTogether();
    void ShowRarity(int32_t rarity) const;

    Ref<Image> Icon, Rays;
    Ref<Transform> Glow;
    Ref<Label> Num, Why, Campaign; // why, or the name of a companion
    Ref<SceneObject> Companion;    // in place of the icon
    WinEntry m_Entry;
    DESCRIBED(WinRewardItem);
};
