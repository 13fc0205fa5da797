/*
 * Spreads the losses over a fixed row of units in their order and hides the units that are left
 * over. With 5 units and 3 losses, units 0 to 2 are filled and the others are switched off.
 */
#include "popups/puzzle/UnitNoticeLostItemController.h"

#include "engine/tween/TransformTweens.h"
#include "popups/puzzle/LostRewards.h"
#include "popups/puzzle/UnitLostItemController.h"

COMPONENT(UnitNoticeLostItemController, FIELD(UnitLostItemControllerArray));

void UnitNoticeLostItemController::Setup(const List<LostReward>& lost, bool doAnim) {
    for (int32_t i = 0; i < UnitLostItemControllerArray.Count(); ++i) {
        const Ref<UnitLostItemController> unit = UnitLostItemControllerArray[i];
        unit->GetSceneObject()->SetActive(i < lost.Count());
        // The unit has been activated just before, and the check keeps the index within the list.
        if (i < lost.Count()) unit->Setup(lost[i]);
    }
    if (!doAnim) return;
    // Starts from nothing, and OutBack overshoots the full size slightly before it settles.
    GetTransform()->SetLocalScale({0, 0, 0});
    TweenScale(GetTransform(), 1, 0.3f).SetEase(Ease::OutBack).SetClock(Clock::Real);
}
