/*
 * Runs the battle of EventCoopMonsterBattleESSave on the design of another schedule. The inherited
 * Init, BeginMission and GoOn reach that design through the getMaster override, so they need no
 * versions of their own.
 */
#include "save/events/EventCoopMonsterBattleNSSave.h"

#include "design/events/EventCoopMonsterBattleNSData.h"
#include "events/ScheduleManager.h"
#include "save/puzzle/PlayedStage.h"

namespace Data::User {

DESCRIBE(EventCoopMonsterBattleNSSave, FIELD(ShowRewardBox), BASE(EventCoopMonsterBattleESSave));

Shared<EventCoopMonsterBattleESData> EventCoopMonsterBattleNSSave::getMaster() const {
    return ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleNSData;
}

int32_t EventCoopMonsterBattleNSSave::GetPuzzlePlayCount() const { return PlayedStage::PlayCount(); }

} // namespace Data::User
