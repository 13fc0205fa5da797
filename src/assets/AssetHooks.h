#pragma once

#include "core/BigBitFlag.h"
#include "engine/async/Observable.h"

namespace Define::Common {
enum class DownloadResourceMode : int32_t;
}

// What catalogs and downloads ask of the subsystems above them. The main object sets these when it wakes; until then,
// and at the start of every test, the answers do no harm.
struct AssetHooks {
    // The settings that the game server has put in force, or none.
    struct ServerSettings {
        int32_t asset_bundle_version = 0;
        int32_t loadErrorImmediateGuidance = 0;
    };
    std::function<Nullable<ServerSettings>()> SettingManifest;

    // Fields of the player's save; SavePlayerData stores them.
    struct PlayerFields {
        BigBitFlag& OtherFlag;
        Define::Common::DownloadResourceMode& DLResMode;
        bool& CatalogChanged;
        int32_t& BundleVersion;
        bool& CanOfflineMode;
    };
    std::function<PlayerFields()> Player;
    std::function<void()> SavePlayerData;
    // Tells each time that the save has been loaded.
    std::function<Observable<>()> OnSaveLoaded;

    // The watch over the road from the title to the island and into a stage, where a bundle that does not open leads
    // the player to the deletion of all data.
    struct LoadWatch {
        int64_t& ResearchBugCounter;
        int64_t& ResearchBugSendLogCounter;
        bool& IsShowPopupForLoadStageTimeout;
        bool IsLoadingStage;
    };
    std::function<LoadWatch()> Watch;
    enum class LoadTimeoutType { TitleToIsland, LoadStage };
    std::function<void(LoadTimeoutType type)> OpenPopupAllDataDelete;

    AssetHooks();
};

AssetHooks& GetAssetHooks();
