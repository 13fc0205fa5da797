#pragma once

#include "core/containers/BigBitFlag.h"
#include "core/hooks/Hook.h"
#include "engine/async/Callback.h"
#include "engine/async/Observable.h"

namespace Define::Common {
enum class DownloadResourceMode : int32_t;
}

// What catalogs and downloads ask of the subsystems above them.
namespace AssetHooks {

// The settings that the game server has put in force, or none.
struct ServerSettings {
    int32_t asset_bundle_version = 0;
    int32_t loadErrorImmediateGuidance = 0;
};
inline Hook<Nullable<ServerSettings>()> SettingManifest;

// Fields of the player's save; SavePlayerData stores them.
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
// Tells each time that the save has been loaded.
inline Hook<Observable<>()> OnSaveLoaded{[] { return Observable<>::From([](Subscriber<>) {}); }};

// The watch over the road from the title to the island and into a stage, where a bundle that does not open leads the
// player to the deletion of all data.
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

// Counters of the action log's save, and the records that tell of downloads.
struct DownloadLog {
    int32_t& mResourceLoadID;
    int32_t& mResourceDLType; // 2 before the first full download, 3 after it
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
    int64_t error_count = 0;                        // not at the start
    double progress_rate = 0;                       // of errors
    int64_t time = 0, start_time = 0, end_time = 0; // of what ends
};
inline Hook<void(const DownloadRecord& record)> SendActionLog;

inline Hook<bool()> IsOffline; // the player plays without the server
// The design tables that are in use are the downloaded ones.
inline Hook<bool()> IsRemoteDataLoaded;
// The item icons and the design tables that are downloaded take the place of the built-in ones. One of the two is
// called when all tables have been read, or some could not.
inline Hook<void()> SetDownloadedAtlasAddress;
inline Hook<void(Callback<> loaded, Callback<> failed)> StartLoadRemoteMasterDatas{
    [](Callback<> loaded, Callback<>) { loaded(); }};
// Asks the player whether to go on. One of the two is called, also when the question cannot be shown.
inline Hook<void(const Text& title, const Text& message, Callback<> retry, Callback<> cancel)> ShowDownloadError{
    [](const Text&, const Text&, Callback<>, Callback<> cancel) { cancel(); }};
// Closes all popups and leaves for the title, which disposes the download.
void LeaveDownload();
inline Hook<void()> ReturnToTitle{LeaveDownload};

} // namespace AssetHooks
