#include "events/ranking/SpRankingRewardUnitController.h"

#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/frame/EventItems.h"
#include "popups/items/RewardUnit.h"
#include "server/records/ContestRecords.h"

COMPONENT(SpRankingRewardUnitController, FIELD(ItemList), FIELD(TextRank));

void SpRankingRewardUnitController::Setup(const tavro_App_API::CompetitionRankingRewards& reward) {
    TextRank->SetText(ToText(reward.Rank));
    for (int32_t i = 0; i < ItemList.Count(); ++i) {
        const bool isThere = i < reward.ItemSet.Count() && reward.ItemSet[i].ItemNum > 0;
        ItemList[i]->GetSceneObject()->SetActive(isThere);
        if (isThere) ItemList[i]->Show(EventItems::Look({reward.ItemSet[i].ItemID, reward.ItemSet[i].ItemNum}));
    }
}
