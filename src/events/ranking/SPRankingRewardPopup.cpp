/*
 * Fills a scrolling list with the prizes of a ranking group. The static entry point opens the
 * popup and passes a callback that fills the list. The callback holds the group by shared pointer,
 * so the group lives at least as long as the callback.
 */
#include "events/ranking/SPRankingRewardPopup.h"

#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "events/GameEvent.h"
#include "events/ranking/RankingGroup.h"
#include "events/ranking/SpRankingRewardUnitController.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(SPRankingRewardPopup, BASE(PopupBase), FIELD(Rewards), FIELD(Reward));

Task<> SPRankingRewardPopup::Show(const GameEvent& event, Shared<RankingGroup> group) {
    const auto fill = [group](const Ref<SPRankingRewardPopup>& popup) { popup->InitPopup(*group); };
    co_await PopupManager::Instance()->ShowAndWait<SPRankingRewardPopup>(event.AddressOf("RewardPopup"),
                                                                         PopupManager::CloseType::Back, fill);
}

void SPRankingRewardPopup::InitPopup(const RankingGroup& group) {
    // Existing rows are reused and only the lacking ones are cloned. With five rows and three
    // prizes, the last two rows are hidden.
    const auto& prizes = group.Prizes();
    while (m_Rows.Count() < prizes.Count()) m_Rows.Add(Instantiate(Reward, Rewards->Content()));
    Reward->GetSceneObject()->SetActive(false);
    for (int32_t i = 0; i < m_Rows.Count(); ++i) {
        m_Rows[i]->GetSceneObject()->SetActive(i < prizes.Count());
        if (i < prizes.Count()) m_Rows[i]->Setup(prizes[i]);
    }
    Rewards->SetVerticalPosition(1);
}
