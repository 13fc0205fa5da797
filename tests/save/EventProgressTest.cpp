/*
 * Tests the saved progress of several events: when they are open, how they count and what a player
 * gets from them. The server clock starts at a fixed time, and tests move either the clock or the
 * dates in a save to cross a limit. Battles, the log trial and the search take their rules from
 * the design that ScheduleManager currently holds, so a test puts one there before it expects
 * results, and some first check what happens without one. The player and the stage context supply
 * the rest.
 */
#include "analytics/WaitingLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Event.h"
#include "core/define/Schedule.h"
#include "core/hooks/ShopHooks.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventLogTrialData.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/Schedule.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventLogTrialSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/events/PopularityVoteEventSave.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"

namespace Data::User {
namespace {

using EVENTTYPE = Define::Schedule::EVENTTYPE;

struct EventProgressTest : GameTest {
    // Lies a few minutes after 15:00, when a new game day begins.
    static constexpr int64_t Now = 1'750'000'000; // 15:06:40 UTC

    EventProgressTest() { DateTimeUtil::SetServerTime(Now); }

    Player& Me = *::Data::UserData::Instance()->mPlayer;
};

TEST_F(EventProgressTest, OfBingoGoesFromSheetToSheet) {
    EventBingoSave save;
    save.InitWork();
    EXPECT_EQ(save.GetCurrentSheet()->GetSpaceNum(), 9);
    save.GetCurrentSheet()->SetSpace(Define::Event::SpaceID::ID_002);
    save.NextSheet();
    EXPECT_EQ(save.SheetIndex, 1);
    // The space set on the first sheet must survive saving: 8 of its 9 spaces are left, while the
    // second sheet is untouched.
    const auto back = MessagePack::Read<EventBingoSave>(MessagePack::Write(save));
    EXPECT_EQ(back.BingoSheetDict[0]->GetSpaceNum(), 8);
    EXPECT_EQ(back.GetCurrentSheet()->GetSpaceNum(), 9);
    // There is no third sheet, so the result is empty and a caller has to check it.
    save.SheetIndex = 2;
    EXPECT_FALSE(save.GetCurrentSheet());

    save.BufferedAt = Now + 1;
    save._Flags = 3;
    // The time isn't over yet, but the event stays closed until there are tickets. Once BufferedAt
    // has passed, tickets don't help either.
    EXPECT_FALSE(save.IsOpen());
    save.TicketNum = 2;
    EXPECT_TRUE(save.IsOpen());
    save.BufferedAt = Now - 1;
    EXPECT_FALSE(save.IsOpen());

    EXPECT_TRUE(save.IsShowSaleSpeechBubble());
    save.SetNextShowSaleSpeechBubble();
    EXPECT_FALSE(save.IsShowSaleSpeechBubble());
    // After three hours the speech bubble may appear again.
    DateTimeUtil::SetServerTime(Now + 3 * 3600);
    EXPECT_TRUE(save.IsShowSaleSpeechBubble());
}

TEST_F(EventProgressTest, OfASeasonPassWaitsForItsTicket) {
    EventSeasonPassNSSave save;
    save.Type = EVENTTYPE::SEASONPASS_NS;
    save.EventId = 7;
    save._Flags = 3;
    save.BufferedAt = Now + 10;
    EXPECT_FALSE(save.IsOpen(true, true));
    save.IsPurchasedTicketDefferred = true;
    // The second argument decides whether a deferred ticket counts. With false, as in the next
    // line, the pass stays closed although the ticket is there.
    EXPECT_TRUE(save.IsOpen(false, true));
    EXPECT_FALSE(save.IsOpen(true, false));
    // Answers only for this event, so the save has to ask with its own type and id.
    ShopHooks::IsEventTicketPending = [](EVENTTYPE event, int32_t id) {
        return event == EVENTTYPE::SEASONPASS_NS && id == 7;
    };
    save.BufferedAt = Now - 10;
    // The first argument lets a pending ticket count, and that opens the pass even after
    // BufferedAt. The deferred ticket in the next line can't do this.
    EXPECT_TRUE(save.IsOpen(true, false));
    EXPECT_FALSE(save.IsOpen(false, true));
    EXPECT_TRUE(save.IsAwaited());
    ShopHooks::IsEventTicketPending = [](EVENTTYPE, int32_t) { return false; };
    EXPECT_FALSE(save.IsAwaited());
    save.IsPurchasedTicket = true;
    save.ValidAt = Now + 10;
    EXPECT_TRUE(save.IsAwaited()) << "a clock that was ahead has sold it early";
}

TEST_F(EventProgressTest, CountsPlaysOfTheSameStageAlone) {
    const EventSeasonPassNSSave save;
    Me.mStatsPlayCnt = 3;
    Me.mLastStageID = Me.mCurrentStageID;
    Me.MasterQuestSaveData->StatsPlayCount = 5;
    // The count belongs to the stage that was played last, so it reads 0 as soon as the current
    // stage is another one.
    EXPECT_EQ(save.GetPuzzlePlayCount(), 3);
    Me.mLastStageID = 0;
    EXPECT_EQ(save.GetPuzzlePlayCount(), 0);
    GetStageContext().IsMasterQuestStage = true;
    // Master quests keep their own count and their own last stage, so the mismatch of mLastStageID
    // above no longer matters.
    EXPECT_EQ(save.GetPuzzlePlayCount(), 5);
    Me.MasterQuestSaveData->LastMasterQuestID = 1;
    EXPECT_EQ(save.GetPuzzlePlayCount(), 0);
}

TEST_F(EventProgressTest, OfABattleBegins) {
    using Design = EventCoopMonsterBattleNSData;
    EventCoopMonsterBattleNSSave save;
    save.Init();
    EXPECT_TRUE(save.UserList.IsAbsent()) << "without a design";

    const auto design = New<Design>();
    design->BaseData = New<Design::BaseDataModel>();
    // The hours count from 15:00 UTC, when the game day begins.
    design->BaseData->LimitTime = 4; // 19:00 UTC
    design->RewardDataList = {New<Design::RewardDataModel>(Design::RewardDataModel{.MonsterHp = 500})};
    design->MissionList = {New<Design::MissionDataModel>(Design::MissionDataModel{8, 6, 20, 5})};
    design->GaugeRewardList = {New<Design::GaugeRewardDataModel>(Design::GaugeRewardDataModel{.Type = 2})};
    ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleNSData = design;
    save.ValidAt = Now - 100;
    save.InValidAt = Now + 864'000;
    save.Init();
    // The four places exist from the start, but nobody has taken one yet.
    EXPECT_EQ(save.UserList.Count(), 4);
    EXPECT_EQ(save.TeamMemberNum(), 0);
    EXPECT_EQ(save.Monster->Hp, 500);
    EXPECT_TRUE(save.IsSpecialPieceMission());
    EXPECT_EQ(save.GetMissionPieceKind(), -1);
    EXPECT_EQ(save.GetMissionDayNum(), 1);
    // Rewards are found by their Type, not by their place in the list, and an unknown type gives
    // nothing.
    EXPECT_TRUE(save.GetCurrentGaugeRewardData(2));
    EXPECT_FALSE(save.GetCurrentGaugeRewardData(1));

    // The integer division cuts off the time of day and leaves midnight UTC, to which the 19 hours
    // are added.
    const int64_t nineteen = Now / 86400 * 86400 + 19 * 3600;
    EXPECT_EQ(save.Mission->FinishTime, nineteen);
    DateTimeUtil::SetServerTime(nineteen + 1);
    EXPECT_EQ(save.GetMissionInvalidRemainTime(), 0);
    // Today's limit has passed, so a new mission runs until 19:00 tomorrow.
    save.Init();
    EXPECT_EQ(save.Mission->FinishTime, nineteen + 86400);
    // The event now ends before that, so the mission is cut short to end with it.
    save.InValidAt = nineteen + 5;
    save.Init();
    EXPECT_EQ(save.Mission->FinishTime, nineteen + 5);

    save.SetCurrentPointTotal(7);
    save.AttackUpRate = 150;
    EXPECT_EQ(save.GetAttackUpToken(3), 11);
    // A rate of 0 means no bonus, not no points: the 7 remain.
    save.AttackUpRate = 0;
    EXPECT_EQ(save.GetAttackUpToken(3), 7);

    DateTimeUtil::SetServerTime(save.InValidAt + 10);
    // The last second counts as well: InValidAt - (InValidAt + 10) + 1 is -9.
    EXPECT_EQ(save.GetInvalidRemainTime(true), -9);
    // With a kept finish time, passing true holds the remaining time at 1 instead of letting it
    // run out. Passing false still gives the real value.
    save.AttackNow->KeepMissionFinishTime = 1;
    EXPECT_EQ(save.GetInvalidRemainTime(true), 1);
    EXPECT_EQ(save.GetInvalidRemainTime(false), -9);

    save.IsEventEnd = true; // set while the clock was wrong
    // The clock is 15 seconds past 19:00 here. The longer schedule must reopen the event and also
    // replace the mission end that was cut to five seconds past.
    save.UpdateSchedule({.BufferedAt = Now + 864'000, .InvalidAt = Now + 864'000, .ValidAt = Now - 100});
    EXPECT_FALSE(save.IsEventEnd);
    EXPECT_EQ(save.Mission->FinishTime, nineteen + 86400) << "it fights every day again";
}

TEST_F(EventProgressTest, DrawsMissionsByTheirRates) {
    using Design = EventCoopMonsterBattleESData;
    const auto design = New<Design>();
    design->BaseData = New<Design::BaseDataModel>();
    design->RewardDataList = {New<Design::RewardDataModel>()};
    // The rate doubles as the id, so the results can be read directly. The 0 stands between the
    // others, where a draw that mishandles the edge of a range would hit it.
    for (const int32_t rate : {1, 0, 9})
        design->MissionList.Add(
            New<Design::MissionDataModel>(Design::MissionDataModel{.MissionId = rate, .Rate = rate}));
    ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData = design;
    Dict<int32_t, int> drawn;
    for (int i = 0; i < 1000; ++i) {
        // A fresh save makes Init draw again each time.
        EventCoopMonsterBattleESSave save;
        save.Init();
        ++drawn.GetOrAdd(save.Mission->MissionId);
    }
    EXPECT_FALSE(drawn.Contains(0));
    // About 900 draws against 100 are expected, so asking for only twice as many leaves ample room
    // for chance.
    EXPECT_GT(drawn.Get(9), drawn.Get(1) * 2);
    EXPECT_GT(drawn.Get(1), 0);
}

TEST_F(EventProgressTest, OfTheLogTrialGivesPoints) {
    const auto design = New<EventLogTrialData>();
    design->GaugeDataList = {New<EventLogTrialData::GaugeDataListData>(EventLogTrialData::GaugeDataListData{10}),
                             New<EventLogTrialData::GaugeDataListData>(EventLogTrialData::GaugeDataListData{20})};
    const Item& items = *::Data::UserData::Instance()->mItem;

    EventLogTrialSave save;
    save.AddGauge(5);
    EXPECT_EQ(save.GaugeValue, 5) << "kept while the design is not there";
    ScheduleManager::Instance()->mCurrentSchedule_LogTrialData = design;
    // 5 and 30 make 35. The first level takes 10, the second takes 20, and 5 remain. Two points
    // have been earned.
    save.AddGauge(30);
    EXPECT_EQ(std::tuple(save.GaugeValue, save.GaugeLevel, save.GaugeTotalValue), std::tuple(5, 1, 35));
    // The last level repeats: 5 and 40 make 45, which fills the 20 twice and leaves 5 again. Two
    // more points make 4, while the level stays at 1.
    save.AddGauge(40);
    EXPECT_EQ(std::tuple(save.GaugeValue, save.GaugeLevel, save.GetPointTotal), std::tuple(5, 1, 4));
    EXPECT_EQ(items.LogTrialPoint(), 4);
    // Each point is logged by itself with the total reached, not once per call.
    EXPECT_EQ(WaitingLogs("get_point_river", "point_num"), (List<int32_t>{1, 2, 3, 4}));
}

TEST_F(EventProgressTest, OfTheSearchComesFromStages) {
    EventSearchEventSave save;
    bool isFirst = false;
    EXPECT_EQ(save.GetPickaxeCount(isFirst), 0);
    EXPECT_TRUE(isFirst);

    const auto design = New<EventSearchEventData>();
    design->PickaxeGetDataList = {New<StageClearPoints>(StageClearPoints{99999, 4, 5, 2, 3})};
    ScheduleManager::Instance()->mCurrentSchedule_SearchEventData = design;
    // The context and this variable share one stage, so the number set below is seen by
    // GetPickaxeCount.
    const auto stage = GetStageContext().mStage = New<Stage>();
    stage->displayid = 12;
    EXPECT_EQ(save.GetPickaxeCount(isFirst), 4);
    // A loss on this stage means that it is no longer the first try. Together with the hard
    // difficulty, this picks the 3 from the design instead of the 4.
    Me.mLosePlayCnt = 1;
    GetStageContext().mPuzzleStageParData = New<PuzzleStageData>();
    GetStageContext().mPuzzleStageParData->Difficulty = PuzzleStageData::eDifficluty::HARD;
    EXPECT_EQ(save.GetPickaxeCount(isFirst), 3);
    EXPECT_FALSE(isFirst);

    EventSearchEventSave::RuinsData ruins;
    ruins.SelfDigCount = 2;
    ruins.FriendDigCount = 3;
    EXPECT_EQ(ruins.GetDamage(10, 4, 1), 42);
}

TEST_F(EventProgressTest, OfVotesAddsUp) {
    PopularityVoteEventSave save;
    save.setVoteData(3, 2);
    // Votes for the same id are added to its entry, 2 and 5 making 7, and don't replace it or
    // create another. An id without votes counts 0.
    save.setVoteData(3, 5);
    EXPECT_EQ(save.VoteList.Count(), 1);
    EXPECT_EQ(save.getVoteCount(3), 7);
    EXPECT_EQ(save.getVoteCount(4), 0);
}

} // namespace
} // namespace Data::User
