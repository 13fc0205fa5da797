/*
 * Runs the day of the daily missions and finds out which active missions are done. OnUpdate
 * rebuilds the active lists if that is due and then checks them: event missions first, then a
 * possible change of day, then the daily missions. Progress is kept in a save per mission, while
 * the save of the daily group holds the expiry time and the ids of the day's missions.
 */
#include "analytics/EventLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/MissionHooks.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/items/ItemHelper.h"
#include "events/MissionManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"

using Mission = MissionDatas::MissionData;
using Status = Data::User::MissionSaves::MissionSave::MISSIONSTATUS;

namespace {

// Dereferences the mission save without a test, so it must be loaded. OnUpdate tests it before it
// starts a check.
Data::User::MissionSaves& Saves() { return *Data::UserData::Instance()->mMissions; }

} // namespace

bool MissionManager::CanRunDaily() const {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    return CanCount() && m_Daily && settings && settings->enableDailyChallenge >= 1 &&
           data->mIsland->IsPassedProgressKey(Define::Common::STORY_FLOWERSHOP_FINISH) &&
           data->mPlayer->OtherFlag.IsOn(
               static_cast<int32_t>(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded));
}

bool MissionManager::IsEnableDaily() {
    const bool hasDaily = CanRunDaily();
    // std::exchange stores the new answer and returns the old one, so the rebuild happens only
    // when the answer turns from false to true.
    if (!std::exchange(m_HadDaily, hasDaily) && hasDaily) UpdateActiveMission();
    return hasDaily;
}

void MissionManager::OnUpdate() {
    if (m_IsDue) UpdateActiveMission();
    if (m_IsChecking && Data::UserData::Instance()->mMissions) CheckClearActiveMissions();
}

// Marks the mission as cleared, or announces that a third or two thirds are done. Returns true if it is cleared now.
bool MissionManager::Check(const Mission& mission, int64_t start, int64_t end) const {
    Data::User::MissionSaves::MissionSave& save = *Saves().GetMissionSave(mission.id);
    if (save.IsClear()) return false;
    const float done = GetProgressPer(mission);
    const bool isClear = done >= 1;
    if (isClear) save.SetStatus(Status::CLEAR);
    else if (done > 0.6666667f && !save.CheckedProgressLevel2()) save.SetCheckedProgressLevel2(true);
    else if (done > 0.33333334f && !save.CheckedProgressLevel1()) save.SetCheckedProgressLevel1(true);
    else return false;
    // Reached only on a change. With done at 0.5, the first check marks level 1 and logs it; the
    // next one finds the mark and returns false above.
    ActionLog::Send_challenge_advance({.challenge_id = mission.id,
                                       .challenge_progress = save.Value0(),
                                       .challenge_progress_rate = done,
                                       .start_time = start,
                                       .end_time = end});
    return isClear;
}

bool MissionManager::CheckClearActiveMissions() {
    int32_t cleared = 0;
    for (const auto& [key, missions] : m_ActiveEvents)
        for (const Shared<Mission>& mission : missions)
            cleared +=
                Check(*mission, mission->validtime_start().UnixSeconds(), mission->validtime_end().UnixSeconds());
    // BeginDay rebuilds the active missions, so it runs between the two loops and not while one of
    // them walks a list.
    const bool isNewDay = m_Daily && BeginDay();
    if (m_Daily) {
        const auto today = Saves().GetMissionGroupSave(m_Daily->groupid, true);
        for (const Shared<Mission>& mission : m_ActiveDaily)
            cleared += Check(*mission, today->DailyStartTime(), today->DailyExpireTime);
    }
    if (cleared > 0 || isNewDay) Data::UserData::Instance()->SaveMissionData();
    return cleared > 0;
}

// The old day continues while the player looks at its missions. Its progress is lost when it ends, so only the server's
// clock may end it.
bool MissionManager::BeginDay() {
    const auto today = Saves().GetMissionGroupSave(m_Daily->groupid, true);
    // The expiry second still belongs to the old day: with an expiry of 1000, the day can end from
    // 1001 on.
    if (!DateTimeUtil::IsServerTimeKnown() || today->DailyExpireTime >= DateTimeUtil::NowSeconds() ||
        MissionHooks::IsDailyScreenOpen())
        return false;
    // Without a later expiry, the next check would find the day over again and reset the progress
    // once more.
    today->DailyExpireTime = DateTimeUtil::GetNextDayChangeTime().UnixSeconds();
    ResetDailyMission();
    UpdateActiveMission();
    ActionLog::Send_challenge_reset({.start_time = today->DailyStartTime(), .end_time = today->DailyExpireTime});
    return true;
}

// Empties the list of ids first, so that missions which have left the table don't stay in it.
// Invalid missions lose their save; valid ones keep it with its progress reset.
void MissionManager::ResetDailyMission() const {
    const auto today = Saves().GetMissionGroupSave(m_Daily->groupid, true);
    today->mCurrentMissionIdList.Clear();
    for (const auto& [id, mission] : m_Daily->datas) {
        if (!mission->valid) {
            Saves().RemoveMissionSave(id);
            continue;
        }
        Saves().GetMissionSave(id)->ResetProgress();
        today->RegisterMissionId(id);
    }
}

// Looks at both rewards of each daily mission. Without a daily table the empty list is still
// passed on, because the answer to checked comes through ItemHelper.
void MissionManager::CheckRemoteABItems(const Callback<bool>& checked) const {
    List<int32_t> items = List<int32_t>::Empty();
    if (m_Daily)
        for (const auto& [id, mission] : m_Daily->datas)
            for (const auto& reward : {mission->reward, mission->insteadreward})
                if (reward && ItemHelper::IsUniqueItem(reward->itemid)) items.Add(reward->itemid);
    ItemHelper::CheckRemoteABLoaded(items, checked);
}
