#pragma once

#include "core/containers/BigBitFlag.h"
#include "core/hooks/Hook.h"
#include "engine/async/Callback.h"
#include "engine/async/Observable.h"

namespace Define::Common {
enum class DownloadResourceMode : int32_t;
}

// Hooks through which catalogs and downloads use higher folders.
namespace AssetHooks {

// The settings that the game server has activated; the hook returns null if there are none.
struct ServerSettings {
    int32_t asset_bundle_version = 0;
    int32_t loadErrorImmediateGuidance = 0;
};
inline Hook<Nullable<ServerSettings>()> SettingManifest;

// Fields of the player's save. Call SavePlayerData after a change.
struct PlayerFields {
    BigBitFlag& OtherFlag;
    Define::Common::DownloadResourceMode& DLResMode;
    bool& CatalogChanged;
    int32_t& BundleVersion;
    bool& CanOfflineMode;
};
PlayerFields FieldsWithoutSave();
inline Hook<PlayerFields()> Player{FieldsWithoutSave};
inline Hook<void()> SavePlayerData;
inline Hook<bool()> IsSaveLoaded{[] { return true; }};
// Fires each time the save has been loaded.
inline Hook<Observable<>()> OnSaveLoaded{[] { return Observable<>::From([](Subscriber<>) {}); }};

// Monitors the loading of the island and of stages. If a bundle can't be opened then, the player is offered to delete
// all data.
struct LoadWatch {
    int64_t& ResearchBugCounter;
    int64_t& ResearchBugSendLogCounter;
    bool& IsShowPopupForLoadStageTimeout;
    bool IsLoadingStage;
};
LoadWatch NoWatch();
inline Hook<LoadWatch()> Watch{NoWatch};
enum class LoadTimeoutType { TitleToIsland, LoadStage };
inline Hook<void(LoadTimeoutType type)> OpenPopupAllDataDelete;

// Counters in the save of the analytics, and the records about downloads.
struct DownloadLog {
    int32_t& mResourceLoadID;
    int32_t& mResourceDLType; // 2 before the first complete download, 3 afterwards
    int64_t& mResourceDLSize;
    int32_t& mResourceDLErrorCount;
    int64_t& mResourceDLStartTime;
    int64_t& mResourceDLFinishTime;
};
DownloadLog LogWithoutSave();
inline Hook<DownloadLog()> ActionLog{LogWithoutSave};
struct DownloadRecord {
    const char* Kind;
    bool SendNow = true;
    int64_t load_id = 0, type = 0, pop_seg = 0, asset_version = 0, size = 0;
    Text device_name, os;
    int32_t internet_connection = 0;
    int64_t error_count = 0;                        // unused at the start
    double progress_rate = 0;                       // of errors
    int64_t time = 0, start_time = 0, end_time = 0; // used at the end
};
inline Hook<void(const DownloadRecord& record)> SendActionLog;

inline Hook<bool()> IsOffline; // true if the player plays without the server
// True if the design tables in use are the downloaded ones.
inline Hook<bool()> IsRemoteDataLoaded;
// These replace the built-in item icons and design tables with the downloaded ones. "failed" is called if a table can't
// be read.
inline Hook<void()> SetDownloadedAtlasAddress;
inline Hook<void(Callback<> loaded, Callback<> failed)> StartLoadRemoteMasterDatas{
    [](Callback<> loaded, Callback<>) { loaded(); }};
// Asks the player whether to retry. Always calls one of the two callbacks, even if the dialog can't be shown.
inline Hook<void(const Text& title, const Text& message, Callback<> retry, Callback<> cancel)> ShowDownloadError{
    [](const Text&, const Text&, Callback<>, Callback<> cancel) { cancel(); }};
// Restarts the game at the title, which ends the download. The default only ends the download.
void LeaveDownload();
inline Hook<void()> ReturnToTitle{LeaveDownload};

} // namespace AssetHooks
