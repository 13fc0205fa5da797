#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class RewardUnit;

// Presents a monster of the island before the player drives it away, which costs neither hearts nor boosters.
class RepelStagePlayPopup : public PopupBase {
public:
    // One of the first three is called, once the dialog has closed; showCB when it is open. The monster holds up this
    // step of the island, or the next one.
    static void Show(const Callback<>& skipCB, const Callback<>& playCB, const Callback<>& closeCB,
                     const Callback<>& showCB = {}, int32_t step = -1);

    void OnClick_Play();
    void OnClick_Skip();

private:
    void InitPopup(const Callback<>& skipCB, const Callback<>& playCB, const Callback<>& closeCB, int32_t step);
    void ShowReward(int32_t step);
    void ShowMonster();

    Ref<RewardUnit> ItemUnitReward;
    Ref<Image> ImageMonster;
    Ref<Label> MonsterName;
    Callback<> SkipCB, PlayCB, m_Answer; // the answer is that of the close button until another one is pressed
    bool m_WantsToPlay = false;
    DESCRIBED(RepelStagePlayPopup);
};
