/*
 * Fills one prize entry with its places, a medal and its items.
 */
#include "events/ranking/SpRankingRewardUnitController.h"

#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"

COMPONENT(SpRankingRewardUnitController, FIELD(RankObjectList), FIELD(ItemList), FIELD(TextRank));

void SpRankingRewardUnitController::Setup(const RankingGroup::Prize& prize) {
    TextRank->SetText(prize.First == prize.Last ? ToText(prize.First) : Format("{0} – {1}", prize.First, prize.Last));
    // Place 2 shows only the object at index 1. A first place beyond the list shows none.
    for (int32_t i = 0; i < RankObjectList.Count(); ++i) RankObjectList[i]->SetActive(prize.First == i + 1);
    for (int32_t i = 0; i < ItemList.Count(); ++i) {
        // Slots without an item, or with a count of zero, are hidden.
        const bool isThere = i < prize.Items.Count() && prize.Items[i].Num > 0;
        ItemList[i]->GetSceneObject()->SetActive(isThere);
        if (isThere) ItemList[i]->Show(EventItems::Look(prize.Items[i]));
    }
}
