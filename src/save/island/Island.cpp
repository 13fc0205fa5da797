/*
 * Answers which steps of the island are passed, which building designs are chosen and how many
 * companions fit. During a visit the checks for steps and buildings read the friend's data from
 * FriendManager instead of the save. The player's steps are looked up on island 0, whatever island
 * is selected. AfterRead must run on a loaded save first, because other methods use some entries
 * without a null check.
 */
#include "save/island/Island.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/island/IslandData.h"
#include "design/island/VisitorInfo.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "social/FriendManager.h"

namespace Data::User {
namespace {

// Design ids from this number on belong to the heroine's buildings, so other designs must stay
// below it.
constexpr int32_t FirstMirelDesign = 30000;

// Returns the designs that the friend has chosen, by section id and place.
Dict<int32_t, Dict<int32_t, int32_t>> BuildingsOfFriend() {
    const Shared<VisitIslandData> island = FriendManager::Instance()->GetFriendVisitIslandDataVisiting();
    Dict<int32_t, Dict<int32_t, int32_t>> buildings;
    // Without the friend's data the result is empty, which callers see as no design chosen.
    if (!island) return buildings;
    for (const auto& [section, choices] : *island->ChoiceInfoPerSectionDic.Dictionary())
        buildings.Add(section, *choices.ChoiceInfoDic.Dictionary());
    return buildings;
}

} // namespace

DESCRIBE(Island::PurrletData, FIELD(CreateId), FIELD(MewkinId), FIELD(Name));
// The companions are stored as "PurrletList". This name must stay the same even if the member is
// renamed, or existing saves lose their companions.
DESCRIBE(Island::InfoPerIsland, FIELD(Progress), FIELD(MissionKeyword), FIELD(ProgressList), FIELD(KeyList),
         FIELD(ProgressClearTimeDict, Past), FIELD(ClearedSectionList), FIELD(IslandGrowthLv), FIELD(PurrletCapacity),
         FIELD_AS(PurrletDataList, "PurrletList"));
DESCRIBE(Island::ChoiceInfo, FIELD(ChoiceInfoDic));
DESCRIBE(Island::TapEventData, FIELD(Id), FIELD_AS(TapTime, "TapDate", Past),
         FIELD_AS(NextTapTime, "NextDate", Anytime), FIELD_AS(ItemId, "ItemID"), FIELD(ItemNum), FIELD(Rare));
DESCRIBE(Island, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag), FIELD(UnlockId), FIELD(SelectId),
         FIELD(CreatePurrletId), FIELD(IslandHour), FIELD(IslandHourLastCheckSecond, Anytime),
         FIELD(FoodingLastTime, Past), FIELD(LastPutMeIsland, Past), FIELD(InfoPerIslandDic),
         FIELD(SelectionPerProgerssDic), FIELD(ChoiceInfoPerSectionDic), FIELD(TapEventClearedList),
         FIELD(TapEventDataList), FIELD(FriendVisitorInfoDic, Anytime));

Island::Island() : FoodingLastTime(DateTimeUtil::NowSeconds()) {
    // This is set in the body because the member is declared before FoodingLastTime. In the
    // initialiser list it would be set first and read a value that isn't there yet.
    IslandHourLastCheckSecond = static_cast<double>(FoodingLastTime);
    // SelectId starts at 0, and GetProgressNow uses the selected island's entry without a null
    // check.
    InfoPerIslandDic.Add(0, New<InfoPerIsland>());
}

void Island::InfoPerIsland::AfterRead() {
    MakeMissing(MissionKeyword, ProgressList, KeyList, ProgressClearTimeDict, ClearedSectionList, PurrletDataList);
}

void Island::ChoiceInfo::AfterRead() { MakeMissing(ChoiceInfoDic); }

void Island::AfterRead() {
    // The containers come first, since the lines below add to them and loop over them.
    MakeMissing(InfoPerIslandDic, SelectionPerProgerssDic, ChoiceInfoPerSectionDic, TapEventClearedList,
                TapEventDataList, FriendVisitorInfoDic);
    // Island 0 is needed for the step checks and the selected one for GetProgressNow. If both are
    // the same, the second round finds the entry present.
    for (const int32_t island : {0, SelectId}) MakeMissing(InfoPerIslandDic.GetOrAdd(island));
    // IsMirelBuildingIncludeDic uses these entries without a null check.
    for (auto& [section, choices] : ChoiceInfoPerSectionDic) MakeMissing(choices);
    TapEventDataList.RemoveIf([](const Shared<TapEventData>& event) { return !event; });
}

bool Island::IsPassedProgressId(int32_t id) const {
    if (FriendManager::IsVisiting()) return IsPassedProgressIdFriend(id);
    const Shared<InfoPerIsland> info = GetInfoPerIsland(0);
    return info && info->ProgressList.Contains(id);
}

bool Island::IsPassedProgressKey(const Text& key) const {
    if (FriendManager::IsVisiting()) {
        // A friend's steps are checked by id, so the key must be translated first. Without the
        // table the answer is false.
        const Shared<IslandData> steps = GetTables().IslandMasterData;
        return steps && IsPassedProgressIdFriend(steps->GetProgressIdFromObjectName(key));
    }
    const Shared<InfoPerIsland> info = GetInfoPerIsland(0);
    return info && info->KeyList.Contains(key);
}

bool Island::IsPassedProgressIdFriend(int32_t id) const {
    const Shared<VisitIslandData> island = FriendManager::Instance()->GetFriendVisitIslandDataVisiting();
    // False if the friend's island data isn't there.
    return island && island->ProgressList.Contains(id);
}

bool Island::IsClearTimeAfterCheckTime(int32_t id, int64_t time) const {
    const Shared<InfoPerIsland> info = GetInfoPerIsland(0);
    const int64_t* cleared = info ? info->ProgressClearTimeDict.Find(id) : nullptr;
    // The time must be later: a step passed at 100 is not after 100. A step without a time gives
    // false, but a reverted step keeps its time and can still give true.
    return cleared && *cleared > time;
}

// --- Companions

void Island::InfoPerIsland::SetPurreletCapacity(int64_t num) {
    // The number is limited as 64 bits before it is narrowed, so a large sum from
    // AddPurreletCapacity can't overflow. With a capacity of 190, adding 20 gives 200, and a
    // negative result becomes 0.
    PurrletCapacity = static_cast<int32_t>(std::clamp<int64_t>(num, 0, MaxPurrletCapacity));
}

void Island::InfoPerIsland::CheckAndUpdatePurrletCapacity() {
    // Without the table the capacity stays as it is.
    if (const Shared<IslandData> steps = GetTables().IslandMasterData)
        SetPurreletCapacity(steps->GetProgressPurrletCap());
}

void Island::SetPurrlet(int32_t islandId, const List<Shared<PurrletData>>& companions) {
    // This replaces the island's whole list; an island without an entry is ignored.
    if (const Shared<InfoPerIsland> info = GetInfoPerIsland(islandId)) info->PurrletDataList = companions;
}

// --- Buildings

void Island::SetSelectionPerSectionDic(int32_t sectionId, int32_t place, int32_t design) {
    // The reference is to the entry in the dictionary, so the object that MakeMissing creates for
    // a new section is kept there. This writes the player's own choices even during a visit, when
    // the getter reads the friend's.
    Shared<ChoiceInfo>& choices = ChoiceInfoPerSectionDic.GetOrAdd(sectionId);
    MakeMissing(choices);
    choices->ChoiceInfoDic.Put(place, design);
}

int32_t Island::GetSelectionPerSectionDic(int32_t sectionId, int32_t place) const {
    // A section or place without a choice gives -1, as it does for the player's own island.
    if (FriendManager::IsVisiting()) return BuildingsOfFriend().Get(sectionId).Get(place, -1);
    const Shared<ChoiceInfo> choices = ChoiceInfoPerSectionDic.Get(sectionId);
    return choices ? choices->ChoiceInfoDic.Get(place, -1) : -1;
}

bool Island::IsMirelBuildingIncludeDic() const {
    const auto hasOne = [](const Dict<int32_t, int32_t>& choices) {
        // One design is enough: 30000 counts, 29999 doesn't.
        return choices.Values().Find([](int32_t design) { return design >= FirstMirelDesign; }) != nullptr;
    };
    if (FriendManager::IsVisiting()) return BuildingsOfFriend().Values().Find(hasOne) != nullptr;
    for (const auto& [section, choices] : ChoiceInfoPerSectionDic)
        if (hasOne(choices->ChoiceInfoDic)) return true;
    return false;
}

} // namespace Data::User
