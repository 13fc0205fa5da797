/*
 * Records which group the player is in for each kind of test, and answers whether that group
 * counts now. Updating copies the group, the period and the arguments out of the server's data, so
 * later checks need only the save and the clock.
 */
#include "analytics/SessionLogs.h"
#include "core/DateTimeUtil.h"
#include "design/events/ABTestData.h"
#include "design/events/ABTestManager.h"
#include "design/events/Schedule.h"
#include "save/player/Player.h"

// The player's groups in A/B tests.
namespace Data::User {

void Player::UpdateABTestInfoDic(ABTestManager::Kind kind, const ABTestManager::GroupInfo& groupInfo) {
    const Shared<ABTestData> data = groupInfo.ABTestData;
    const Shared<tavro_App_API::Schedule> schedule = groupInfo.Schedule;
    const auto group = static_cast<ABTestManager::Group>(data->AppearanceType);
    const Shared<ABTestInfo> present = GetABTest(kind);
    // An existing entry is overwritten in place, so holders of the pointer from GetABTest see the
    // new values. A new one is put into the dictionary first and filled afterwards.
    const Shared<ABTestInfo> info = present ? present : ABTestInfoDic.Put(kind, New<ABTestInfo>());
    *info = {group, schedule->ValidAt, schedule->InvalidAt, data->args};
    // Logged only when the kind had no entry before; an update that changes the group or the
    // period sends nothing.
    if (!present)
        ActionLog::Send_divide_into_group(
            {.test_id = data->test_kind, .group_id = group, .start_time = info->ValidAt, .end_time = info->InvalidAt});
}

bool Player::IsValidABTest(ABTestManager::Kind kind) const {
    const Shared<ABTestInfo> info = GetABTest(kind);
    const int64_t now = DateTimeUtil::NowSeconds();
    return info && info->ValidAt <= now && now < info->InvalidAt;
}

void Player::RemoveABTestAll() {
    for (const ABTestManager::Kind kind : EnumValues<ABTestManager::Kind>()) RemoveABTest(kind);
}

} // namespace Data::User
