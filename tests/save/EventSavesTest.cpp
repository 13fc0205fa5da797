/*
 * Checks how EventSaves creates, updates, reopens and stores the save objects that belong to
 * scheduled events. Plan puts a schedule into the dictionary of the ScheduleManager, and Sync
 * hands copies of the planned schedules to Saves as a server response. GetSave consults the same
 * dictionary, so it can create, replace or correct a save without a Sync. The last tests build
 * saves directly with MakeEventSave to compare the rules of the kinds, free of the corrections
 * that GetSave makes.
 */
#include "save/events/EventSaves.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "design/events/Schedule.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventLogTrialSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/PopularityVoteEventSave.h"
#include "save/player/Player.h"
#include "server/records/GoodsRecords.h"

namespace Data::User {
namespace {

using namespace std::string_literals;
using tavro_App_API::Schedule;
using FlagBit = IEventSave::FlagBit;

struct EventSavesTest : GameTest {
    static constexpr int64_t Now = 1'750'000'000;

    EventSavesTest() { DateTimeUtil::SetServerTime(Now); }

    // Plans an event that began 100 seconds ago.
    const Shared<Schedule>& Plan(const char* id, const char* type, int64_t end = 100, int64_t bufferEnd = 200) {
        // Both ends are offsets in seconds from Now. A second plan under the same id replaces the
        // first, and the returned pointer is the stored one, so tests can still change the
        // schedule through it.
        return Schedules.Put(id, New<Schedule>(Schedule{.BufferedAt = Now + bufferEnd,
                                                        .InvalidAt = Now + end,
                                                        .ScheduleCategory = "Event",
                                                        .ScheduleID = id,
                                                        .ScheduleType = type,
                                                        .ValidAt = Now - 100}));
    }
    void Sync() {
        tavro_App_API::ScheduleResponse response;
        response.Schedules = List<Schedule>::Empty();
        for (const auto& [id, schedule] : Schedules) response.Schedules.Add(*schedule);
        Saves.SyncSchedules(response);
    }

    // This refers to the dictionary of the singleton, not to a copy, which is why GetSave sees
    // planned events at once.
    Dict<Text, Shared<Schedule>>& Schedules = ScheduleManager::Instance()->mSchedulesDict;
    EventSaves Saves;
};

TEST_F(EventSavesTest, ComeWithTheEventsThatCanBePlayed) {
    Plan("1", "Bingo");
    Plan("2", "Bingo", -10);
    Plan("3", "Bingo")->ValidAt = Now + 50;
    Plan("4", "Bingo")->ScheduleCategory = "Sale";
    Plan("5", "PuzzleCampaign");
    Plan("6", "of a later version");
    Sync();
    EXPECT_EQ(Saves.mSaves.Keys(), (List<Text>{"1", "6"}));
    EXPECT_TRUE(Saves.GetSave("6").As<EventPowerUpSave>());
    // Event 2 ended 10 seconds ago, but its buffer lasts another 200, so a direct request still
    // creates the save that Sync left out. For event 7 the buffer is over too, and the result is
    // null.
    EXPECT_TRUE(Saves.GetSave("2")) << "asked for before its results are over";
    EXPECT_FALSE(Plan("7", "Bingo", -20, -10)->IsInForce());
    EXPECT_FALSE(Saves.GetSave("7"));
    EXPECT_FALSE(Saves.GetSave("of nobody"));

    Schedules["6"]->ScheduleType = "Bingo"; // as if an update of the game had added this kind
    // Once the type is known, GetSave replaces the substitute with an object of the right class
    // and also puts it into mSaves.
    EXPECT_TRUE(Saves.GetSave("6").As<EventBingoSave>());
    EXPECT_EQ(Saves.GetSave("6"), Saves.mSaves["6"]);
}

TEST_F(EventSavesTest, FollowTheTimesOfTheServer) {
    Plan("1", "Bingo");
    Plan("2", "PowerUp");
    Sync();
    // These pointers are taken before the second Sync, so the checks below show that existing
    // objects are updated in place, even though the new end has already passed.
    const Shared<IEventSave> bingo = Saves.GetSave("1"), power = Saves.GetSave("2");
    for (const auto& schedule : Schedules.Values()) {
        schedule->ValidAt = Now - 50;
        schedule->InvalidAt = Now - 5;
        schedule->BufferedAt = Now + 300;
    }
    Sync();
    EXPECT_EQ(std::tuple(bingo->ValidAt, bingo->InValidAt, bingo->BufferedAt),
              std::tuple(Now - 50, Now - 5, Now + 300));
    // An EventPowerUpSave keeps the start it was created with and takes over the new BufferedAt.
    EXPECT_EQ(std::tuple(power->ValidAt, power->BufferedAt), std::tuple(Now - 100, Now + 300));
    Schedules.Clear();
    EXPECT_EQ(Saves.GetSave("1"), bingo) << "which the server no longer plans";
}

// If the clock was ahead, the home may have shown the results too early. The events must then continue.
TEST_F(EventSavesTest, GoOnWhenTheirEndIsStillToCome) {
    // The value 2 is the bit for the watched end popup. GetSave takes it away while the end is
    // still ahead, turning 3 into 1, except for the kinds that can finish before their time.
    constexpr uint8_t Begun = 1, Both = 3;
    for (const auto& [type, flags] : {std::pair{"SeasonPass", Begun},
                                      {"SeasonPassNS", Begun},
                                      {"Bingo", Begun},
                                      {"CoopMonsterBattle", Begun},
                                      {"SearchEvent", Begun},
                                      {"FashionFortune", Begun},
                                      {"LogTrial", Begun},
                                      {"SP_Ranking", Begun},      // without points there was no prize
                                      {"Snoutle_Race", Both},     // over as soon as the goal is reached
                                      {"BeginnerEvent", Both}}) { // over after its last stage
        const Shared<IEventSave> save = Saves.GetSave(Plan(type, type)->ScheduleID);
        save->_Flags = Both;
        if (const auto search = save.As<EventSearchEventSave>()) search->IsEventEnd = true;
        // Called for its side effect on the existing save; the returned pointer isn't needed.
        Saves.GetSave(type);
        EXPECT_EQ(save->_Flags, flags) << type;
        if (const auto search = save.As<EventSearchEventSave>()) EXPECT_FALSE(search->IsEventEnd);

        save->_Flags = Both;
        // An end equal to the current second is over, so the popup bit has to stay.
        Schedules[type]->InvalidAt = Now;
        Saves.GetSave(type);
        EXPECT_EQ(save->_Flags, Both) << type << " is over";
    }
}

// All stored forms must contain the current state: the section's file, the copy for another device, and any others.
TEST_F(EventSavesTest, ComeBackAsTheKindsThatTheyWere) {
    const char* types[] = {
        "PowerUp",        "EventMission",   "SP_Ranking",          "SeasonPass",     "Bingo",         "Snoutle_Race",
        "EatingContest",  "CollaboCode",    "CoopMonsterBattle",   "SearchEvent",    "BeginnerEvent", "SeasonPassNS",
        "PopularityVote", "FashionFortune", "CoopMonsterBattleNS", "EmergencyQuest", "LogTrial"};
    // The type also serves as the id, so a key in mSaves tells which class to expect.
    for (const char* type : types) Plan(type, type);
    Sync();
    ASSERT_EQ(Saves.mSaves.Count(), 17);
    // Gives each save a value that differs from its schedule: Bingo, with five characters, ends
    // its buffer at Now + 205. A form stored before this change would bring back Now + 200.
    for (const auto& [id, save] : Saves.mSaves) save->BufferedAt += id.Length16();
    Saves.AddFirstStoryWatched(4);

    const EventSaves back = MessagePack::Read<EventSaves>(MessagePack::Write(Saves));
    ASSERT_EQ(back.mSaves.Count(), 17);
    EXPECT_TRUE(back.IsFirstStoryWatched(4));
    for (const auto& [id, save] : Saves.mSaves) {
        SCOPED_TRACE(id.View());
        // Through the shared base pointer only typeid shows whether reading restored the concrete
        // class.
        EXPECT_EQ(typeid(*back.mSaves[id]), typeid(*save));
        EXPECT_EQ(back.mSaves[id]->Type, save->Type);
        EXPECT_EQ(back.mSaves[id]->BufferedAt, Now + 200 + id.Length16());
    }

    // Writing again after a removal must give 16 saves, so nothing from the first write may be
    // reused.
    Saves.mSaves.Remove("Bingo");
    EXPECT_EQ(MessagePack::Read<EventSaves>(MessagePack::Write(Saves)).mSaves.Count(), 16);
}

TEST_F(EventSavesTest, DropCandidatesOfOldVersions) {
    Saves.FriendCandidateList = {{{.Name = "Mirel"}}};
    for (const auto& [version, count] : {std::pair(2169, 0), {2170, 1}}) {
        // The version is part of what is written. Candidates saved with 2169 are lost on the way
        // back, while those saved with 2170 remain.
        Saves.version = version;
        EXPECT_EQ(MessagePack::Read<EventSaves>(MessagePack::Write(Saves)).FriendCandidateList.Count(), count);
    }
}

TEST_F(EventSavesTest, RememberEachFirstStoryOnce) {
    for (const int32_t id : {3, -1, 3, 5}) Saves.AddFirstStoryWatched(id);
    // Two writes in a row must give the same bytes, so writing may not alter the state. The id -1
    // is ignored when it is added.
    EXPECT_EQ(MessagePack::Write(Saves), MessagePack::Write(Saves));
    EXPECT_TRUE(Saves.IsFirstStoryWatched(3));
    EXPECT_FALSE(Saves.IsFirstStoryWatched(-1));
}

// --- What all kinds have in common

TEST_F(EventSavesTest, OpenAndCanBePlayedByTheRulesOfTheirKind) {
    struct Case {
        const char* Type;
        uint8_t Flags;
        int64_t End;
        int64_t BufferEnd;
        bool IsOpen;
        bool IsPlayEnable;
    };
    const auto expect = [&](std::initializer_list<Case> cases) {
        for (const auto& [type, flags, end, bufferEnd, isOpen, isPlayEnable] : cases) {
            // Built directly from the schedule, so GetSave can't clear the popup bit before the
            // flags are tested.
            const Shared<IEventSave> save = EventSaves::MakeEventSave(*Plan("1", type, end, bufferEnd));
            save->_Flags = flags;
            const std::string of = type + ", flags "s + std::to_string(flags) + ", " + std::to_string(end);
            EXPECT_EQ(save->IsOpen(), isOpen) << of;
            EXPECT_EQ(save->IsPlayEnable(), isPlayEnable) << of;
        }
    };
    // IsOpen and IsPlayEnable are separate questions. A BeginnerEvent with flags 3 is closed but
    // playable, and an EatingContest in its buffer time is open but not playable. SP_Ranking needs
    // bit 4 besides bit 1, while PopularityVote needs no flag.
    expect({
        {"BeginnerEvent", 0, 100, 200, false, false},
        {"BeginnerEvent", 1, 100, 200, true, true},
        {"BeginnerEvent", 3, 100, 200, false, true},
        {"BeginnerEvent", 1, 0, 0, true, false},
        {"BeginnerEvent", 1, -20, -1, false, false},
        {"SearchEvent", 1, 100, 200, true, true},
        {"SearchEvent", 3, 100, 200, false, false},
        {"FashionFortune", 3, 100, 200, false, false},
        {"SP_Ranking", 1, 100, 200, false, false},
        {"SP_Ranking", 5, 100, 200, true, true},
        {"Snoutle_Race", 7, 100, 200, false, true},
        {"EatingContest", 5, -10, 200, true, false},
        {"PopularityVote", 0, 100, 200, true, true},
        {"PopularityVote", 0, -10, 200, true, false},
        {"LogTrial", 1, 100, 200, false, true},
        {"EmergencyQuest", 0, 100, 200, false, false},
    });
    using Flag = Define::OtherFlag::Id;
    // The rows above rely on these flags still being off: without them LogTrial is closed, and
    // EmergencyQuest is neither open nor playable.
    for (const Flag flag : {Flag::UnlockLogTrial, Flag::UnlockEmergencyQuest})
        Data::UserData::Instance()->mPlayer->OtherFlag.On(flag);
    // An unlocked EmergencyQuest stays open even after its buffer has ended.
    expect({{"LogTrial", 1, 100, 200, true, true},
            {"LogTrial", 3, 100, 200, false, true},
            {"EmergencyQuest", 0, 100, 200, true, true},
            {"EmergencyQuest", 0, -10, -5, true, false}});
}

TEST_F(EventSavesTest, CountTheLastSecondToo) {
    const Shared<IEventSave> save = EventSaves::MakeEventSave(*Plan("31", "BeginnerEvent", 0, 10));
    // The current second is counted as well, so an end at Now leaves 1 second and a buffer of 10
    // leaves 11.
    EXPECT_EQ(save->GetInvalidRemainTime(), 1);
    EXPECT_EQ(save->GetBufferedRemainTime(), 11);
    save->_Flags = 7;
    save->Set(FlagBit::WatchedEndPopup, false);
    // Only the popup bit goes: 7 without 2 is 5.
    EXPECT_EQ(save->_Flags, 5);
}

TEST_F(EventSavesTest, TellTheAnalyticsWhichTheyAre) {
    // The logged number is EventId plus a base for the kind: Bingo gives 100000 + 7, while
    // SeasonPass adds nothing. The schedule id is logged as a number made from its text.
    for (const auto& [type, id] : {std::pair("SeasonPass", 7),
                                   {"Bingo", 100007},
                                   {"SeasonPassNS", 600007},
                                   {"CoopMonsterBattleNS", 700007},
                                   {"EmergencyQuest", 800007}}) {
        const Shared<IEventSave> save = EventSaves::MakeEventSave(*Plan("31", type));
        save->EventId = 7;
        EXPECT_EQ(save->GetActionLogEventID(), id) << type;
        EXPECT_EQ(save->GetActionLogScheduleID(), 31) << type;
    }
}

} // namespace
} // namespace Data::User
