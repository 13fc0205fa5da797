/*
 * Fills the hooks of the asset and server layers, so that downloads and log-ins are recorded in
 * the form that the analytics use. A download arrives as one flat struct whose Kind text picks the
 * record, and SendNow is passed on with it. A log-in takes another path: its hook returns the
 * record as JSON text to the caller. ConnectAnalytics has to run before the first such report for
 * it to reach these functions.
 */
#include "analytics/ConnectAnalytics.h"

#include "analytics/MenuLogs.h"
#include "analytics/SessionLogs.h"
#include "assets/AssetHooks.h"
#include "core/define/Common.h"
#include "server/ServerHooks.h"

namespace {

using namespace ActionLog;

void LogDownload(const AssetHooks::DownloadRecord& record) {
    const std::string_view kind = record.Kind;
    if (kind == "download_start") {
        // The fields are given by position, so their order has to match the ACTION_LOG
        // declaration. Two swapped numbers would still compile.
        Send_download_start({record.load_id, record.type, record.pop_seg, record.asset_version, record.size,
                             record.device_name, record.os, record.internet_connection},
                            record.SendNow);
    } else if (kind == "download_error") {
        Send_download_error(
            {record.load_id, record.type, record.pop_seg, record.asset_version, record.size, record.error_count,
             record.progress_rate, record.device_name, record.os, record.internet_connection},
            record.SendNow);
    } else {
        // Takes every kind but the two above. download_finish and download_switch declare the same
        // fields, so one record serves both and just its name changes. An unknown Kind is
        // therefore sent as download_finish.
        const ActionLog_download_finish end{record.load_id,       record.type,       record.pop_seg,
                                            record.asset_version, record.size,       record.error_count,
                                            record.time,          record.start_time, record.end_time,
                                            record.device_name,   record.os,         record.internet_connection};
        RecordView view = View(end);
        if (kind == "download_switch") view.Kind = "download_switch";
        SendLog(view, record.SendNow);
    }
}

} // namespace

void ConnectAnalytics() {
    AssetHooks::SendActionLog = LogDownload;

    ServerHooks::LogDevice = LogDeviceOfDay;
    // Builds the text and leaves the sending to whoever calls the hook.
    ServerHooks::LoginLog = [](int32_t type) {
        return ToJson(View(ActionLog_login{.type = type,
                                           .version_bundle = Define::Common::VersionStr(),
                                           .version_server = Define::Common::SrvVersion}));
    };
}
