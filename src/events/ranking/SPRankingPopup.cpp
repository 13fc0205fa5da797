/*
 * Adapts the common ranking screen to the events for special pieces, with their own help and an
 * achievement for one design.
 */
#include "events/ranking/SPRankingPopup.h"

#include "events/frame/EventStartPopup.h"
#include "ui/missions/AchievementManager.h"

COMPONENT(SPRankingPopup, BASE(RankingScreen));

int32_t SPRankingPopup::Trophy() const {
    constexpr int32_t Rush = 1; // the design for which there is an achievement
    // Without a running event the result is 0, as for other designs, and the screen then leaves
    // the achievements alone.
    const auto about = Event().Running();
    return about.HasValue() && about.Value().DataId == Rush
               ? static_cast<int32_t>(AchievementManager::eConditionTypeInApp::SP_RUSH_CHAMPION)
               : 0;
}

Task<> SPRankingPopup::ShowHelp() { co_await EventStartPopup::Show(Event(), false); }
