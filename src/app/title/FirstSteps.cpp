/*
 * Keeps one flag per step in the player's save, which serves both as the record and as the guard
 * against a second report.
 */
#include "app/title/FirstSteps.h"

#include "analytics/MenuLogs.h"
#include "core/define/OtherFlag.h"
#include "save/UserData.h"
#include "save/player/Player.h"

bool NoteFirstStep(Define::OtherFlag::Id flag, Define::ActionLog::STEP step) {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    if (player.OtherFlag.IsOn(flag)) return false;
    player.OtherFlag.On(flag);
    ActionLog::Send_step({.step = step, .place = Define::ActionLog::TutorialPlace::First});
    return true;
}
