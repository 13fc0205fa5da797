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

// Manages the server's schedules: fetches their list, reports when something begins or ends, and activates what is due.
//     const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
// For each kind of event it has the current schedule, its design once that is loaded, and the player's save:
//     if (const Shared<Data::User::EventBingoSave> bingo = schedules->mCurrentSave_Bingo()) ...
class ScheduleManager : public SceneSingleton<ScheduleManager> {
public:
    using EVENTTYPE = Define::Schedule::EVENTTYPE;
    using NOTICETYPE = Define::Schedule::NOTICETYPE;
    using SALETYPE = Define::Schedule::SALETYPE;
    using Schedule = tavro_App_API::Schedule;
    template <class T>
    using ByText = Dict<Text, Shared<T>>;

    Shared<tavro_App_API::ScheduleResponse> mScheduleResponse; // null if the list must be fetched
    // By id; the old list is kept until a new one has arrived.
    ByText<Schedule> mSchedulesDict;

    // The running events; null if there is none of this kind. After an event has begun, the design may still be null,
    // or that of the previous event.
    Shared<Schedule> mCurrentSchedule_PowerUp, mCurrentSchedule_SpRanking, mCurrentSchedule_SeasonPassES,
        mCurrentSchedule_Bingo, mCurrentSchedule_GrunbelRace, mCurrentSchedule_PuzzleCampaign,
        mCurrentSchedule_EatingContest, mCurrentSchedule_CoopMonsterBattleES, mCurrentSchedule_SearchEvent,
        mCurrentSchedule_BeginnerEvent, mCurrentSchedule_PopularityVote, mCurrentSchedule_FashionFortune,
        mCurrentSchedule_SeasonPassNS, mCurrentSchedule_CoopMonsterBattleNS, mCurrentSchedule_EmergencyQuest,
        mCurrentSchedule_LogTrial;
    ByText<Schedule> mCurrentSchedule_EventToDo; // events with missions, by id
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

    // The player's saves for the current events; null if there is none of this kind. They are created on first use, and
    // the caller saves changes.
    Shared<Data::User::EventPowerUpSave> mCurrentSave_PowerUp() const;
    Shared<Data::User::EventSpRankingSave> mCurrentSave_SpRanking() const;
    Shared<Data::User::EventSeasonPassESSave> mCurrentSave_SeasonPassES() const; // also the season of a late ticket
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

    // Returns the season with this design, to which a ticket belongs whose payment arrives late: the current one, or an
    // earlier one that the player has started without a ticket. Otherwise returns null.
    Shared<Data::User::EventSeasonPassESSave> FindSeasonOfTicket(int32_t eventId) const;
    // Makes this season the current one until the schedules are updated, so that its screen can deliver the ticket and
    // its rewards. Returns false if its design can't be read, and throws if it can't be loaded.
    Task<bool> ReturnToSeason(Shared<Data::User::EventSeasonPassESSave> season);

    // The saves of events that have ended, for the screens with their results. Only the first is used so far.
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

    // Other active schedules.
    Shared<Schedule> mCurrentSchedule_Setting;
    List<Shared<Schedule>> mCurrentSchedule_LoginBonusList;
    List<Shared<NoticeManifest>> mCurrentSchedule_ImportantNotice, mCurrentSchedule_OtherNotice,
        mCurrentSchedule_EmergencyNotice;

    Shared<Schedule> GetSchedule(const Text& id) const { return mSchedulesDict.Get(id); } // null if there is none
    Shared<Schedule> GetScheduleEventToDo(const Text& scheduleID) const {
        return mCurrentSchedule_EventToDo.Get(scheduleID);
    }

    // True if the home must start the event for the player now.
    bool SpRankingStartCheck() const;
    bool PowerUpChallengeStartCheck() const;
    bool GrunbelRaceStartCheck() const;
    bool EatingContestStartCheck() const; // stays true after the start, until the player has got the prizes
    bool IsEatingContestStarted() const;
    bool LogTrialStartCheck() const;
    bool CoopMonsterBattleESStartCheck() const;

    // True if the player has progressed far enough for the running event of this type.
    bool IsReleaseConditinoEvent(EVENTTYPE type) const;
    static bool CheckReleaseCondition(int32_t condition, int32_t param);

    // The id of the current stage's event in the analytics; 0 for a stage without an event.
    int32_t GetPuzzleLogEventID() const;

    Callback<> OnChangeValidSchedules; // something has begun or ended, so UpdateActiveSchedules should be called
    // Called for the running events that UpdateActiveSchedules finds, each once its design is loaded.
    Callback<EVENTTYPE, const Text&> OnLoadFinishedEvent;
    // Called by UpdateActiveSchedules for each active notice and sale.
    Callback<NOTICETYPE, const Shared<NoticeManifest>&, const Text&> OnLoadFinishedNotice;
    Callback<SALETYPE, const Text&, int64_t> OnLoadFinishedSale;
    Callback<> OnFinishedUpdateSchedules;
    void ClearActions(); // removes all handlers, except those for sales

    // Fetches the list, unless one of the last day is available or it is being fetched; then neither handler is called.
    // Returns false while the game is offline.
    bool StartGetScheduleConnection(bool mute, const Callback<>& successcb = {}, const Callback<>& faildcb = {},
                                    bool isDispWait = false);
    bool IsConnecting() const { return mConnecting; }
    bool NeedUpdate() const { return !mScheduleResponse || m_IsOutdated; }
    void ClearResponce() { mScheduleResponse = nullptr; } // the list is fetched again
    // The list is fetched again, but the old one is used until then.
    void SetOutdated() { m_IsOutdated = true; }

    // OnChangeValidSchedules will be called if anything is active.
    void SetDirtyChangeActions() { mCheckSchedules.Clear(); }
    // Whether schedules were checked for changes since ClearActions.
    bool HasFirstMonitorSchedules = false;

    // Reports the saves of all events that have ended, and drops those that aren't needed any more. A wrong clock must
    // not cost any progress, so a save is only dropped if a later start, at least a day on, finds the event over, too.
    // Events that the server doesn't list any more are reported through "expired", which delivers what the player has
    // paid for: saves that are owed aren't dropped here. "finish" tells whether the section must be saved.
    void StartCheckFinishedEvents(
        const Callback<const Shared<Schedule>&, const Shared<Data::User::IEventSave>&>& finishProcess,
        const Callback<const Shared<Data::User::IEventSave>&>& expired, const Callback<bool>& finish);

    // Activates everything that is due now. While the island's current step can still be undone, this is postponed;
    // mLateUpdate tells the home.
    void UpdateActiveSchedules();
    bool mLateUpdate = false;
    // Activates only a campaign of stages that has begun. Between two stages, the rest must wait: it may ask for a
    // download, and events that have ended would lose what the stage still needs.
    void UpdatePuzzleCampaign();
    void ResetSchedule(); // forgets the list and everything derived from it

    // Announcements of large events. The list is fetched only once.
    Shared<tavro_App_API::ScheduleResponse> mSchedulesAnnounceResponse;
    void GetSchedulesAnnounce(const Callback<bool>& callback);
    static bool IsNoticeEventForSchedulesAnnounce(const Schedule& schedule);
    void UpdateAnnounceNoticeInfo();         // records in the save which ones are new
    static bool IsNeedEventScheduleNotice(); // true if there are some that the player hasn't seen
    static void CheckedEventScheduleNotice();

    void OnUpdate() override;

private:
    struct Pass;

    void ClearSelection();
    Task<> Fetch(bool mute, bool isDispWait, Callback<> successcb, Callback<> faildcb);
    Task<> FetchAnnounced(Callback<bool> callback);
    // Returns true if the player's save of the event has changed.
    bool ApplyEvent(const Shared<Schedule>& schedule, int64_t now);
    void ApplyWithoutDesign(const Shared<Schedule>& schedule, EVENTTYPE type);
    void LoadMissions(const Shared<Schedule>& schedule);

    Shared<Data::User::EventSeasonPassESSave> m_ReturnedSeason;
    bool mConnecting = false, m_IsOutdated = false;
    int32_t mLoadingCount = 0; // number of mission tables that are being loaded
    Set<Text> mCheckSchedules; // the active schedules at the last check
    DESCRIBED(ScheduleManager);
};
