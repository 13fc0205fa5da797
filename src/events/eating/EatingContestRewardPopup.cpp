/*
 * Shows the prizes of the contest in a window, one row for each set of prizes that the teams hold.
 * InitPopup runs over the rows and slots that the window has, fills those with a prize and hides
 * the others. With no prizes loaded, each row is hidden.
 */
#include "events/eating/EatingContestRewardPopup.h"

#include "events/GameEvent.h"
#include "events/eating/EatingTeams.h"
#include "events/frame/EventItems.h"
#include "popups/items/RewardUnit.h"
#include "ui/dialogs/PopupManager.h"

DESCRIBE(EatingContestRewardPopup::Row, FIELD(Board), FIELD(Items));
COMPONENT(EatingContestRewardPopup, BASE(PopupBase), FIELD(Rows));

Task<> EatingContestRewardPopup::Show(const GameEvent& event, Shared<EatingTeams> teams) {
    const auto fill = [teams](const Ref<EatingContestRewardPopup>& popup) { popup->InitPopup(*teams); };
    co_await PopupManager::Instance()->ShowAndWait<EatingContestRewardPopup>(event.AddressOf("RewardPopup"),
                                                                             PopupManager::CloseType::Back, fill);
}

void EatingContestRewardPopup::InitPopup(const EatingTeams& teams) {
    const auto& prizes = teams.Prizes();
    for (int32_t i = 0; i < Rows.Count(); ++i) {
        Rows[i].Board->SetActive(i < prizes.Count());
        // The test of i belongs to the loop's condition, so that prizes[i] isn't read for a row
        // that has no set.
        for (int32_t k = 0; i < prizes.Count() && k < Rows[i].Items.Count(); ++k) {
            const auto& items = prizes[i].ItemSet;
            const bool isThere = k < items.Count() && items[k].ItemNum > 0;
            Rows[i].Items[k]->GetSceneObject()->SetActive(isThere);
            if (isThere) Rows[i].Items[k]->Show(EventItems::Look({items[k].ItemID, items[k].ItemNum}));
        }
    }
}
