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

// The saves of all events that the player has met. Change them in place, and then save the section:
//     if (const auto bingo = data->mEventSaves->GetSave(schedule.ScheduleID).As<EventBingoSave>()) {
//         bingo->AddBingoNum(1);
//         data->SaveEventData();
//     }
class EventSaves : public SaveSection {
public:
    // By schedule id. ScheduleManager removes those that are over.
    Dict<Text, Shared<IEventSave>> mSaves = Dict<Text, Shared<IEventSave>>::Empty();
    // When events were first found to be over, by schedule id. They are kept for a while, since the clock may have been
    // wrong.
    Dict<Text, int64_t> mFoundOver = Dict<Text, int64_t>::Empty();
    // Notes that an event seems to be over. Returns true if it can be removed, because an earlier start of the game has
    // found the same at least a day ago.
    bool IsOverForGood(const Text& id, int64_t now);
    // True if the player hasn't got everything yet that they have paid for in an event of this kind.
    bool IsOwed(Define::Schedule::EVENTTYPE type) const;
    // Corrects monsters that would stay longer than their design allows, since the clock was ahead.
    void BringBackMonsters() const;

    // Creates saves for events that have started, and updates the times of the others.
    void SyncSchedules(const tavro_App_API::ScheduleResponse& _schedule);
    // Returns the save with its current times. Creates it if the event isn't over; otherwise returns null.
    Shared<IEventSave> GetSave(const Text& _id);
    void UpdateSave(const tavro_App_API::Schedule& _schedule); // does nothing if there is no save
    // Returns null if this kind of event needs no save.
    static Shared<IEventSave> MakeEventSave(const tavro_App_API::Schedule& _schedule);

    // Events whose first story the player has seen, by the event's design id.
    void AddFirstStoryWatched(int32_t _id);
    bool IsFirstStoryWatched(int32_t _id) const { return mFirstStoryWatchedList.Contains(_id); }

    // Tells whether the player has ever used an immediate attack, for both kinds of monster battles.
    bool IsCoopMonsterBattleESAttackNowUsed() const { return mIsCoopMonsterBattleAttackNowUsed; }
    void SetCoopMonsterBattleESAttackNowUsed(bool _used) { mIsCoopMonsterBattleAttackNowUsed = _used; }
    bool IsCoopMonsterBattleNSAttackNowUsed() const { return mIsCoopMonsterBattleNSAttackNowUsed; }
    void SetCoopMonsterBattleNSAttackNowUsed(bool _used) { mIsCoopMonsterBattleNSAttackNowUsed = _used; }

    // Unused, but part of the stored form.
    int64_t NextFriendCandidateConnectTime = 0;
    List<RecommendedFriend> FriendCandidateList;

    void BeforeWrite();
    void AfterRead();

private:
    struct Kind;

    List<int32_t> mFirstStoryWatchedList = List<int32_t>::Empty();
    bool mIsCoopMonsterBattleAttackNowUsed = false;
    bool mIsCoopMonsterBattleNSAttackNowUsed = false;

    // The stored form has a field for each kind of event. They are only filled for writing; otherwise use mSaves.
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
