/*
 * Fills one reward card. Setup overwrites each part, so BingoPopup can reuse a card, and the
 * received and next marks are set independently of each other.
 */
#include "events/bingo/BingoRewardUnitController.h"

#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"

COMPONENT(BingoRewardUnitController, FIELD(Item), FIELD(BingoNumText), FIELD(Stamp), FIELD(SelectedObject));

void BingoRewardUnitController::Setup(int32_t bingoNum, const WinEntry& item, bool isReceived, bool isNext) {
    Item->Show(item);
    BingoNumText->SetText(ToText(bingoNum));
    Stamp->SetActive(isReceived);
    SelectedObject->SetActive(isNext);
}
