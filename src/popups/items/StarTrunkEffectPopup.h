#pragma once

#include "popups/items/RewardTrunkPopup.h"

namespace engine {
class Label;
}

// The trunk that the player can open for 20 stars.
class StarTrunkEffectPopup : public RewardTrunkPopup {
public:
    static constexpr int32_t Price = 20;

    // Returns true if the player has opened the trunk; the caller then takes the stars and grants the rewards. With
    // isFirst, players with enough stars get an explanation, and can't leave before the trunk is open.
    static Task<bool> Show(Shared<Row> row, bool isFirst = false);

private:
    void InitPopup(const Row& row, bool isFirst);
    void OnClick_Tap();
    Task<> Open();
    Task<> TellShortage();

    Ref<SceneObject> Lock, Lesson;
    Ref<Label> StarNum, Words;
    bool m_IsFirst = false, m_IsOpened = false, m_IsBusy = false;
    DESCRIBED(StarTrunkEffectPopup);
};
