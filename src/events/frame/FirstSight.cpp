/*
 * Marks an event's lesson as known without playing it, and reports its step once.
 */
#include "events/frame/FirstSight.h"

#include "analytics/MenuLogs.h"
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "save/UserData.h"
#include "save/player/Player.h"

void FirstSight::Tell(Define::IslandTutorialData::Id event, Define::ActionLog::STEP step) {
    auto& known = Data::UserData::Instance()->mPlayer->IslandTutorialFlag;
    if (known.IsOn(event)) return;
    // Set and saved before the report, so that a later call returns above.
    known.On(event);
    Data::UserData::Instance()->SavePlayerData();
    ActionLog::Send_step({.step = step, .place = Define::ActionLog::TutorialPlace::Island});
}
