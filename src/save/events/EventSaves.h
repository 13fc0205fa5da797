#pragma once

#include "save/SaveSection.h"
#include "save/events/IEventSave.h"
#include "save/player/SavedFriend.h"

namespace tavro_App_API {
struct ScheduleResponse;
}

namespace Data::User {

class EventBeginnerEventSave;
class EventBingoSave;
class EventCollaboCodeSave;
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
class PopularityVoteEventSave;

// The saves of all events that the player has met. Change them in place, and save the section:
//     if (const auto bingo = data->mEventSaves->GetSave(schedule.ScheduleID).As<EventBingoSave>()) {
//         bingo->AddBingoNum(1);
//         data->SaveEventData();
//     }
class EventSaves : public SaveSection {
public:
    // By schedule. The schedule's manager takes out what is over.
    Dict<Text, Shared<IEventSave>> mSaves = Dict<Text, Shared<IEventSave>>::Empty();
    // When those that seem to be over were first found so. The clock may have been wrong, so they stay for a while.
    Dict<Text, int64_t> mFoundOver = Dict<Text, int64_t>::Empty();
    // Notes it there. Whether it can go: a start has found the same at least a day before this one first looked.
    bool IsOverForGood(const Text& id, int64_t now);
    // After a clock that was ahead: none stays longer than its design says.
    void BringBackMonsters() const;

    // Makes saves for the events that have begun, and moves the times of those that the server has moved.
    void SyncSchedules(const tavro_App_API::ScheduleResponse& _schedule);
    // With its latest times; a new one if the event is not over yet, or else none.
    Shared<IEventSave> GetSave(const Text& _id);
    void UpdateSave(const tavro_App_API::Schedule& _schedule); // if there is one
    // None for a kind of event that needs no save.
    static Shared<IEventSave> MakeEventSave(const tavro_App_API::Schedule& _schedule);

    // Events whose first story the player knows, by the id of their design.
    void AddFirstStoryWatched(int32_t _id);
    bool IsFirstStoryWatched(int32_t _id) const { return mFirstStoryWatchedList.Contains(_id); }

    // The player has made use of an attack at once, in a battle of either kind.
    bool IsCoopMonsterBattleESAttackNowUsed() const { return mIsCoopMonsterBattleAttackNowUsed; }
    void SetCoopMonsterBattleESAttackNowUsed(bool _used) { mIsCoopMonsterBattleAttackNowUsed = _used; }
    bool IsCoopMonsterBattleNSAttackNowUsed() const { return mIsCoopMonsterBattleNSAttackNowUsed; }
    void SetCoopMonsterBattleNSAttackNowUsed(bool _used) { mIsCoopMonsterBattleNSAttackNowUsed = _used; }

    // Read by nobody, but kept.
    int64_t NextFriendCandidateConnectTime = 0;
    List<RecommendedFriend> FriendCandidateList;

    void BeforeWrite();
    void AfterRead();

private:
    struct Kind;

    List<int32_t> mFirstStoryWatchedList = List<int32_t>::Empty();
    bool mIsCoopMonsterBattleAttackNowUsed = false;
    bool mIsCoopMonsterBattleNSAttackNowUsed = false;

    // The stored form has a place for each kind of save. These are as last read or written; mSaves counts.
    template <class T>
    using Stored = Dict<Text, Shared<T>>;
    Stored<EventPowerUpSave> _mPowerUpSaves;
    Stored<EventToDoSave> _mEventToDoSaves;
    Stored<EventSpRankingSave> _mEventSpRankingSaves;
    Stored<EventSeasonPassESSave> _mEventSeasonPassESSaves;
    Stored<EventBingoSave> _mEventBingoSaves;
    Stored<EventGrunbelRaceSave> _mEventGrunbelRaceSaves;
    Stored<EventEatingContestSave> _mEventEatingContestSaves;
    Stored<EventCoopMonsterBattleESSave> _mCoopMonsterBattleESSaves;
    Stored<EventCollaboCodeSave> _mCollaboCodeSaves;
    Stored<EventSearchEventSave> _mSearchEventSaves;
    Stored<EventBeginnerEventSave> _mBeginnerEventSaves;
    Stored<PopularityVoteEventSave> _mPopularityVoteEventSaves;
    Stored<EventFashionFortuneSave> _mFashionFortuneSaves;
    Stored<EventSeasonPassNSSave> _mEventSeasonPassNSSaves;
    Stored<EventCoopMonsterBattleNSSave> _mCoopMonsterBattleNSSaves;
    Stored<EventEmergencyQuestSave> _mEmergencyQuestSaves;
    Stored<EventLogTrialSave> _mLogTrialSaves;

    DESCRIBED(EventSaves);
};

} // namespace Data::User
