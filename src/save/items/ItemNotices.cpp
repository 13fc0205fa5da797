/*
 * Keeps notices about new building designs until they are marked as seen. NoticeMirelBuildingList
 * and NoticeMirelBuildingDict share the same entry objects: the list rejects duplicates, while the
 * dictionary answers the queries and takes the changes, so what ChangeNotice does shows in both.
 */
#include "analytics/IslandLogs.h"
#include "analytics/MenuLogs.h"
#include "core/containers/BigBitFlag.h"
#include "core/define/ActionLog.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandSelectBuildingData.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

// The notices about new designs for the heroine's buildings.
namespace Data::User {
namespace {

constexpr int32_t FirstSection = 30000;     // the first section in the heroine's area
constexpr int32_t NewBuildingTutorial = 46; // a bit of IslandTutorialFlag
using Define::ActionLog::STEP;

} // namespace

void Item::NoticeMirelBuilding(int32_t id, bool notice) {
    if (notice) {
        const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
        const auto info = table ? table->GetInfoFromMasterId(id) : nullptr;
        // Asked before the new entry is added, so the event is sent only if no design of the
        // section has a notice pending. A sectionid of 30002 is reported as 2.
        if (info && !IsNoticeSection(id))
            ActionLog::Send_build_attention({.seg = 1, .section_sub_id = info->sectionid - FirstSection});
        AddNoticeMirelBuildingList(id, true);
        const Shared<UserData> data = UserData::Instance();
        // The bit makes the tutorial step go out only once, and is saved before the step is sent.
        if (!data->mPlayer->IslandTutorialFlag.IsOn(NewBuildingTutorial)) {
            data->mPlayer->IslandTutorialFlag.On(NewBuildingTutorial);
            data->SavePlayerData();
            ActionLog::Send_step(
                {.step = STEP::ISLAND_MYHOME_OBJECT, .place = Define::ActionLog::TutorialPlace::Island});
        }
    }
    IslandHooks::UpdateIslandEditor();
}

bool Item::AddNoticeMirelBuildingList(int32_t id, bool isNotice) {
    // An existing entry is left as it is, so a notice that was already seen isn't raised again.
    if (NoticeMirelBuildingList.Find([&](const auto& data) { return data->ItemId == id; })) return false;
    const auto data = New<NoticeMirelBuildingData>();
    data->ItemId = id;
    data->IsNotice = isNotice;
    NoticeMirelBuildingList.Add(data);
    AddNoticeMirelBuildingDict(data);
    return true;
}

void Item::AddNoticeMirelBuildingDict(const Shared<NoticeMirelBuildingData>& data) {
    const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
    // Entries whose design is not in the table stay in the list but raise no notice. Without a
    // table nothing can be checked, so the entry is accepted.
    if (!table || table->GetInfoFromMasterId(data->ItemId)) NoticeMirelBuildingDict.TryAdd(data->ItemId, data);
}

bool Item::IsNotice(int32_t id) const {
    const auto data = NoticeMirelBuildingDict.Get(id);
    return data && data->IsNotice;
}

bool Item::IsNoticeSection(int32_t masterId) const {
    const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
    if (!table) return false;
    const auto designs = table->GetSectionInfosFromMasterId(masterId);
    return designs.Find([&](const auto& info) { return IsNotice(info->id); });
}

bool Item::CheckNoticeAll() const {
    for (const auto& [id, data] : NoticeMirelBuildingDict)
        if (data->IsNotice) return true;
    return false;
}

// The result tells whether there is an entry, even if it was already seen.
bool Item::ChangeNotice(int32_t id) {
    const auto data = NoticeMirelBuildingDict.Get(id);
    if (!data) return false;
    data->IsNotice = false;
    return true;
}

} // namespace Data::User
