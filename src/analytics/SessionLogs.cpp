/*
 * Records the device's model, system and connection, if the player has logged in before and the
 * last such record is at least 24 hours old.
 */
#include "analytics/SessionLogs.h"

#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"

namespace ActionLog {

void LogDeviceOfDay() {
    const Shared<Data::UserData> save = Data::UserData::Instance();
    // A reference, so that setting it below changes the save itself.
    DateTime& last = save->mActionLogSaves->mLastTimeSuspendResumeLogSent;
    const DateTime now = DateTimeUtil::Now();
    if (!save->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::FirstLogined)) return;
    // A result of 23 stops here, 24 goes on.
    if (DateTimeUtil::BetweenHours(last, now) < 24) return;
    last = now; // saved together with the record
    Send_device({.device_name = ZUNBridge::getDeviceModel(),
                 .os = ZUNBridge::getOSName() + " " + ZUNBridge::getOSVersion(),
                 .internet_connection = ZUNBridge::GetInternetReachability()},
                false);
}

} // namespace ActionLog
