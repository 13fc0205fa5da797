/*
 * Selects the missions that count at the moment, and passes reported actions on to their saved
 * progress. UpdateActiveMission rebuilds the selection from the tables: the active missions of
 * events and of the day are kept in separate lists for the screens, and together in m_Counting,
 * which is all that Count looks at. The choice depends on the time, on what is already cleared and
 * on whether a stage is open, so it goes stale when the player enters or leaves a stage. The
 * methods at the end answer the screens from the tables and saves.
 */
#include "events/MissionManager.h"

#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "events/MissionRules.h"
#include "puzzle/PuzzleGame.h"
#include "save/UserData.h"
#include "save/missions/MissionSaves.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"

COMPONENT(MissionManager);

namespace {

using Mission = MissionDatas::MissionData;

Data::User::MissionSaves& Saves() { return *Data::UserData::Instance()->mMissions; }

// Type 3 includes event and emergency stages, type 1 doesn't, and neither includes Sub stages. Any
// type other than 1 to 3 sets no limit.
bool CountsOnStage(int32_t stagetype) {
    using enum Define::Stage::StageType;
    const auto played = GetStageContext().mStageType;
    const bool isCity = played == Normal || played == EndContents;
    switch (stagetype) {
        case 1: return isCity;
        case 2: return played == Sub;
        case 3: return isCity || played == Emergency || played == Event;
        default: return true;
    }
}

bool IsActive(const Mission& mission, bool isInStage) {
    const MissionRule* rule = MissionRule::Find(mission.kind);
    // A mission of an unknown kind stays selected, so it can still be listed. GetClearValue and
    // GetDescription have substitutes for it.
    if (!rule) return true;
    // Rules for the home ignore the mission's stage type.
    if (rule->CountsIn == MissionRule::AtHome) return !isInStage;
    return (isInStage || rule->CountsIn == MissionRule::Anywhere) && CountsOnStage(mission.stagetype);
}

} // namespace

void MissionManager::Count(KIND kind, int32_t num, int32_t of) {
    // Without this, a report of 0 would also reach SetValue for missions that count totals.
    if (num == 0) return;
    for (const Shared<Mission>& mission : m_Counting) {
        if (mission->kind != static_cast<int32_t>(kind)) continue;
        const MissionRule& rule = *MissionRule::Find(mission->kind);
        if (!rule.IsCounted(*mission, of)) continue;
        const auto save = Saves().GetMissionSave(mission->id);
        // For a rule with IsTotal, num is the whole amount so far, otherwise an increase. Reports
        // of 3 and then 5 mean 5 in the first case and 8 in the second.
        rule.IsTotal ? save->SetValue(num) : save->AddValue(num);
    }
}

// Counts for missions about any booster and for those about this sort. Callers must not report
// BOOSTER_USE as well, or it would count twice.
void MissionManager::UsePreBooster(int32_t num) {
    Count(KIND::BOOSTER_USE, num);
    Count(KIND::BOOSTER_USE_PRE, num);
}

void MissionManager::UsePuzzleBooster(int32_t num) {
    Count(KIND::BOOSTER_USE, num);
    Count(KIND::BOOSTER_USE_PUZZLE, num);
}

bool MissionManager::IsReady() const {
    return m_Loading.IsEmpty() && UserDataManager::IsExist() && UserDataManager::Instance()->IsInitilized &&
           AddressablePseudo::Instance()->IsInitialised();
}

bool MissionManager::CanCount() const { return IsReady() && !GetService().OfflineMode; }

bool MissionManager::UpdateActiveMission() {
    // Remembers a call that came too early, so that the selection can follow once everything is
    // loaded.
    m_IsDue = !IsReady();
    if (m_IsDue) return false;
    // Emptied before the check for the server, so that Count finds no missions while offline. The
    // lists for the screens keep their last content in that case.
    m_Counting.Clear();
    m_HadDaily = false;
    if (!CanCount()) return false;
    m_ActiveEvents.Clear();
    for (const auto& [key, table] : m_Events) ActivateEvent(key, *table);
    m_HadDaily = CanRunDaily();
    if (m_HadDaily) {
        const auto today = Saves().GetMissionGroupSave(m_Daily->groupid, true);
        m_ActiveDaily = Choose(*m_Daily);
        // Choose goes through the whole daily table, but only the missions that today's save names
        // are meant for this day.
        m_ActiveDaily.RemoveIf([&](const auto& mission) { return !today->IsCurrentMissionId(mission->id); });
        m_Counting.AddAll(m_ActiveDaily);
    }
    // Comes last, because it needs the new m_ActiveDaily and counts through m_Counting.
    UpdateMission_Login();
    return true;
}

MissionManager::Missions MissionManager::Choose(const MissionDatas& table) const {
    Missions chosen = Missions::Empty();
    if (!table.IsMissionValidTime(DateTimeUtil::Now())) return chosen;
    // The player is in a stage if the scenes contain a PuzzleGame.
    const bool isInStage = !Scenes::FindAll<PuzzleGame>().IsEmpty();
    for (const auto& [id, mission] : table.datas)
        if (!Saves().IsMissionClear(mission->id) && IsActive(*mission, isInStage)) chosen.Add(mission);
    return chosen;
}

void MissionManager::ActivateEvent(const Text& key, const MissionDatas& table) {
    // Takes out the event's previous missions first. Otherwise a table activated again would have
    // its missions in m_Counting twice, and each action would count double.
    for (const Shared<Mission>& mission : m_ActiveEvents.Get(key)) m_Counting.Remove(mission);
    m_ActiveEvents.Remove(key);
    // An event outside its time ends up without an entry, so the screens don't see it as active.
    if (!table.IsMissionValidTime(DateTimeUtil::Now())) return;
    m_Counting.AddAll(m_ActiveEvents.Put(key, Choose(table)));
}

void MissionManager::UpdateMission_Login() {
    if (!CanCount() || !IsEnableDaily()) return;
    int32_t logins = 0;
    for (const Shared<Mission>& mission : m_ActiveDaily) logins += mission->kind == int32_t(KIND::LOGIN_DAILY);
    // Avoids a save when no visit is to be counted.
    if (logins == 0) return;
    Count(KIND::LOGIN_DAILY, logins, m_Daily->groupid);
    Data::UserData::Instance()->SaveMissionData();
}

Shared<MissionDatas> MissionManager::GetMissionDatas(int32_t groupId) const {
    return m_Daily && m_Daily->groupid == groupId ? m_Daily : nullptr;
}

Shared<MissionDatas> MissionManager::GetCollaboCodeMissionData(int32_t groupId) const {
    // The tables of campaigns have their group id as key, written as text: 12 is found under "12".
    return m_Events.Get(std::to_string(groupId));
}

bool MissionManager::IsGroupCleared(int32_t groupId) const {
    const Shared<MissionDatas> missions = GetCollaboCodeMissionData(groupId);
    return missions && Saves().GetMissionClearCount(*missions) == missions->datas.Count();
}

bool MissionManager::CheckMissionNeedToClose() const {
    // Goes through the whole daily table instead of m_ActiveDaily, since a cleared mission is
    // missing from the next selection while its reward may still be waiting.
    if (m_Daily)
        for (const auto& [id, mission] : m_Daily->datas)
            if (Saves().GetMissionSave(id)->IsNeedClosed()) return true;
    const auto isOpen = [](const Shared<Mission>& mission) { return !Saves().IsMissionClosed(mission->id); };
    for (const auto& [key, missions] : m_ActiveEvents)
        if (missions.Find(isOpen)) return true;
    return false;
}

// Unlike CheckMissionNeedToClose, this looks only at the active daily missions, and one that isn't
// closed yet is enough, even without a waiting reward.
bool MissionManager::CheckActiveMissionNeedToClose() const {
    const auto isOpen = [](const Shared<Mission>& mission) { return !Saves().IsMissionClosed(mission->id); };
    for (const auto& [key, missions] : m_ActiveEvents)
        if (missions.Find(isOpen)) return true;
    return m_ActiveDaily.Find(isOpen);
}

int32_t MissionManager::GetProgressValue(const Mission& mission) {
    return Saves().GetMissionSave(mission.id)->Value0();
}

int32_t MissionManager::GetClearValue(const Mission& mission) {
    // Stands for a goal out of reach, so that a mission of an unknown kind doesn't appear
    // finished.
    constexpr int32_t Never = 99999;
    return MissionRule::Find(mission.kind) ? MissionRule::ValueOf(mission, 0) : Never;
}

float MissionManager::GetProgressPer(const Mission& mission) {
    const int32_t progress = GetProgressValue(mission), needed = GetClearValue(mission);
    // Comparing first also covers a goal of 0, which gives 1 instead of a division by zero.
    // Progress of 3 out of 4 gives 0.75.
    return progress >= needed ? 1 : static_cast<float>(progress) / static_cast<float>(needed);
}

Text MissionManager::GetDescription(const Mission& mission) {
    const MissionRule* rule = MissionRule::Find(mission.kind);
    return rule ? rule->Describe(mission) : LocalizeManager::GetWording("MISSION_UNKNOWN");
}
