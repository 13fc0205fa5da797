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

// The missions of the day and of events: which of them are running, and how far the player is.
//     MissionManager::Instance()->Count(KIND::TAPEVENT_CLEAR);
// They are cleared here, and closed by the screen that gives their reward.
class MissionManager : public SceneSingleton<MissionManager> {
public:
    using KIND = Define::Mission::KIND;
    using Mission = MissionDatas::MissionData;
    using Missions = List<Shared<Mission>>;

    // The player has done something that missions of this kind count. Some ask for something besides: so many points or
    // moves left, pieces of one kind, or missions of one group.
    void Count(KIND kind, int32_t num = 1, int32_t of = 0);
    void UsePreBooster(int32_t num);    // chosen before a stage
    void UsePuzzleBooster(int32_t num); // used within it

    bool IsReady() const; // no table of missions is on its way; stages and the home wait for it
    // Chooses anew what counts from now on: as a stage begins, and back home. False while no mission
    // can run; what is on its way is taken in as soon as it is there.
    bool UpdateActiveMission();
    void UpdateMission_Login(); // the player is here today, which some daily missions ask for

    // --- For the screens with missions

    bool IsEnableDaily();                                                 // the player has daily missions now
    const Shared<MissionDatas>& DailyMissions() const { return m_Daily; } // none before they are loaded
    Shared<MissionDatas> GetMissionDatas(int32_t groupId) const;          // the daily ones, if they are of this group
    Shared<MissionDatas> GetCollaboCodeMissionData(int32_t groupId) const;
    bool IsGroupCleared(int32_t groupId) const; // of a campaign with codes
    bool CheckMissionNeedToClose() const;       // a reward waits, or a mission of an event is running
    bool CheckActiveMissionNeedToClose() const;

    static int32_t GetProgressValue(const Mission& mission);
    static int32_t GetClearValue(const Mission& mission);
    static float GetProgressPer(const Mission& mission); // up to 1
    static Text GetDescription(const Mission& mission);
    Nullable<int32_t> OverrideSorting; // of the list of missions

    // Fetches what the rewards of the day show. False when that fails.
    void CheckRemoteABItems(const Callback<bool>& checked) const;

    // --- Tables. Every load ends with an answer.

    void ReloadMissionData(const Callback<bool>& finished); // of the day
    void LoadEventMission(const Text& address, const tavro_App_API::Schedule& schedule, const Callback<bool>& loaded);
    void RegisterCollaboCodeMission(const List<Shared<EventCollaboCodeManifest>>& campaigns);

    void OnUpdate() override;

private:
    bool CanCount() const; // the server is there
    bool CanRunDaily() const;
    Missions Choose(const MissionDatas& table) const;
    void ActivateEvent(const Text& key, const MissionDatas& table);

    bool Check(const Mission& mission, int64_t start, int64_t end) const;
    bool CheckClearActiveMissions();
    bool BeginDay(); // when the last one is over
    void ResetDailyMission() const;

    Task<Shared<MissionDatas>> Load(Text address);
    Task<> Reload(Callback<bool> finished);
    Task<> LoadEvent(Text address, int64_t start, int64_t end, Callback<bool> loaded);

    Shared<MissionDatas> m_Daily;
    Dict<Text, Shared<MissionDatas>> m_Events = Dict<Text, Shared<MissionDatas>>::Empty(); // by address or group
    Missions m_ActiveDaily = Missions::Empty();
    Dict<Text, Missions> m_ActiveEvents = Dict<Text, Missions>::Empty();
    List<Shared<Mission>> m_Counting = Missions::Empty(); // none while the server is away
    List<Text> m_Loading = List<Text>::Empty();
    bool m_IsChecking = false, m_IsDue = false, m_HadDaily = false;
    DESCRIBED(MissionManager);
};
