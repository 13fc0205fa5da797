/*
 * Fills a row of the present box and keeps its time limit up to date. UpdateItemData stores the
 * view data and sets the items and the message, which don't depend on the clock.
 * UpdateExpirationText runs once from there and again at each OnUpdate, as the remaining time and
 * the state of the button change while the row is visible.
 */
#include "popups/items/UnitPresetnBoxListController.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "popups/items/PresentBoxItemUnitController.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(UnitPresetnBoxListController, FIELD(UnitControllerList), FIELD(IconEtc), FIELD(DescriptionText),
          FIELD(ExpirationText), FIELD(ReceiveButton), OPERATION(OnClickedReceive));
COMPONENT(OptionPresentBoxVerticalViewController, BASE(ViewBaseController));

void UnitPresetnBoxListController::UpdateItemData(const Shared<OptionPresentBoxListVerticalViewData>& row) {
    ItemData = row;
    const Data::User::Present::PresentData& present = *row->Data;
    // Each slot is switched on or off, as the row may have shown another present before. With one
    // slot and three items, only the first item appears and IconEtc stands for the rest.
    for (int32_t i = 0; i < UnitControllerList.Count(); ++i) {
        const bool isThere = i < present.ItemList.Count();
        UnitControllerList[i]->GetSceneObject()->SetActive(isThere);
        if (isThere)
            UnitControllerList[i]->SetItem(present.ItemList[i].ItemID, present.ItemList[i].Num,
                                           WinEntry::ItemType::Normal, present.Version);
    }
    IconEtc->SetActive(present.ItemList.Count() > UnitControllerList.Count());
    DescriptionText->SetText(present.GetMessage());
    UpdateExpirationText();
}

void UnitPresetnBoxListController::UpdateExpirationText() {
    // OnUpdate may come before the row has received its data.
    if (!ItemData) return;
    const Data::User::Present::PresentData& present = *ItemData->Data;
    const bool isOver = present.IsExpirationLimit();
    Text time = "";
    if (isOver) {
        // The cast drops fractions: with 0.9 seconds left, the text stays empty and the label is
        // hidden.
        time = LocalizeManager::GetWording("COMMON_ITEM_USELIMIT_EXPIRE_TITLE");
    } else if (const auto left = static_cast<int64_t>(present.ExpirationAt - DateTimeUtil::NowSecondsDouble());
               left > 0) {
        time = StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_TIME_LEFT"),
                                       DateTimeUtil::RemainTimeMsg(left).Message);
    }
    ExpirationText->SetText(time);
    ExpirationText->GetSceneObject()->SetActive(!time.IsEmpty());
    // Equality means that the button is in the wrong state, so it is only touched when that has to
    // change, not at every update.
    if (ReceiveButton->Interactable() == isOver) ReceiveButton->SetInteractable(!isOver, true);
}
