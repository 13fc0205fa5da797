/*
 * Fills the list of prizes from the rewards that the caller passes in. Show opens the popup and
 * waits until it is closed; InitPopup assigns the rewards to the places by rank and hides the
 * slots left over.
 */
#include "events/race/GrunbelRaceRewardPopup.h"

#include "events/GameEvent.h"
#include "events/frame/EventItems.h"
#include "popups/items/RewardUnit.h"
#include "server/records/ContestRecords.h"
#include "ui/dialogs/PopupManager.h"

DESCRIBE(GrunbelRaceRewardPopup::Place, FIELD(Items), FIELD(Nothing));
COMPONENT(GrunbelRaceRewardPopup, BASE(PopupBase), FIELD(Places));

using Prizes = List<tavro_App_API::CompetitionRankingRewards>;

Task<> GrunbelRaceRewardPopup::Show(const GameEvent& event, Prizes prizes) {
    const auto fill = [prizes](const Ref<GrunbelRaceRewardPopup>& popup) { popup->InitPopup(prizes); };
    co_await PopupManager::Instance()->ShowAndWait<GrunbelRaceRewardPopup>(event.AddressOf("RewardPopup"),
                                                                           PopupManager::CloseType::Back, fill);
}

void GrunbelRaceRewardPopup::InitPopup(const Prizes& prizes) {
    for (int32_t i = 0; i < Places.Count(); ++i) {
        // Ranks count from 1, so Places[0] looks for rank 1. If a rank has no entry, the pointer
        // is null, the loop below doesn't run and Nothing appears.
        const auto* prize = prizes.Find([&](const auto& each) { return each.Rank == i + 1; });
        int32_t shown = 0;
        for (const Ref<RewardUnit>& unit : Places[i].Items) unit->GetSceneObject()->SetActive(false);
        for (int32_t k = 0; prize && k < prize->ItemSet.Count() && shown < Places[i].Items.Count(); ++k) {
            const auto& [id, num] = std::pair(prize->ItemSet[k].ItemID, prize->ItemSet[k].ItemNum);
            // An empty amount takes up no slot: amounts of 5, 0 and 2 fill the first two slots.
            if (num < 1) continue;
            const Ref<RewardUnit>& unit = Places[i].Items[shown++];
            unit->GetSceneObject()->SetActive(true);
            unit->Show(EventItems::Look({id, num}));
        }
        Places[i].Nothing->SetActive(shown == 0);
    }
}
