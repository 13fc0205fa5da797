/*
 * Holds the saves of events in one dictionary by schedule id, and converts it to and from a stored
 * form with a field per kind. The table in Kind ties an event type to its class and field, and
 * reading, writing and creating saves go through it. New saves enter the dictionary in GetSave,
 * which asks ScheduleManager for the schedule and replaces a save of the wrong kind. BeforeWrite
 * must run before the section is written and AfterRead after it is read, because mSaves itself
 * isn't stored.
 */
#include "save/events/EventSaves.h"

#include "assets/ScheduleHelper.h"
#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/events/Schedule.h"
#include "engine/files/Log.h"
#include "events/ScheduleManager.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCollaboCodeSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/events/EventLogTrialSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/events/EventToDoSave.h"
#include "save/events/PopularityVoteEventSave.h"
#include "server/records/GoodsRecords.h"

namespace Data::User {

using Define::Schedule::CATEGORY;
using Define::Schedule::EVENTTYPE;

// mSaves is not listed, since its entries are spread over the fields by kind. A new kind needs its
// field here as well as a row in All, or its saves are gone at the next start.
DESCRIBE(EventSaves, POSITIONAL, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(_mPowerUpSaves),
         FIELD(_mEventToDoSaves), FIELD(_mEventSpRankingSaves), FIELD(_mEventSeasonPassESSaves),
         FIELD(_mEventBingoSaves), FIELD(_mEventGrunbelRaceSaves), FIELD(_mEventEatingContestSaves),
         FIELD(mFileCheckFlag), FIELD(_mCoopMonsterBattleESSaves), FIELD(mFirstStoryWatchedList),
         FIELD(mIsCoopMonsterBattleAttackNowUsed), FIELD(_mCollaboCodeSaves),
         FIELD(NextFriendCandidateConnectTime, Anytime), FIELD(FriendCandidateList), FIELD(_mSearchEventSaves),
         FIELD(_mBeginnerEventSaves), FIELD(_mPopularityVoteEventSaves), FIELD(_mFashionFortuneSaves),
         FIELD(_mEventSeasonPassNSSaves), FIELD(_mCoopMonsterBattleNSSaves), FIELD(_mEmergencyQuestSaves),
         FIELD(mIsCoopMonsterBattleNSAttackNowUsed), FIELD(_mLogTrialSaves), FIELD(mFoundOver, Past));

// A kind of event, and the field for its saves in the stored form.
struct EventSaves::Kind {
    EVENTTYPE Type;
    Shared<IEventSave> (*Make)();
    bool (*Has)(const IEventSave& save);
    void (*Store)(EventSaves& saves);
    void (*Take)(EventSaves& saves);

    template <auto Field>
    static constexpr Kind Row(EVENTTYPE type) {
        using Place = std::remove_reference_t<decltype(std::declval<EventSaves&>().*Field)>;
        using T = typename decltype(Place::Entry::Value)::Element;
        // These lambdas capture nothing, so they convert to plain function pointers and the table
        // can be constexpr. That is why Field is a template argument and not a parameter.
        return {type, []() -> Shared<IEventSave> { return New<T>(); },
                [](const IEventSave& save) { return typeid(save) == typeid(T); },
                [](EventSaves& saves) {
                    // Starts from an empty field, so saves that have been removed from mSaves
                    // since the last write don't come back.
                    saves.*Field = Place::Empty();
                    for (const auto& [id, save] : saves.mSaves) // derived kinds have fields of their own
                        if (save && typeid(*save) == typeid(T)) (saves.*Field).Add(id, save.template As<T>());
                },
                [](EventSaves& saves) {
                    // If two fields hold the same id, the kind further down in All wins.
                    for (const auto& [id, save] : saves.*Field)
                        if (save) saves.mSaves.Put(id, save);
                }};
    }

    // Returns whether the save belongs to another kind of event, because an older version of the game didn't know this
    // one.
    static bool IsMistaken(const IEventSave& save, const tavro_App_API::Schedule& schedule) {
        const EVENTTYPE type = ScheduleHelper::GetEventTypeFromScheduleType(schedule.ScheduleType);
        for (const Kind& kind : All())
            if (kind.Type == type) return !kind.Has(save);
        // A type without a row can't be judged, so the save is kept as it is.
        return false;
    }

    static std::span<const Kind> All() {
        using enum EVENTTYPE;
        static constexpr Kind s_All[] = {
            Row<&EventSaves::_mPowerUpSaves>(POWERUP),
            Row<&EventSaves::_mEventToDoSaves>(EVENTMISSION),
            Row<&EventSaves::_mEventSpRankingSaves>(SP_RANKING),
            Row<&EventSaves::_mEventSeasonPassESSaves>(SEASONPASS_ES),
            Row<&EventSaves::_mEventSeasonPassNSSaves>(SEASONPASS_NS),
            Row<&EventSaves::_mEventBingoSaves>(BINGO),
            Row<&EventSaves::_mEventGrunbelRaceSaves>(GRUNBEL_RACE),
            Row<&EventSaves::_mEventEatingContestSaves>(EATING_CONTEST),
            Row<&EventSaves::_mCoopMonsterBattleESSaves>(COOPMONSTERBATTLE_ES),
            Row<&EventSaves::_mCoopMonsterBattleNSSaves>(COOPMONSTERBATTLE_NS),
            Row<&EventSaves::_mCollaboCodeSaves>(COLLABOCODE),
            Row<&EventSaves::_mSearchEventSaves>(SEARCHEVENT),
            Row<&EventSaves::_mFashionFortuneSaves>(FASHIONFORTUNE),
            Row<&EventSaves::_mBeginnerEventSaves>(BEGINNEREVENT),
            Row<&EventSaves::_mPopularityVoteEventSaves>(POPULARITY_VOTE),
            Row<&EventSaves::_mEmergencyQuestSaves>(EMERGENCYQUEST),
            Row<&EventSaves::_mLogTrialSaves>(LOGTRIAL),
        };
        return s_All;
    }
};

void EventSaves::BeforeWrite() {
    for (const Kind& kind : Kind::All()) kind.Store(*this);
}

void EventSaves::AfterRead() {
    constexpr int32_t LastWithOldCandidates = 2169;

    mSaves = Dict<Text, Shared<IEventSave>>::Empty();
    for (const Kind& kind : Kind::All()) kind.Take(*this);
    // Both are used later without a null check, by IsFirstStoryWatched and IsOverForGood.
    MakeMissing(mFirstStoryWatchedList, mFoundOver);
    // Candidates stored by version 2169 or earlier are dropped; from 2170 on they stay.
    if (version <= LastWithOldCandidates) FriendCandidateList.Clear();
}

bool EventSaves::IsOverForGood(const Text& id, int64_t now) {
    // The time of the first call, shared by all ids; 0 means that there was none yet.
    static Static<int64_t> s_FirstLook;
    if (s_FirstLook == 0) s_FirstLook = now;
    // TryAdd fails if the id was noted before, and the earlier time stays. With a note at 1000,
    // the event can go if this run's first look was at 1000 + Day or later. While the clock runs
    // forward, a note made in this run is no older than the first look, so a long session alone
    // removes nothing.
    return !mFoundOver.TryAdd(id, now) && s_FirstLook - mFoundOver[id] >= Day;
}

// ScheduleManager must already know these schedules, because GetSave looks them up there by id and
// creates nothing for an unknown one.
void EventSaves::SyncSchedules(const tavro_App_API::ScheduleResponse& _schedule) {
    const int64_t now = DateTimeUtil::NowSeconds();
    for (const tavro_App_API::Schedule& schedule : _schedule.Schedules) {
        if (ScheduleHelper::GetTypeFromScheduleCategory(schedule.ScheduleCategory) != CATEGORY::EVENT) continue;
        if (now < schedule.ValidAt) continue;
        // Called for its effect, which is to create the save or refresh its times. From InvalidAt
        // on, only a save that exists is updated, and from BufferedAt on it is left alone.
        if (now < schedule.InvalidAt) GetSave(schedule.ScheduleID);
        else if (now < schedule.BufferedAt) UpdateSave(schedule);
    }
}

Shared<IEventSave> EventSaves::GetSave(const Text& _id) {
    if (_id.IsAbsent()) {
        Log::Error("GetSave _id is null");
        return nullptr;
    }
    Shared<IEventSave> save = mSaves.Get(_id);
    const Shared<tavro_App_API::Schedule> schedule = ScheduleManager::Instance()->GetSchedule(_id);
    // Without a schedule the save keeps the times it has; the result is null if there is none.
    if (!schedule) return save;
    // A save of the right kind is returned even after BufferedAt, since the check below only stops
    // new ones. A mistaken save falls through and is replaced under the same id, and its progress
    // is not carried over.
    if (save && !Kind::IsMistaken(*save, *schedule)) {
        save->UpdateSchedule(*schedule);
        return save;
    }
    if (DateTimeUtil::NowSeconds() >= schedule->BufferedAt) return nullptr;
    save = MakeEventSave(*schedule);
    // A null from a kind without a row is returned but not stored.
    if (save) mSaves.Put(_id, save);
    return save;
}

void EventSaves::UpdateSave(const tavro_App_API::Schedule& _schedule) {
    if (const Shared<IEventSave> save = mSaves.Get(_schedule.ScheduleID)) save->UpdateSchedule(_schedule);
}

// The new save isn't put into mSaves here; that is up to the caller.
Shared<IEventSave> EventSaves::MakeEventSave(const tavro_App_API::Schedule& _schedule) {
    const EVENTTYPE type = ScheduleHelper::GetEventTypeFromScheduleType(_schedule.ScheduleType);
    for (const Kind& kind : Kind::All()) {
        if (kind.Type != type) continue;
        Shared<IEventSave> save = kind.Make();
        save->InitWork();
        save->SyncSchedule(_schedule);
        return save;
    }
    return nullptr;
}

// The Type in the save decides, not its class. Null entries are skipped.
bool EventSaves::IsOwed(EVENTTYPE type) const {
    return mSaves.Values().Find([=](const auto& save) { return save && save->Type == type && save->IsOwed(); });
}

void EventSaves::BringBackMonsters() const {
    const auto design =
        ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSchedule_EmergencyQuestData : nullptr;
    // Without a design there is no limit to apply, so the monsters' times stay as they are.
    if (!design || !design->BaseData) return;
    // No monster can stay longer than one that appears right now. At 1000 with a MonsterLostTime
    // of 600, a monster due to leave at 5000 now leaves at 1600, while one due at 1200 is
    // unchanged.
    const int64_t latest = DateTimeUtil::NowSeconds() + design->BaseData->MonsterLostTime;
    for (const auto& [id, save] : mSaves)
        if (const auto quest = save.As<EventEmergencyQuestSave>())
            quest->MonsterLostTimeAt = std::min(quest->MonsterLostTimeAt, latest);
}

// Negative ids are ignored, and an id is added just once, so the list doesn't grow when a story is
// seen again.
void EventSaves::AddFirstStoryWatched(int32_t _id) {
    if (_id >= 0 && !IsFirstStoryWatched(_id)) mFirstStoryWatchedList.Add(_id);
}

} // namespace Data::User
