/*
 * Checks that times in the save can't lie too far in the future after the clock has been wrong.
 * One test walks the descriptions of all sections and lists the fields that look like times but
 * have no mark. The others put times into a live save, call BringBackTimes and compare the result
 * with the latest moment that makes sense for each. A time that is already plausible must come
 * through unchanged, and so must one that is just ahead because the clock was set back by seconds.
 */
#include "save/TimeMarks.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/island/IslandTapEventData.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Split.h"
#include "engine/values/Set.h"
#include "events/ScheduleManager.h"
#include "save/SectionFile.h"
#include "save/analytics/ActRecord.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSearchEventSave.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/shop/Ad.h"
#include "save/shop/Shop.h"

#include <regex>

namespace Data {
namespace {

constexpr int64_t Now = 1'800'014'400, Ahead = Now + 60 * Day; // 12:00 UTC; the day changes at 18:00

struct TimeMarksTest : GameTest {
    TimeMarksTest() {
        // The clock is set before the load, so the save is loaded at the moment from which the
        // tests count.
        DateTimeUtil::SetServerTime(Now);
        Save().Load(true);
    }
    static UserData& Save() { return *UserData::Instance(); }
};

// Integers that look like times, because of their length or name, but aren't.
const Set<Text> s_Others = {"mFileCheckFlag", "mTotalPlayTime", "CreateId", "mConditionKindPlayCntDict", "Flag", "Id"};

// A DateTime counts by its type alone and an Int64 unless it is listed above. The 32-bit integers
// are mostly plain numbers, so they also need a telling name: BufferedAt matches through its
// ending, for example.
bool IsTime(const TypeInfo& type, const char* key) {
    static const std::regex s_Name("[Tt]ime|Date|[a-z]At$|Deadline");
    switch (type.Kind) {
        case TypeKind::DateTime: return true;
        case TypeKind::Int64: return !s_Others.Contains(key);
        case TypeKind::Int32:
        case TypeKind::UInt32: return !s_Others.Contains(key) && std::regex_search(key, s_Name);
        default: return false;
    }
}

void FindUnmarked(const RecordInfo& record, Set<Text>& seen, List<Text>& unmarked) {
    // A record that was seen before ends the walk here, which also keeps records that contain
    // themselves from recursing forever.
    if (!seen.Add(record.Name)) return;
    for (const Field& field : record.Fields()) {
        if (field.Marks & NotStored || TimeMarks::IsMarked(field)) continue;
        // Unwraps nested containers down to what they hold. It stops at an enum, since the integer
        // beneath it would otherwise be taken for a time.
        const TypeInfo* type = field.Type;
        while (type->Element && type->Kind != TypeKind::Enum) type = type->Element;
        if (type->Kind == TypeKind::Record) FindUnmarked(*type->Record, seen, unmarked);
        else if (IsTime(*type, field.Key)) unmarked.Add(Text(record.Name) + "." + field.Key);
    }
}

// Each new time needs a mark from TimeMarks.h, which tells how far it may lie in the future.
TEST_F(TimeMarksTest, EachStoredTimeHasOne) {
    Set<Text> seen;
    List<Text> unmarked;
    // The set is shared by all sections, so a record that several of them contain is reported
    // once.
    for (const SectionFile& file : SectionFile::All()) FindUnmarked(*file.Record.Record, seen, unmarked);
    EXPECT_EQ(Join(unmarked, " "), "");
}

// If the player visits once while the clock is two months ahead, they must not have to wait for two months.
TEST_F(TimeMarksTest, BringBackWhatWasNotedByAClockThatWasAhead) {
    const auto table = GetTables().IslandTapEventMasterData = New<IslandTapEventData>();
    const auto info = table->TapEventInfoDic.Add(3, New<IslandTapEventData::TapEventInfo>());
    info->revivalsec = 8 * Hour;
    const auto find = New<User::Island::TapEventData>();
    find->Id = 3;
    const auto ruins = New<User::EventSearchEventSave>();
    const auto monster = New<User::EventEmergencyQuestSave>();
    const auto design = ScheduleManager::Instance()->mCurrentSchedule_EmergencyQuestData =
        New<EventEmergencyQuestData>();
    design->BaseData = New<EventEmergencyQuestData::EventBaseData>();
    design->BaseData->MonsterLostTime = 3 * Hour;
    Save().mEventSaves->mSaves.Put("1", ruins);
    Save().mEventSaves->mSaves.Put("3", monster);
    Save().mEventSaves->BeforeWrite();
    Save().mIsland->TapEventDataList.Add(find);
    User::Player& player = *Save().mPlayer;
    const auto group = Save().mMissions->GetMissionGroupSave(1, true);
    int64_t& present = player.mSendPresentLastTimeDict.GetOrAdd("friend");
    DateTime& advert = Save().mAd->mDatas[0]->mLastTime;

    // Time is a reference into the live save, so the loops below write and read the real fields.
    // Latest is what BringBackTimes may leave at most: a find with a revivalsec of 8 hours may
    // come again at Now + 8 hours, and the day's missions end at 18:00, which is Now + 6 hours.
    const struct {
        const char* Name;
        int64_t& Time;
        int64_t Latest;
    } times[] = {
        {"a find was taken", find->TapTime, Now},
        {"it comes again", find->NextTapTime, Now + 8 * Hour},
        {"a friend was invited", player.LeadInviteFriendsPrevTime, Now},
        {"a friend got a present", present, Now},
        {"a discount was refused", Save().mActRecord->mExcludeTimeViewedSaleDiscount, Now + Day},
        {"an offer appeared", Save().mShop->mPoppedTime, Now},
        {"the missions of the day end", group->DailyExpireTime, Now + 6 * Hour},
        {"the ruins tell of friends", ruins->FriendAddBalloonEnableTime, Now + Day},
        {"a monster leaves", monster->MonsterLostTimeAt, Now + 3 * Hour},
        {"an event seemed to be over", Save().mEventSaves->mFoundOver.GetOrAdd("2"), Now},
    };
    // The first round sets the times 60 days ahead and expects them to come back to their latest
    // value. The second, with 0, starts from that latest value and expects no change, so a
    // correction that goes too far fails as well.
    for (const int64_t late : {Ahead, int64_t{0}}) {
        // The binding is const, but time can still be assigned, because constness doesn't reach
        // through a reference member.
        for (const auto& [name, time, latest] : times) time = late != 0 ? late : latest;
        advert = DateTime::FromUnixSeconds(late != 0 ? late : Now);
        // Ahead still fits into 32 bits here, so the cast loses nothing.
        player.MasterQuestSaveData->BufferedAt = static_cast<int32_t>(Ahead);
        Save().BringBackTimes();
        for (const auto& [name, time, latest] : times) EXPECT_EQ(time, latest) << name << ", from " << late;
        EXPECT_EQ(advert.UnixSeconds(), Now);
        EXPECT_EQ(player.MasterQuestSaveData->BufferedAt, Ahead) << "the server has said so";
    }
}

// Otherwise, the missions of the new day, which have just begun, would begin again.
TEST_F(TimeMarksTest, KeepTheDayWhenAnAnswerSetsTheClockBackOverItsBeginning) {
    constexpr int64_t Change = Now + 6 * Hour;
    DateTimeUtil::SetServerTime(Change);
    const int64_t next = Save().mMissions->GetMissionGroupSave(1, true)->DailyExpireTime = Change + Day;
    Save().mItem->NextTicketRecoverTime = DateTime::FromUnixSeconds(next);
    Save().mMissions->InAppAchivementLastLoginTime = Change;
    // The clock is now at 17:59:57. Counted from there, the day would end in 3 seconds, yet the
    // stored end is a day and 3 seconds away and has to stay. The last login lies 3 seconds in the
    // future and stays too.
    DateTimeUtil::SetServerTime(Change - 3);
    Save().BringBackTimes();
    EXPECT_EQ(Save().mMissions->InAppAchivementLastLoginTime, Change) << "or the day would count twice";
    EXPECT_EQ(Save().mMissions->GetMissionGroupSave(1, true)->DailyExpireTime, next);
    EXPECT_EQ(Save().mItem->NextTicketRecoverTime.UnixSeconds(), next);
}

} // namespace
} // namespace Data
