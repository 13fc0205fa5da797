/*
 * Raises the login achievement by one when a new day has begun since the last counted visit. The
 * stored time is the only mark of what was counted.
 */
#include "home/island/HomeProgress.h"

#include "core/DateTimeUtil.h"
#include "save/UserData.h"
#include "save/missions/MissionSaves.h"
#include "ui/missions/AchievementManager.h"

bool HomeProgress::CountDays(HomeGame&) {
    constexpr auto Days = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::LOGIN);
    int64_t& last = Data::UserData::Instance()->mMissions->InAppAchivementLastLoginTime;
    const DateTime now = DateTimeUtil::Now();
    if (!DateTimeUtil::IsTimeKnown() || !DateTimeUtil::IsNextDayRocket(DateTime::FromUnixSeconds(last), now))
        return false;
    // From here on later calls compare with this moment, so a progress of 4 becomes 5 once and not
    // at each rest.
    last = now.UnixSeconds();
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    achievements->SetProgress(Days, achievements->GetProgress(Days) + 1, true);
    return false;
}
