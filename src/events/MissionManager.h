#pragma once

#include "core/SceneSingleton.h"
#include "core/define/Mission.h"
#include "design/missions/MissionDatas.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/values/Nullable.h"

struct EventCollaboCodeManifest;
namespace tavro_App_API {
struct Schedule;
}

// The missions of the day and of events: which ones are running, and the player's progress.
//     MissionManager::Instance()->Count(KIND::TAPEVENT_CLEAR);
// This class marks missions as cleared. The screen that grants the reward closes them.
class MissionManager : public SceneSingleton<MissionManager> {
public:
    using KIND = Define::Mission::KIND;
    using Mission = MissionDatas::MissionData;
    using Missions = List<Shared<Mission>>;

    // Reports an action to all missions that count it. "of" is an additional condition, such as the remaining points or
    // moves, the kind of a piece, or a group of missions.
    void Count(KIND kind, int32_t num = 1, int32_t of = 0);
    void UsePreBooster(int32_t num);    // boosters chosen before a stage
    void UsePuzzleBooster(int32_t num); // boosters used during a stage

    bool IsReady() const; // false while mission tables are being loaded; stages and the home wait for that
    // Selects the missions that count from now on. Called when a stage begins and on the way home. Returns false while
    // the game is offline, and while tables are loading. After loading, they are selected automatically.
    bool UpdateActiveMission();
    void UpdateMission_Login(); // counts the daily missions that only require a visit

    // --- For the screens with missions

    // Returns true if daily missions are available to this player. If they weren't before, they count from now on.
    bool IsEnableDaily();
    const Shared<MissionDatas>& DailyMissions() const { return m_Daily; } // null until they are loaded
    // Returns the daily missions if they have this group id, else null.
    Shared<MissionDatas> GetMissionDatas(int32_t groupId) const;
    Shared<MissionDatas> GetCollaboCodeMissionData(int32_t groupId) const;
    bool IsGroupCleared(int32_t groupId) const; // for the missions of a partner campaign
    bool CheckMissionNeedToClose() const;       // true if a reward is waiting, or a mission of an event is running
    bool CheckActiveMissionNeedToClose() const;

    static int32_t GetProgressValue(const Mission& mission);
    static int32_t GetClearValue(const Mission& mission);
    static float GetProgressPer(const Mission& mission); // up to 1
    static Text GetDescription(const Mission& mission);
    Nullable<int32_t> OverrideSorting; // the order of missions in lists, if it isn't the usual one

    // Loads the assets that the daily rewards show. Calls back with false if that fails.
    void CheckRemoteABItems(const Callback<bool>& checked) const;

    // --- Tables. Every load calls back.

    void ReloadMissionData(const Callback<bool>& finished); // the daily missions
    void LoadEventMission(const Text& address, const tavro_App_API::Schedule& schedule, const Callback<bool>& loaded);
    void RegisterCollaboCodeMission(const List<Shared<EventCollaboCodeManifest>>& campaigns);

    void OnUpdate() override;

private:
    bool CanCount() const; // true if the server is available
    bool CanRunDaily() const;
    Missions Choose(const MissionDatas& table) const;
    void ActivateEvent(const Text& key, const MissionDatas& table);

    bool Check(const Mission& mission, int64_t start, int64_t end) const;
    bool CheckClearActiveMissions();
    bool BeginDay(); // starts a new day if the last one is over
    void ResetDailyMission() const;

    Task<Shared<MissionDatas>> Load(Text address);
    Task<> Reload(Callback<bool> finished);
    Task<> LoadEvent(Text address, int64_t start, int64_t end, Callback<bool> loaded);
    void Register(const EventCollaboCodeManifest& campaign);

    Shared<MissionDatas> m_Daily;
    Dict<Text, Shared<MissionDatas>> m_Events = Dict<Text, Shared<MissionDatas>>::Empty(); // by address or group id
    Missions m_ActiveDaily = Missions::Empty();
    Dict<Text, Missions> m_ActiveEvents = Dict<Text, Missions>::Empty();
    List<Shared<Mission>> m_Counting = Missions::Empty(); // empty while the server is unavailable
    List<Text> m_Loading = List<Text>::Empty();
    bool m_IsChecking = false, m_IsDue = false, m_HadDaily = false;
    DESCRIBED(MissionManager);
};
