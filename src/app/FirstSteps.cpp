/*
 * Logs and sends a step only while its flag is off, then returns true; the flag goes on first, so
 * a repeated call returns false.
 */
#include "app/FirstSteps.h"

#include "core/Hooks.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "save/Player.h"
#include "save/UserData.h"

bool NoteFirstStep(Define::OtherFlag::Id flag, Define::ActionLog::STEP step) {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    if (player.OtherFlag.IsOn(flag)) return false;
    player.OtherFlag.On(flag);
    GetHooks().LogStep(step, Define::ActionLog::TutorialPlace::First);
    GetHooks().SendLogs();
    return true;
}
