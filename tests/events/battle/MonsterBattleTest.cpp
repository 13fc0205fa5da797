#include "events/battle/MonsterBattle.h"

#include "engine/async/WorkerPool.h"
#include "engine/files/WriteCut.h"
#include "events/EventTest.h"
#include "events/battle/BattleTalk.h"
#include "events/battle/BattleTeam.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"

using tavro_App_API::RaidStatusFriendInfo;
using tavro_App_API::RaidTeamEditFriendInfo;

namespace {

constexpr int32_t Acorns = 5;

constexpr const char* TwoMonsters = R"({
    "BaseData": {"DataId": 1, "LimitTime": 5, "TeamEditDelayTime": 24, "MaxAttackNow": 1, "AttackUpRate": 150},
    "RewardDataList": [
        {"Level": 1, "MonsterId": 1, "MonsterHp": 10, "RewardTableId": 1, "AddRewardTableId": -1},
        {"Level": 2, "MonsterId": 2, "MonsterHp": 20, "RewardTableId": 2, "AddRewardTableId": 1}
    ],
    "GaugeRewardList": [{"Type": 1, "Num": 2, "RewardTableId": 3}, {"Type": 2, "Num": 3, "RewardTableId": 3}],
    "MissionList": [{"MissionId": 7, "Type": 1, "Num": 100, "Rate": 1}],
    "RewardTableDataList": [
        {"TableID": 1, "EventRaidItemDataList": [{"ItemID": 5, "ItemNum": 1}]},
        {"TableID": 2, "EventRaidItemDataList": [{"ItemID": 5, "ItemNum": 10}]},
        {"TableID": 3, "EventRaidItemDataList": [{"ItemID": 5, "ItemNum": 100}]}
    ]
})";

struct BattleTest : EventTest<&ScheduleManager::mCurrentSchedule_CoopMonsterBattleES,
                              &ScheduleManager::mCurrentSchedule_CoopMonsterBattleESData> {
    BattleTest() {
        Begin("CoopMonsterBattle", Json::Read<Shared<EventCoopMonsterBattleESData>>(TwoMonsters));
        Reached = ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES();
        Battle = New<MonsterBattle>(ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData, Reached);
        Data::UserData::Instance()->mPlayer->FriendCode = "ME";
    }
    void Have(std::initializer_list<int32_t> tokens) {
        int32_t place = 0;
        for (const int32_t count : tokens) {
            Reached->UserList[place]->UserType = 3;
            Reached->UserList[place++]->TokenNum = count;
        }
    }
    static int32_t Owned() { return Data::UserData::Instance()->mItem->GetItemNum(Acorns); }

    Shared<Data::User::EventCoopMonsterBattleESSave> Reached;
    Shared<MonsterBattle> Battle;
};

TEST_F(BattleTest, TheTeamMayChangeAfterAWhileAndNeverWaitsForAWrongClock) {
    constexpr int64_t Hour = 3600;
    DateTimeUtil::SetServerTime(1'800'000'000);
    const int64_t now = DateTimeUtil::NowSeconds();
    const std::pair<int64_t, int64_t> cases[] = {
        {now - 24 * Hour - 1, 0}, {now - 23 * Hour, Hour + 1}, {now, 24 * Hour + 1}, {now + 48 * Hour, 0}};
    for (const auto& [edited, left] : cases) {
        Reached->LastTeamEditTime = edited;
        Data::UserData::Instance()->BringBackTimes();
        EXPECT_EQ(BattleTeam(Reached).SecondsUntilChange(24), left) << (edited - now) / Hour;
    }
}

TEST_F(BattleTest, TakesThreeOfFourTokensWithoutTheMission) {
    Have({1, 2, 4, 10});
    const MonsterBattle::Fight fight = Battle->Attack();
    EXPECT_FALSE(fight.IsDodged);
    EXPECT_EQ(fight.After, (MonsterBattle::Tokens{1, 1, 1, 2}));
    EXPECT_EQ(Reached->Monster->Hp, 5);
    EXPECT_FALSE(Reached->IsTokenBoost);
    for (const auto& member : Reached->UserList) EXPECT_EQ(member->TokenNum, 0);
}

TEST_F(BattleTest, GoesOnAgainstTheNextMonsterAndGivesEachPrizeOnce) {
    Reached->Mission->MissionProgress = 100;
    ASSERT_TRUE(Battle->IsMissionDone());
    Battle->CompleteMission();
    EXPECT_FALSE(Battle->IsMissionDone());
    Have({4, 0, 13, 40}); // so many that the second monster returns after the first two are fed
    const int32_t before = Owned();
    const MonsterBattle::Fight fight = Battle->Attack();
    EXPECT_TRUE(fight.IsDodged);
    EXPECT_TRUE(Reached->IsTokenBoost);
    ASSERT_EQ(fight.Rounds.Count(), 4);
    EXPECT_EQ(fight.Rounds[0].Hits.Count(), 2);
    EXPECT_EQ(fight.Rounds[0].Hits[1].TokensLeft, 7);
    EXPECT_EQ(fight.Rounds[1].Hits[0].Place, 2u);
    EXPECT_FALSE(fight.Rounds[1].OfGauge.IsEmpty());
    EXPECT_TRUE(fight.Rounds[2].OfGauge.IsEmpty());
    EXPECT_FALSE(fight.Rounds[3].IsWon);
    EXPECT_EQ(Owned() - before, 1 + 2 * (10 + 1) + 100);
    EXPECT_EQ(Reached->CurrentLevel, 3);
    EXPECT_EQ(Reached->Monster->Hp, 13);
    EXPECT_FALSE(Reached->Mission->IsClear); // a new mission
    EXPECT_TRUE(Battle->Attack().Rounds.IsEmpty());
    EXPECT_EQ(Owned() - before, 1 + 2 * (10 + 1) + 100);
}

TEST_F(BattleTest, KeepsTheMissionAfterAnAttackAtOnce) {
    EXPECT_FALSE(Battle->MayAttackNow());
    Battle->CompleteMission();
    EXPECT_FALSE(Battle->MayAttackNow()); // no member has cakes to throw
    Have({0, 0, 0, 7});
    ASSERT_TRUE(Battle->MayAttackNow());
    const int64_t end = Reached->Mission->FinishTime;
    Battle->RaiseAttack();
    Battle->AttackNow();
    ASSERT_TRUE(Battle->IsDue());
    EXPECT_EQ(Battle->Attack().After[3], 11);
    EXPECT_EQ(Reached->Mission->FinishTime, end);
    EXPECT_TRUE(Reached->Mission->IsClear);
    EXPECT_FALSE(Battle->IsDue());
    EXPECT_EQ(Battle->AttacksLeft(), 0);
    EXPECT_FALSE(Battle->MayAttackNow());
}

TEST_F(BattleTest, FightsOnceMoreWhenTheEventEnds) {
    EXPECT_FALSE(Battle->IsDue());
    EndIn(-10);
    ASSERT_TRUE(Battle->IsDue());
    Have({0, 0, 0, 3});
    EXPECT_TRUE(Battle->Attack().IsEnd);
    EXPECT_FALSE(Battle->IsDue());
}

TEST_F(BattleTest, CountsStagesForTheirGauge) {
    const int32_t before = Owned();
    Reached->CurrentStageDispID = 3;
    const auto counted = Battle->CountStages();
    ASSERT_TRUE(counted);
    EXPECT_TRUE(counted->IsEmpty());
    EXPECT_EQ(Battle->Of(MonsterBattle::Gauge::Stages).Done, 2);
    Reached->CurrentStageDispID = 6;
    EXPECT_FALSE(Battle->CountStages()->IsEmpty());
    EXPECT_FALSE(Battle->CountStages());
    EXPECT_TRUE(Battle->Of(MonsterBattle::Gauge::Stages).IsFull);
    EXPECT_EQ(Owned() - before, 100);
}

// Interrupts the game at each change of a file. Either both the cakes and their rewards are saved, or neither.
TEST_F(BattleTest, NeitherLosesNorRepeatsAFight) {
    bool isWhole = false;
    for (int32_t changes = 0; !isWhole; ++changes) {
        SCOPED_TRACE(changes);
        Reached->Mission->IsClear = true;
        Reached->CurrentLevel = Reached->CurrentDataLevel = 0;
        Reached->Monster->Hp = 10;
        Have({0, 0, 0, 12});
        Data::UserData::Instance()->SaveAll();
        FinishWorkers();
        const int32_t before = Owned();
        {
            const WriteCut cut(changes);
            Battle->Attack();
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        Data::UserData::DeleteInstance();
        Data::UserData::Instance()->Load(false);
        Reached = ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES();
        Battle = New<MonsterBattle>(ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData, Reached);
        const bool isFought = Reached->CurrentLevel == 1;
        EXPECT_EQ(Reached->UserList[3]->TokenNum, isFought ? 0 : 12);
        EXPECT_EQ(Reached->Monster->Hp, isFought ? 18 : 10);
        EXPECT_EQ(Owned(), before + isFought);
    }
    ExpectError("Interrupted system call");
}

// The most urgent message comes first, and no message comes from an empty place.
TEST_F(BattleTest, LetsTheCatsTalkAboutWhatMattersMost) {
    const Shared<EventCoopMonsterBattleESData> design =
        ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData;
    design->BaseData->MewkinTalkUpToken = 30;
    design->BaseData->MewkinTalkLowToken = 10;
    for (const auto& [type, key] : {std::pair{3, "late"}, {4, "full"}, {5, "many"}, {6, "few"}, {7, "any"}}) {
        const auto line = New<EventCoopMonsterBattleESData::MewkinTalkDataModel>();
        line->Type = type;
        line->WordingKey = key;
        design->MewkinTalkList.Add(line);
    }
    const BattleTalk talk(design, Reached);
    const int64_t soon = DateTimeUtil::NowSeconds() + 3600, later = soon + 40000;
    Have({20, 0, 20, 20});
    Reached->UserList[1]->UserType = Data::User::EventCoopMonsterBattleESSave::EmptySlot;
    const struct {
        int64_t End;
        int32_t Done, Hp, Tokens;
        MonsterBattle::Tokens News;
        const char* Says;
        int32_t Speaker; // place in the team, -1 for any
    } cases[] = {{soon, 50, 1, 20, {}, "late", -1},
                 {soon, 51, 2, 20, {}, "full", -1},
                 {later, 0, 3, 20, {0, 0, 31}, "many", 2},
                 {later, 0, 3, 9, {0, 99, 30}, "few", 3},
                 {later, 0, 3, 20, {0, 99, 30}, "any", -1}};
    for (const auto& [end, done, hp, tokens, news, says, speaker] : cases)
        for (int i = 0; i < 10; ++i) {
            Reached->Mission->FinishTime = end;
            Reached->Mission->MissionProgress = done;
            Reached->Monster->Hp = hp;
            Reached->UserList[3]->TokenNum = tokens;
            const auto line = talk.Chat(news);
            ASSERT_TRUE(line);
            EXPECT_EQ(line->Key, says);
            EXPECT_NE(line->Place, 1);
            if (speaker >= 0) EXPECT_EQ(line->Place, speaker);
        }
    EXPECT_FALSE(talk.Greet(0)); // the design has no text for this
}

// Prizes are logged together with the win that brought them. A hit that doesn't win is logged separately.
TEST_F(BattleTest, TellsTheAnalyticsOfAFight) {
    Battle->CompleteMission();
    Have({4, 0, 13, 40});
    Battle->Attack();
    EXPECT_EQ(TakeLogs(), R"(
event_challenge_raid {"ev_id":200001,"attend":1,"challenge_id":7,"result":1}
item_get_acorn
receive_reward_raid {"item_id":5,"get_num":1,"stage_index":1,"e_level":0,"stage_type":1,"ev_id":200001,"attend":1,"enemy_level":1,"type":1}
gauge_accumulates {"gauge_id":1,"get_num":1,"point_num":1,"required_point_num":2,"ev_id":200001}
item_get_acorn
receive_reward_raid {"item_id":5,"get_num":10,"stage_index":1,"e_level":0,"stage_type":1,"ev_id":200001,"attend":1,"enemy_level":2,"type":1}
item_get_acorn
receive_reward_raid {"item_id":5,"get_num":1,"stage_index":1,"e_level":0,"stage_type":1,"ev_id":200001,"attend":1,"enemy_level":2,"type":2}
gauge_accumulates {"gauge_id":1,"get_num":1,"point_num":2,"required_point_num":2,"ev_id":200001}
item_get_acorn
receive_reward_raid {"item_id":5,"get_num":100,"stage_index":1,"e_level":0,"stage_type":1,"ev_id":200001,"attend":1,"enemy_level":2,"type":101}
item_get_acorn
receive_reward_raid {"item_id":5,"get_num":10,"stage_index":1,"e_level":0,"stage_type":1,"ev_id":200001,"attend":1,"enemy_level":3,"type":1}
item_get_acorn
receive_reward_raid {"item_id":5,"get_num":1,"stage_index":1,"e_level":0,"stage_type":1,"ev_id":200001,"attend":1,"enemy_level":3,"type":2}
event_attack_raid {"ev_id":200001,"attend":1,"enemy_level_before":1,"enemy_level_after":4,"remain_hp_e":13,"result":2,"repel_num":3,"opponents_num":3,"attack_num":40,"attack_num_team":57,"attack_num_over":34,"attack_cnt_over":3,"type":1})");
    Reached->CurrentStageDispID = 6;
    Battle->CountStages();
    EXPECT_EQ(TakeLogs(), R"(
gauge_accumulates {"gauge_id":2,"get_num":5,"point_num":5,"required_point_num":3,"ev_id":200001}
item_get_acorn
receive_reward_raid {"item_id":5,"get_num":100,"stage_index":6,"e_level":0,"stage_type":1,"ev_id":200001,"attend":1,"enemy_level":3,"type":102})");
}

struct BattleTeamTest : BattleTest {
    static RaidTeamEditFriendInfo Member(const char* id, int32_t score) { return {.FriendID = id, .Score = score}; }
    Text Codes() const {
        Text all;
        for (const auto& member : Reached->UserList) all = all + member->FriendID + " ";
        return all;
    }
    const BattleTeam Team{Reached};
};

TEST_F(BattleTeamTest, HasThePlayerLastAndNobodyForMadeUpMembers) {
    Reached->SetCurrentPointTotal(5); // before the server had formed a team
    EXPECT_FALSE(Team.IsFormed());
    Team.Form({Member("ME", 2), Member("A", 3), Member("rival1tk__", 9), Member("B", 1)});
    EXPECT_TRUE(Team.IsFormed());
    EXPECT_EQ(Codes(), "A rival1tk__ B ME ");
    EXPECT_TRUE(Team.IsEmpty(1));
    EXPECT_EQ(Reached->UserList[1]->TokenNum, 0);
    EXPECT_EQ(Reached->CurrentPointTotal(), 5);
    EXPECT_EQ(Team.SecondsUntilChange(0), 0);
}

TEST_F(BattleTeamTest, TellsTheAnalyticsWhoHasComeAndGone) {
    Team.Form({Member("ME", 0), Member("A", 3)});
    Team.Change({Member("ME", 0), Member("B\"", 2)});
    EXPECT_EQ(TakeLogs(), R"(
event_organize_raid {"ev_id":200001,"attend":1,"opponents_num":1,"organize_num":1,"_allys_before":"[]","_allys_after":"[{\"_friend_id\":\"A\",\"value\":3}]"}
event_organize_raid {"ev_id":200001,"attend":1,"opponents_num":1,"organize_num":2,"_allys_before":"[{\"_friend_id\":\"A\",\"value\":3}]","_allys_after":"[{\"_friend_id\":\"B\\\"\",\"value\":2}]"})");
}

TEST_F(BattleTeamTest, ChangesOnlyThoseWhoAreNew) {
    Team.Form({Member("ME", 0), Member("A", 3), Member("B", 1), Member("C", 6)});
    EXPECT_EQ(Team.Change({Member("D", 4), Member("ME", 0), Member("B", 2)}), List<int32_t>{0});
    EXPECT_EQ(Codes(), "D B C ME "); // the server had no new member for this place
    EXPECT_GT(Team.SecondsUntilChange(24), 23 * 3600);
    const auto news = [](const char* id, int32_t score) {
        return RaidStatusFriendInfo{.FriendID = id, .Score = score};
    };
    EXPECT_EQ(Team.Accept({news("ME", 0), news("D", 1), news("B", 8), news("E", 2)}), List<int32_t>{2});
    EXPECT_EQ(Codes(), "D B E ME ");
    EXPECT_EQ(Reached->UserList[0]->TokenNum, 4);
    EXPECT_EQ(Reached->UserList[1]->TokenNum, 8);
    EXPECT_EQ(Reached->UserList[2]->TokenNum, 6) << "what C has won for the team stays";
}

} // namespace
