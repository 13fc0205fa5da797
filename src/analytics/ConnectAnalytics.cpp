#include "analytics/ConnectAnalytics.h"

#include "analytics/AccountLogs.h"
#include "analytics/EventLogs.h"
#include "analytics/IslandLogs.h"
#include "analytics/ItemLogs.h"
#include "analytics/MenuLogs.h"
#include "analytics/SessionLogs.h"
#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "core/Hooks.h"
#include "core/define/Common.h"
#include "design/events/ABTestManager.h"
#include "save/UserData.h"
#include "save/events/EventLogTrialSave.h"
#include "save/player/Player.h"
#include "server/ServerHooks.h"

namespace {

using namespace ActionLog;
using Data::User::EventLogTrialSave;

void LogPresent(const Text& id, int32_t type, int64_t expiry) {
    Send_mail_send({.mail_id = id,
                    .mail_type = type,
                    .lost_date = expiry,
                    .valid_time = std::max<int64_t>(0, expiry - DateTimeUtil::NowSeconds()),
                    ._friend_id = ""});
}

void LogTrialPoint(const EventLogTrialSave& save, int32_t held) {
    Send_get_point_river({.attend_id = save.GetActionLogScheduleID(),
                          .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                          .cycle_num = save.CurrentLevel + 1,
                          .type = 1, // from the gauge
                          .get_point_num = 1,
                          .point_num = held,
                          .get_point_num_total = save.GetPointTotal},
                         false);
}

void LogTrialGauge(const EventLogTrialSave& save, int32_t added, int32_t size, int32_t points) {
    Send_get_gauge_river({.attend_id = save.GetActionLogScheduleID(),
                          .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                          .get_gauge_num = added,
                          .gauge_num = save.GaugeValue,
                          .get_gauge_num_total = save.GaugeTotalValue,
                          .gauge_capacity = size,
                          .get_point_num = points},
                         false);
}

void LogDownload(const AssetHooks::DownloadRecord& record) {
    const std::string_view kind = record.Kind;
    if (kind == "download_start") {
        Send_download_start({record.load_id, record.type, record.pop_seg, record.asset_version, record.size,
                             record.device_name, record.os, record.internet_connection},
                            record.SendNow);
    } else if (kind == "download_error") {
        Send_download_error(
            {record.load_id, record.type, record.pop_seg, record.asset_version, record.size, record.error_count,
             record.progress_rate, record.device_name, record.os, record.internet_connection},
            record.SendNow);
    } else {
        const ActionLog_download_finish end{record.load_id,       record.type,       record.pop_seg,
                                            record.asset_version, record.size,       record.error_count,
                                            record.time,          record.start_time, record.end_time,
                                            record.device_name,   record.os,         record.internet_connection};
        RecordView view = View(end);
        if (kind == "download_switch") view.Kind = Define::ActionLog::KIND::download_switch;
        SendLog(view, record.SendNow);
    }
}

} // namespace

void ConnectAnalytics() {
    Hooks& hooks = GetHooks();
    hooks.SendLogs = SendStack;
    hooks.LogDataCorruption = [](int32_t section) { Send_data_corruption({.type = section}, false); };
    hooks.LogUserSegment = [](int32_t segment, const Text& condition, int32_t adsWatched) {
        Send_user_segment({.seg = segment, .seg_condition = condition, .watch_cnt = adsWatched});
    };
    hooks.LogABTestGroup = [](ABTestManager::Kind test, ABTestManager::Group group, int64_t start, int64_t end) {
        Send_divide_into_group({.test_id = test, .group_id = group, .start_time = start, .end_time = end});
    };
    hooks.LogItemGet = Send_item_gets;
    hooks.LogStep = [](Define::ActionLog::STEP step, Define::ActionLog::TutorialPlace place) {
        Send_step({.step = step, .place = place});
    };
    hooks.LogTicketRefill = [](int32_t before, int32_t after) {
        Send_subquest_reset({.num_before = before, .num_after = after});
    };
    hooks.LogPresent = LogPresent;
    hooks.LogSubQuestAdded = [](int32_t set, int32_t type) {
        Send_subquest_add({.quest_id = set, .quest_type = type});
    };
    hooks.LogSubQuestFinished = [](int32_t set, int32_t type) {
        Send_subquest_finishes({.quest_id = set, .quest_type = type});
    };
    hooks.LogNewBuilding = [](int32_t section) { Send_build_attention({.seg = 1, .section_sub_id = section}); };
    hooks.LogTrialPoint = LogTrialPoint;
    hooks.LogTrialGauge = LogTrialGauge;
    GetAssetHooks().SendActionLog = LogDownload;

    ServerHooks& server = GetServerHooks();
    server.LogDevice = LogDeviceOfDay;
    server.LoginLog = [](int32_t type) {
        return ToJson(View(ActionLog_login{.type = type,
                                           .version_bundle = Define::Common::VersionStr(),
                                           .version_server = Define::Common::SrvVersion}));
    };
}
