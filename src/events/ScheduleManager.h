#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/values/Set.h"

struct CompetitionData;
struct EventBeginnerEventData;
struct EventBingoData;
struct EventCollaboCodeManifest;
struct EventCoopMonsterBattleESData;
struct EventCoopMonsterBattleNSData;
struct EventEatingContestManifest;
struct EventEmergencyQuestData;
struct EventFashionFortuneData;
struct EventLogTrialData;
struct EventManifest;
struct EventPopularityVoteData;
struct EventPowerUpData;
struct EventPuzzleCampaignManifest;
struct EventSearchEventData;
struct EventSeasonPassESData;
struct EventSeasonPassNSData;
struct NoticeManifest;
namespace Data::User {
class EventBeginnerEventSave;
class EventBingoSave;
class EventCoopMonsterBattleESSave;
class EventCoopMonsterBattleNSSave;
class EventEatingContestSave;
class EventEmergencyQuestSave;
class EventFashionFortuneSave;
class EventGrunbelRaceSave;
class EventLogTrialSave;
class EventPowerUpSave;
class EventSearchEventSave;
class EventSeasonPassESSave;
class EventSeasonPassNSSave;
class EventSpRankingSave;
class EventToDoSave;
class IEventSave;
class PopularityVoteEventSave;
} // namespace Data::User
namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
enum class NOTICETYPE : int32_t;
enum class SALETYPE : int32_t;
} // namespace Define::Schedule
namespace tavro_App_API {
struct Schedule;
struct ScheduleResponse;
} // namespace tavro_App_API

// Knows what the server has planned: fetches its list, tells when something begins or ends, and puts in force what is
// due.
//     const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
//     schedules->StartGetScheduleConnection(true, {this, [=] { schedules->UpdateActiveSchedules(); }});
// Each kind of event has its running schedule, its design once that is loaded, and what the player has reached:
//     if (const Shared<Data::User::EventBingoSave> bingo = schedules->mCurrentSave_Bingo()) ...
class ScheduleManager : public SceneSingleton<ScheduleManager> {
public:
    using EVENTTYPE = Define::Schedule::EVENTTYPE;
    using NOTICETYPE = Define::Schedule::NOTICETYPE;
    using SALETYPE = Define::Schedule::SALETYPE;
    using Schedule = tavro_App_API::Schedule;
    template <class T>
    using ByText = Dict<Text, Shared<T>>;

    Shared<tavro_App_API::ScheduleResponse> mScheduleResponse; // none when it must be fetched
    ByText<Schedule> mSchedulesDict;                           // by id; the last ones stay until others have come

    // The running events: none where there is no such event. The design of one that has just begun may still be missing
    // or that of the event before.
    Shared<Schedule> mCurrentSchedule_PowerUp, mCurrentSchedule_SpRanking, mCurrentSchedule_SeasonPassES,
        mCurrentSchedule_Bingo, mCurrentSchedule_GrunbelRace, mCurrentSchedule_PuzzleCampaign,
        mCurrentSchedule_EatingContest, mCurrentSchedule_CoopMonsterBattleES, mCurrentSchedule_SearchEvent,
        mCurrentSchedule_BeginnerEvent, mCurrentSchedule_PopularityVote, mCurrentSchedule_FashionFortune,
        mCurrentSchedule_SeasonPassNS, mCurrentSchedule_CoopMonsterBattleNS, mCurrentSchedule_EmergencyQuest,
        mCurrentSchedule_LogTrial;
    ByText<Schedule> mCurrentSchedule_EventToDo; // those with missions, by id
    Shared<EventPowerUpData> mCurrentSchedule_PowerUpData;
    Shared<CompetitionData> mCurrentSchedule_SpRankingData, mCurrentSchedule_GrunbelRaceData,
        mCurrentSchedule_EatingContestData;
    Shared<EventSeasonPassESData> mCurrentSchedule_SeasonPassESData;
    Shared<EventBingoData> mCurrentSchedule_BingoData;
    Shared<EventCoopMonsterBattleESData> mCurrentSchedule_CoopMonsterBattleESData;
    Shared<EventSearchEventData> mCurrentSchedule_SearchEventData;
    Shared<EventBeginnerEventData> mCurrentSchedule_BeginnerEventData;
    Shared<EventPopularityVoteData> mCurrentSchedule_PopularityVoteData;
    Shared<EventFashionFortuneData> mCurrentSchedule_FashionFortuneData;
    Shared<EventSeasonPassNSData> mCurrentSchedule_SeasonPassNSData;
    Shared<EventCoopMonsterBattleNSData> mCurrentSchedule_CoopMonsterBattleNSData;
    Shared<EventEmergencyQuestData> mCurrentSchedule_EmergencyQuestData;
    Shared<EventLogTrialData> mCurrentSchedule_LogTrialData;
    Shared<EventPuzzleCampaignManifest> mCurrent_PuzzleCampaignManifest;
    Shared<EventEatingContestManifest> mCurrent_EatingContestManifest;
    List<Shared<EventCollaboCodeManifest>> mCurrent_CollaboCodeManifest;

    // What the player has reached in them. It is made when it is first asked for, and saved by whoever changes it.
    Shared<Data::User::EventPowerUpSave> mCurrentSave_PowerUp() const;
    Shared<Data::User::EventSpRankingSave> mCurrentSave_SpRanking() const;
    Shared<Data::User::EventSeasonPassESSave> mCurrentSave_SeasonPassES() const; // also of one whose ticket comes late
    Shared<Data::User::EventBingoSave> mCurrentSave_Bingo() const;
    Shared<Data::User::EventGrunbelRaceSave> mCurrentSave_GrunbelRace() const;
    Shared<Data::User::EventEatingContestSave> mCurrentSave_EatingContest() const;
    Shared<Data::User::EventCoopMonsterBattleESSave> mCurrentSave_CoopMonsterBattleES() const;
    Shared<Data::User::EventSearchEventSave> mCurrentSave_SearchEvent() const;
    Shared<Data::User::EventBeginnerEventSave> mCurrentSave_BeginnerEvent() const;
    Shared<Data::User::PopularityVoteEventSave> mCurrentSave_PopularityVote() const;
    Shared<Data::User::EventFashionFortuneSave> mCurrentSave_FashionFortune() const;
    Shared<Data::User::EventSeasonPassNSSave> mCurrentSave_SeasonPassNS() const;
    Shared<Data::User::EventCoopMonsterBattleNSSave> mCurrentSave_CoopMonsterBattleNS() const;
    Shared<Data::User::EventEmergencyQuestSave> mCurrentSave_EmergencyQuest() const;
    Shared<Data::User::EventLogTrialSave> mCurrentSave_LogTrial() const;
    Shared<Data::User::EventToDoSave> GetEventSaveToDo(const Text& scheduleID) const;

    // A ticket whose money comes late belongs to the season of the first kind with this design: the running one, or one
    // that the player has begun before. That one takes the place of the running one until the schedules are looked at
    // again, so that its screen can hand over the ticket and its presents. False when its design can't be had.
    Shared<Data::User::EventSeasonPassESSave> FindSeasonOfTicket(int32_t eventId) const;
    Task<bool> ReturnToSeason(Shared<Data::User::EventSeasonPassESSave> season);

    // Of events that have ended, for the screens with their results. So far only the first is filled.
    Shared<Data::User::EventPowerUpSave> mPrevSave_PowerUp;
    Shared<Data::User::EventSpRankingSave> mPrevSave_SpRanking;
    Shared<Data::User::EventSeasonPassESSave> mPrevSave_SeasonPassES;
    Shared<Data::User::EventBingoSave> mPrevSave_Bingo;
    Shared<Data::User::EventGrunbelRaceSave> mPrevSave_GrunbelRace;
    Shared<Data::User::EventEatingContestSave> mPrevSave_EatingContest;
    Shared<Data::User::EventCoopMonsterBattleESSave> mPrevSave_CoopMonsterBattleES;
    Shared<Data::User::EventSearchEventSave> mPrevSave_SearchEvent;
    Shared<Data::User::EventBeginnerEventSave> mPrevSave_BeginnerEvent;
    Shared<Data::User::EventFashionFortuneSave> mPrevSave_FashionFortune;
    Shared<Data::User::EventSeasonPassNSSave> mPrevSave_SeasonPassNS;
    Shared<Data::User::EventCoopMonsterBattleNSSave> mPrevSave_CoopMonsterBattleNS;
    Shared<Data::User::EventLogTrialSave> mPrevSave_LogTrial;

    // What else is in force.
    Shared<Schedule> mCurrentSchedule_Setting;
    List<Shared<Schedule>> mCurrentSchedule_LoginBonusList;
    List<Shared<NoticeManifest>> mCurrentSchedule_ImportantNotice, mCurrentSchedule_OtherNotice,
        mCurrentSchedule_EmergencyNotice;

    Shared<Schedule> GetSchedule(const Text& id) const { return mSchedulesDict.Get(id); } // or none
    Shared<Schedule> GetScheduleEventToDo(const Text& scheduleID) const {
        return mCurrentSchedule_EventToDo.Get(scheduleID);
    }

    // Whether the home has to begin the event with the player now.
    bool SpRankingStartCheck() const;
    bool PowerUpChallengeStartCheck() const;
    bool GrunbelRaceStartCheck() const;
    bool EatingContestStartCheck() const;
    bool IsEatingContestStarted() const;
    bool LogTrialStartCheck() const;
    bool CoopMonsterBattleESStartCheck() const;

    // Whether the player has come far enough for the running event of this type.
    bool IsReleaseConditinoEvent(EVENTTYPE type) const;
    static bool CheckReleaseCondition(int32_t condition, int32_t param);

    // By which the analytics know the event of the stage being played; 0 for a stage without one.
    int32_t GetPuzzleLogEventID() const;

    Callback<> OnChangeValidSchedules; // something has begun or ended, so UpdateActiveSchedules is due
    // From UpdateActiveSchedules, for each that is in force. Events follow when their design has come.
    Callback<EVENTTYPE, const Text&> OnLoadFinishedEvent;
    Callback<NOTICETYPE, const Shared<NoticeManifest>&, const Text&> OnLoadFinishedNotice;
    Callback<SALETYPE, const Text&, int64_t> OnLoadFinishedSale;
    Callback<> OnFinishedUpdateSchedules;
    void ClearActions(); // forgets who listens, except to sales

    // Fetches the list, unless it is there or on its way: then nobody is called. False while the game is offline.
    bool StartGetScheduleConnection(bool mute, const Callback<>& successcb = {}, const Callback<>& faildcb = {},
                                    bool isDispWait = false);
    bool IsConnecting() const { return mConnecting; }
    bool NeedUpdate() const { return !mScheduleResponse || m_IsOutdated; }
    void ClearResponce() { mScheduleResponse = nullptr; } // the next fetch asks the server again
    void SetOutdated() { m_IsOutdated = true; }           // so it does, and what is known serves until it answers

    void SetDirtyChangeActions() { mCheckSchedules.Clear(); } // OnChangeValidSchedules follows if anything is in force
    bool HasFirstMonitorSchedules = false;                    // it was looked for changes since ClearActions

    // Hands over the saves of all events that have ended, and drops what nobody needs any more. A clock that was ahead
    // once must cost nothing, so a save goes only when another start, at least a day later, finds it over as well;
    // those that the server has forgotten are handed over then. The last call tells whether the section is to be saved.
    void StartCheckFinishedEvents(
        const Callback<const Shared<Schedule>&, const Shared<Data::User::IEventSave>&>& finishProcess,
        const Callback<const Shared<Data::User::IEventSave>&>& expired, const Callback<bool>& finish);

    // Puts in force what is due now. On an island that may still turn back it waits: mLateUpdate tells the home.
    void UpdateActiveSchedules();
    bool mLateUpdate = false;
    void ResetSchedule(); // forgets the list and what is chosen anew each time

    // Big events to come. The list is fetched once.
    Shared<tavro_App_API::ScheduleResponse> mSchedulesAnnounceResponse;
    void GetSchedulesAnnounce(const Callback<bool>& callback);
    static bool IsNoticeEventForSchedulesAnnounce(const Schedule& schedule);
    void UpdateAnnounceNoticeInfo();         // notes in the save which are new
    static bool IsNeedEventScheduleNotice(); // there are some that the player has not seen
    static void CheckedEventScheduleNotice();

    void OnUpdate() override;

private:
    struct Pass;

    void ClearSelection();
    Task<> Fetch(bool mute, bool isDispWait, Callback<> successcb, Callback<> faildcb);
    Task<> FetchAnnounced(Callback<bool> callback);
    // True when the player's save of the event has changed.
    bool ApplyEvent(const Shared<Schedule>& schedule, int64_t now);
    void ApplyWithoutDesign(const Shared<Schedule>& schedule, EVENTTYPE type);
    void LoadMissions(const Shared<Schedule>& schedule);

    Shared<Data::User::EventSeasonPassESSave> m_ReturnedSeason;
    bool mConnecting = false, m_IsOutdated = false;
    int32_t mLoadingCount = 0; // tables of missions on their way
    Set<Text> mCheckSchedules; // in force, as last seen
    DESCRIBED(ScheduleManager);
};
