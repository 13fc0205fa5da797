/*
 * Supplies what the asset hooks fall back on while nothing else is connected to them. The three
 * getters hand out structs of references into one shared object, so callers read and write these
 * fields the same way whether or not a save is behind them.
 */
#include "assets/AssetHooks.h"

#include "assets/DownloadManager.h"
#include "core/define/Common.h"

namespace {

// The default values while nothing is connected.
struct Absent {
    BigBitFlag OtherFlag;
    Define::Common::DownloadResourceMode DLResMode{};
    bool CatalogChanged = false;
    int32_t BundleVersion = 0;
    bool CanOfflineMode = false;
    int64_t ResearchBugCounter = 0;
    int64_t ResearchBugSendLogCounter = 0;
    bool IsShowPopupForLoadStageTimeout = false;
    int32_t mResourceLoadID = 0, mResourceDLType = 0, mResourceDLErrorCount = 0;
    int64_t mResourceDLSize = 0, mResourceDLStartTime = 0, mResourceDLFinishTime = 0;
};
Static<Absent> s_Absent;

} // namespace

AssetHooks::PlayerFields AssetHooks::FieldsWithoutSave() {
    return {s_Absent.OtherFlag, s_Absent.DLResMode, s_Absent.CatalogChanged, s_Absent.BundleVersion,
            s_Absent.CanOfflineMode};
}

// IsLoadingStage is a plain value here, not a reference, so it is false in every copy this default
// returns.
AssetHooks::LoadWatch AssetHooks::NoWatch() {
    return {s_Absent.ResearchBugCounter, s_Absent.ResearchBugSendLogCounter, s_Absent.IsShowPopupForLoadStageTimeout,
            false};
}

AssetHooks::DownloadLog AssetHooks::LogWithoutSave() {
    return {s_Absent.mResourceLoadID,       s_Absent.mResourceDLType,      s_Absent.mResourceDLSize,
            s_Absent.mResourceDLErrorCount, s_Absent.mResourceDLStartTime, s_Absent.mResourceDLFinishTime};
}

// Needs the DownloadManager component to have awoken, since OnAwake sets the instance.
void AssetHooks::LeaveDownload() { DownloadManager::instance->DisposeDownload(); }
