/*
 * Plays the opening of a bonus box, chosen by its index in a design table. Show fills the dialog
 * and hides its close button. A tap then runs Open, which brings the button back once the trunk is
 * open and leaves the rewards floating.
 */
#include "popups/items/SPBonusEffectPopup.h"

#include "design/DesignTables.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "popups/items/RewardUnit.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(SPBonusEffectPopup, BASE(RewardTrunkPopup), OPERATION(OnClick_Tap));

Task<> SPBonusEffectPopup::Show(int32_t index) {
    const auto table = GetTables().mSPBonusDatas;
    // An index outside the table returns at once, without a dialog.
    if (!table || index < 0 || index >= table->dataArray.Count()) co_return;
    const auto fill = [=](const Ref<SPBonusEffectPopup>& popup) {
        popup->Fill(*table->dataArray[index], false);
        popup->CloseBtn->SetActive(false);
    };
    co_await PopupManager::Instance()->ShowAndWait<SPBonusEffectPopup>(PopupManager::CloseType::Back, fill);
}

void SPBonusEffectPopup::OnClick_Tap() {
    // Taps during the opening are ignored, so that Open doesn't run twice.
    if (!IsOpening()) StartTask(this, OrClose(Open()));
}

Task<> SPBonusEffectPopup::Open() {
    co_await OpenTrunk();
    CloseBtn->SetActive(true);
    for (const Ref<RewardUnit>& reward : Rewards) // with random timing, so that they don't move in sync
        TweenLocalY(reward->GetTransform(), 10, Random::Range(0.7f, 1.0f))
            .SetRelative()
            .SetEase(Ease::Linear)
            .SetDelay(Random::Range(0.0f, 0.5f))
            .SetLoops(-1, Loops::YoYo);
}
