/*
 * Brings mission tables into MissionManager: the daily one, those of events, and those built in
 * memory from campaign manifests. Load turns the callbacks of ResManager into a coroutine that
 * ends when one of them has been called. Reload and LoadEvent wait while m_Loading contains their
 * address, so that they don't start a second load next to a running one. The results are kept in
 * m_Daily and m_Events, and each table goes through Prepare before missions are activated from it.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/AddressableKeyHelper.h"
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTable.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "design/events/Schedule.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "events/MissionManager.h"
#include "save/UserData.h"
#include "save/missions/MissionSaves.h"

using Mission = MissionDatas::MissionData;

namespace {

// Finds the save by the table's groupid, so this must be set before. Register therefore fills it
// in first.
void Prepare(MissionDatas& table) {
    table.Initialize(
        Data::UserData::Instance()->mMissions->GetMissionGroupSave(table.groupid, true)->mCurrentMissionIdList);
}

void SetPeriod(MissionDatas& table, int64_t start, int64_t end) {
    // A double holds whole numbers exactly up to 2^53, so the cast loses no seconds.
    table.validtime_start = DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(start));
    table.validtime_end = DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(end));
}

} // namespace

// Returns null if the table can't be loaded, and an empty one if it can't be read or has an empty row.
Task<Shared<MissionDatas>> MissionManager::Load(Text address) {
    m_Loading.Add(address);
    bool isOver = false;
    Shared<MissionDatas> table;
    // The callbacks refer to locals, which stay alive in the coroutine's frame during the wait
    // below. Each callback must set isOver, or the wait never ends.
    const auto take = [&](const Shared<TextAsset>& asset) {
        isOver = true;
        table = New<MissionDatas>();
        // A null row counts as damage too, because code such as ResetDailyMission dereferences
        // each row without a test.
        if (ReadDesignTable(TypeOf<MissionDatas>, table.Get(), asset->Content()) &&
            !table->datas.Values().Contains(nullptr))
            return;
        Log::Warning("The missions " + address + " are damaged.");
        table = New<MissionDatas>();
    };
    const auto fail = [&] { isOver = true; };
    // Deletes an unusable file, so that it is downloaded again next time.
    const auto forget = [&] {
        isOver = true;
        AddressablePseudo::Instance()->DeleteRemoteAssetInDevice(address);
    };
    ResManager::Instance()->AddressableLoadAsset<TextAsset>(address, {this, take}, ResManager::CachePriority::Scene,
                                                            {this, fail}, {this, forget});
    co_await Until([&] { return isOver; });
    m_Loading.Remove(address);
    co_return table;
}

void MissionManager::ReloadMissionData(const Callback<bool>& finished) { StartTask(this, Reload(finished)); }

Task<> MissionManager::Reload(Callback<bool> finished) {
    const Text address = AddressableKeyHelper::GetAddress(AddressableKeyEnum::DailyMissionData);
    co_await Until([&] { return !m_Loading.Contains(address); });
    m_IsChecking = false;
    // Must come before the list is cleared, since the list tells which missions to take out of
    // m_Counting.
    for (const Shared<Mission>& mission : m_ActiveDaily) m_Counting.Remove(mission);
    m_ActiveDaily.Clear();
    m_Daily = nullptr;
    const Shared<MissionDatas> table = co_await Load(address);
    // Null means that loading failed, and is reported as false. An empty table is reported as
    // true, but isn't stored, so m_Daily stays null and CanRunDaily returns false.
    if (!table) co_return finished(false);
    if (!table->datas.IsEmpty()) {
        m_Daily = table;
        Prepare(*m_Daily);
    }
    m_IsChecking = true;
    UpdateActiveMission();
    finished(true);
}

void MissionManager::LoadEventMission(const Text& address, const tavro_App_API::Schedule& schedule,
                                      const Callback<bool>& loaded) {
    StartTask(this, LoadEvent(address, schedule.ValidAt, schedule.InvalidAt, loaded));
}

// Takes its arguments by value, because LoadEventMission can return while this coroutine still
// waits.
Task<> MissionManager::LoadEvent(Text address, int64_t start, int64_t end, Callback<bool> loaded) {
    co_await Until([&] { return !m_Loading.Contains(address); });
    // A stored table is used again. A failed or empty one isn't stored, so the next call tries to
    // load it anew.
    if (!m_Events.Contains(address)) {
        if (const Shared<MissionDatas> table = co_await Load(address); table && !table->datas.IsEmpty()) {
            Prepare(*table);
            m_Events.Put(address, table);
        }
    }
    const Shared<MissionDatas> table = m_Events.Get(address);
    // Set on each call, as a stored table may have been given another period before.
    if (table) SetPeriod(*table, start, end);
    loaded(static_cast<bool>(table));
}

void MissionManager::RegisterCollaboCodeMission(const List<Shared<EventCollaboCodeManifest>>& campaigns) {
    for (const auto& campaign : campaigns) {
        try {
            Register(*campaign);
        } catch (const std::exception& error) { // the other campaigns are registered all the same
            Log::Warning(Format("The missions of campaign {0} are left out: {1}", campaign->eventid, error.what()));
        }
    }
}

void MissionManager::Register(const EventCollaboCodeManifest& campaign) {
    constexpr int32_t Values = 3;
    const auto table = New<MissionDatas>();
    table->groupid = campaign.GetMissionGroupId();
    SetPeriod(*table, campaign.schedule->ValidAt, campaign.schedule->InvalidAt);
    for (const auto& info : campaign.missions) {
        const auto mission = New<Mission>();
        mission->valid = true;
        mission->kind = info->kind;
        mission->orderid = info->orderid;
        // Group 12 with order 3 gives 12003. Order ids must stay below 1000: order 1000 of group
        // 12 would give 13000, which is also order 0 of group 13.
        mission->id = table->groupid * 1000 + info->orderid;
        mission->stagetype = info->stagetype;
        // Copies at most three values; further ones are ignored.
        for (int32_t i = 0; i < std::min(info->values.Count(), Values); ++i) mission->values[i] = info->values[i];
        table->datas.Put(mission->id, mission);
    }
    Prepare(*table);
    const Text key = std::to_string(table->groupid);
    m_Events.Put(key, table);
    // Otherwise the table is only stored under its key.
    if (CanCount()) ActivateEvent(key, *table);
}
