/*
 * Adapts the common ranking screen to the master ranking by naming the achievement that a first
 * place advances.
 */
#include "events/ranking/MasterRankingPopup.h"

#include "ui/missions/AchievementManager.h"

COMPONENT(MasterRankingPopup, BASE(RankingScreen));

int32_t MasterRankingPopup::Trophy() const {
    return static_cast<int32_t>(AchievementManager::eConditionTypeInApp::MASTER_RANKING_CAMPION);
}
