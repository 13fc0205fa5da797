#pragma once

#include "popups/items/RewardTrunkPopup.h"

namespace engine {
class Label;
}

// The trunk that opens for 20 stars.
class StarTrunkEffectPopup : public RewardTrunkPopup {
public:
    static constexpr int32_t Price = 20;

    // True when it was opened: the caller then gives what it has shown. Who sees one for the first time is told what to
    // do, and can't leave before.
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
