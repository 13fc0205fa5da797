/*
 * Tells whether the emergency quest is unlocked and playable, and how long its monster stays.
 * IsOpen asks only for the player's unlock flag, so IsPlayEnable has to add the check of the
 * period.
 */
#include "save/events/EventEmergencyQuestSave.h"

#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/player/Player.h"

namespace Data::User {

DESCRIBE(EventEmergencyQuestSave, FIELD(PlayCount), FIELD(IsActive), FIELD(IsShowing), FIELD(StageType),
         FIELD(ActionLogRequestFlg), FIELD(QuestIndex), FIELD(MonsterLostTimeAt, Anytime), FIELD(version),
         FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(ScheduleId), FIELD(EventId), FIELD(Type), FIELD(ValidAt, Anytime),
         FIELD(InValidAt, Anytime), FIELD(BufferedAt, Anytime));

bool EventEmergencyQuestSave::IsOpen() const {
    return Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::UnlockEmergencyQuest);
}
bool EventEmergencyQuestSave::IsPlayEnable() const { return IsOpen() && IsInPeriod(); }

// The added second counts MonsterLostTimeAt itself: 1 is left at that moment, 0 a second later,
// and then the result is negative.
int64_t EventEmergencyQuestSave::GetMonsterLostTime() const {
    return MonsterLostTimeAt - DateTimeUtil::NowSeconds() + 1;
}

} // namespace Data::User
