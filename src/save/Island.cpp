/*
 * Defines how the island's save is stored, completes it after reading, and tells whether a step of
 * the restoration has been passed. Island 0 plays a special part: the constructor creates it,
 * AfterRead makes sure of it, and both queries look there whatever SelectId says. In friend mode
 * the queries ask the hooks and leave the player's own save aside.
 */
#include "save/Island.h"

#include "core/DateTimeUtil.h"
#include "core/Hooks.h"
#include "design/DesignTables.h"
#include "design/IslandData.h"
#include "design/VisitMyMewkinData.h"
#include "design/VisitorInfo.h"
#include "save/MakeMissing.h"

namespace Data::User {

DESCRIBE(Island::PurrletData, FIELD(CreateId), FIELD(MewkinId), FIELD(Name));
DESCRIBE(Island::InfoPerIsland, FIELD(Progress), FIELD(MissionKeyword), FIELD(ProgressList), FIELD(KeyList),
         FIELD(ProgressClearTimeDict), FIELD(ClearedSectionList), FIELD(IslandGrowthLv), FIELD(PurrletCapacity),
         FIELD_AS(PurrletDataList, "PurrletList"));
DESCRIBE(Island::ChoiceInfo, FIELD(ChoiceInfoDic));
DESCRIBE(Island::TapEventData, FIELD(Id), FIELD_AS(TapTime, "TapDate"), FIELD_AS(NextTapTime, "NextDate"),
         FIELD_AS(ItemId, "ItemID"), FIELD(ItemNum), FIELD(Rare));
DESCRIBE(Island, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mFileCheckFlag), FIELD(UnlockId), FIELD(SelectId),
         FIELD(CreatePurrletId), FIELD(IslandHour), FIELD(IslandHourLastCheckSecond), FIELD(FoodingLastTime),
         FIELD(LastPutMeIsland), FIELD(InfoPerIslandDic), FIELD(SelectionPerProgerssDic),
         FIELD(ChoiceInfoPerSectionDic), FIELD(TapEventClearedList), FIELD(TapEventDataList),
         FIELD(FriendVisitorInfoDic));

Island::Island() : FoodingLastTime(DateTimeUtil::NowSeconds()) {
    // Copies FoodingLastTime, which the initializer list has already set, so that both clocks of a
    // new save start at the same moment.
    IslandHourLastCheckSecond = static_cast<double>(FoodingLastTime);
    InfoPerIslandDic.Add(0, New<InfoPerIsland>());
}

void Island::InfoPerIsland::AfterRead() {
    MakeMissing(MissionKeyword, ProgressList, KeyList, ProgressClearTimeDict, ClearedSectionList, PurrletDataList);
}

void Island::AfterRead() {
    // The dictionaries have to exist before the loop below adds islands to one of them.
    MakeMissing(InfoPerIslandDic, SelectionPerProgerssDic, ChoiceInfoPerSectionDic, TapEventClearedList,
                TapEventDataList, FriendVisitorInfoDic);
    // Island 0 is needed by the queries below, and the selected one by GetProgressNow, which uses
    // its entry without a check for null. If SelectId is 0, the second round meets the same entry.
    for (const int32_t island : {0, SelectId}) MakeMissing(InfoPerIslandDic.GetOrAdd(island));
}

bool Island::IsPassedProgressId(int32_t id) const {
    if (GetHooks().IsFriendMode()) return GetHooks().IsPassedByFriend(id);
    const Shared<InfoPerIsland> info = GetInfoPerIsland(0);
    return info && info->ProgressList.Contains(id);
}

bool Island::IsPassedProgressKey(const Text& key) const {
    if (GetHooks().IsFriendMode()) {
        // The hooks know a friend's steps by id only, so the key is first translated through the
        // table. Without the table the step counts as not passed.
        const Shared<IslandData> steps = GetTables().IslandMasterData;
        return steps && GetHooks().IsPassedByFriend(steps->GetProgressIdFromObjectName(key));
    }
    const Shared<InfoPerIsland> info = GetInfoPerIsland(0);
    return info && info->KeyList.Contains(key);
}

} // namespace Data::User
