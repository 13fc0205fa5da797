#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "puzzle/results/WinEntries.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Something that the player has won, in the row of the result.
class WinRewardItem : public Component {
public:
    void Show(const WinEntry& entry);
    void SetValue(int32_t n);
    void SetCampaignEffect(float effect); // by how much a campaign has multiplied it; nothing for 0 and less
    // It pops up, and its number grows if there is more to tell.
    Routine Appear();
    const WinEntry& Entry() const { return m_Entry; }
    Ref<Transform> IconTransform() const;

    void OnUpdate() override; // the light behind it turns

private:
    Ref<Image> Icon;
    Ref<Transform> Glow;
    Ref<Label> Num, Why, Campaign;
    Ref<SceneObject> Companion; // in place of the icon
    WinEntry m_Entry;
    DESCRIBED(WinRewardItem);
};
