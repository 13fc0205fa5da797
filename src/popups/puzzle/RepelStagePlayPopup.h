#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class RewardUnit;

// Presents a monster of the island before the stage in which the player drives it away. The stage costs no heart, and
// has no boosters.
class RepelStagePlayPopup : public PopupBase {
public:
    // Calls one of the first three callbacks when the dialog has closed, and showCB when it has opened. "step" is the
    // island's step that the monster blocks; below 0 for the next one.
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
    // The callback in m_Answer is called on closing: that of the close button, unless another button replaces it.
    Callback<> SkipCB, PlayCB, m_Answer;
    bool m_WantsToPlay = false;
    DESCRIBED(RepelStagePlayPopup);
};
