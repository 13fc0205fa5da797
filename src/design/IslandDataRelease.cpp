/*
 * Brings the player's saved island release up to date from the settings, then drops the steps
 * beyond it from progressList.
 */
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/IslandData.h"
#include "design/SettingManifest.h"
#include "save/Player.h"
#include "save/UserData.h"

void IslandData::RemoveUnreleased() {
    constexpr int32_t FirstRelease = 1000;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // A reference into the player's data, so assigning it changes what SavePlayerData stores. With
    // settings present but their time not reached, 0 becomes 1000, and a step of release 1001 is
    // removed.
    int32_t& release = data->mPlayer->mIslandReleaseVer;
    if (const Shared<SettingManifest> settings = GetTables().mSettingManifest) {
        const bool isOut = DateTimeUtil::NowSeconds() >= settings->island_release_ver_time;
        if (isOut || release == 0) {
            release = isOut ? settings->island_release_ver : FirstRelease;
            data->SavePlayerData();
        }
    }
    progressList.RemoveIf([release](const Shared<ProgressData>& step) { return step->releaseversion > release; });
}
