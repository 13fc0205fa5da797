/*
 * Combines the steps of the island with the player's save. RemoveUnreleased limits progressList to
 * the release version kept in the save; the other methods use the player's progress to look up
 * prices and to add up room for companions.
 */
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/island/IslandData.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"

void IslandData::RemoveUnreleased() {
    constexpr int32_t FirstRelease = 1000;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    int32_t& release = data->mPlayer->mIslandReleaseVer;
    if (const Shared<SettingManifest> settings = GetTables().mSettingManifest) {
        const bool isOut = DateTimeUtil::NowSeconds() >= settings->island_release_ver_time;
        // Before the release time, a saved version stays as it is and only 0 becomes 1000. Since
        // release refers to the field in the save, it must be set before SavePlayerData.
        if (isOut || release == 0) {
            release = isOut ? settings->island_release_ver : FirstRelease;
            data->SavePlayerData();
        }
    }
    // Later calls start from the full list again, so a step can return when the version rises. At
    // release 1000, a step of version 1000 stays and one of 1001 goes.
    if (m_AllSteps.IsEmpty()) m_AllSteps = progressList;
    progressList = m_AllSteps;
    progressList.RemoveIf([release](const Shared<ProgressData>& step) { return step->releaseversion > release; });
}

int32_t IslandData::GetProgressPriceNow() const {
    return GetProgressPrice(Data::UserData::Instance()->mIsland->GetProgressNow());
}

int32_t IslandData::GetProgressPriceNext() const {
    return GetProgressPrice(Data::UserData::Instance()->mIsland->GetProgressNext());
}

int32_t IslandData::GetProgressPurrletCap() const {
    const Shared<Data::User::Island> island = Data::UserData::Instance()->mIsland;
    int32_t room = 0;
    // If steps 10 and 20 are passed and add {2, 3} and {5}, the result is 10; a step that isn't
    // passed adds nothing.
    for (const int32_t id : AddPurrletCapThrList) {
        if (!island->IsPassedProgressId(id)) continue;
        for (const int32_t more : AddPurrletCapDic[id]) room += more;
    }
    return room;
}
