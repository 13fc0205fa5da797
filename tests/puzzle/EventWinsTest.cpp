/*
 * Checks what a won stage brings to the running events: points, tickets, missions and levels, the
 * offer of more for jewels, and the logs of all this. A test sets up an event's schedule and data,
 * calls BeginFor to start a stage that belongs to it, and adjusts the stage's context and score.
 * Game->Wins->Process() then books the win into the event's save, which is compared. DoubleUp
 * works on the outcome of that win, so it follows Process wherever both are used.
 */
#include "puzzle/results/EventProgress.h"

#include "../analytics/WaitingLogs.h"
#include "WinTest.h"
#include "analytics/ActionLogManager.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "design/events/EventFashionFortuneData.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/puzzle/PuzzleStage.h"
#include "events/BeginEvent.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/results/DoubleUp.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassESSave.h"
#include "server/records/ContestRecords.h"
#include "ui/dialogs/UiHooks.h"

using Define::Stage::EventType;
using Define::Stage::StageType;

struct EventWinsTest : WinTest {
    static ScheduleManager& Events() { return *ScheduleManager::Instance(); }

    // The context is changed after Begin, so that the stage, begun like any other, counts as one
    // of the event. Settings that a test makes in the context likewise come after this call.
    void BeginFor(EventType event) {
        Begin(1001001);
        GetStageContext().mStageType = StageType::Event;
        GetStageContext().mEventType = event;
    }
};

TEST_F(EventWinsTest, TokensOfTheFirstPlaysCountTwice) {
    Events().mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    const auto data = Events().mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    // A single stage is enough to see the index return to 0 after the last one.
    data->SeasonPassStageDataList = {New<EventSeasonPassESData::EventSeasonPassStageData>()};
    const auto save = Events().mCurrentSave_SeasonPassES();
    int32_t total = 0;
    // Seven tokens are collected in both rounds. The first play books 14 and the second 7, so the
    // total goes from 14 to 21, while the result keeps naming the 7 that were collected.
    for (const auto& [plays, points] : {std::pair{1, 14}, {2, 7}}) {
        BeginFor(EventType::SeasonPassES);
        GetStageContext().Puzzle2RateChanceValidStage = true;
        save->PlayCount = plays;
        Game->Score->mGetEventToken = 7;
        Game->Wins->Process();
        EXPECT_EQ(save->CurrentSeasonPassPointTotal, total += points);
        EXPECT_EQ(Game->Wins->Result()->event_token_point, 7);
        EXPECT_EQ(save->CurrentStageIndex, 0) << "the first stage follows the last";
    }
    // Unlike the index, the displayed number doesn't start over: after two wins it is 3.
    EXPECT_EQ(save->CurrentStageDispID, 3);
}

TEST_F(EventWinsTest, ARewardOfTokensIsNoItem) {
    constexpr auto Token = Define::Item::Id::SeasonPassESEventToken;
    Events().mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    Events().mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    BeginFor(EventType::SeasonPassES);
    // The stage is copied before its rewards are changed, so that the original, which others may
    // use, stays as it is.
    const auto stage = New<PuzzleStage>(*GetStageContext().mPuzzleStage);
    stage->rewarddatas = {
        New<PuzzleStage::RewardData>(PuzzleStage::RewardData{.itemid = static_cast<int32_t>(Token), .itemvalue = 5})};
    GetStageContext().mPuzzleStage = stage;
    Game->Wins->Process();
    // No tokens were collected on the board, so the 5 come from the reward alone. They go to the
    // season pass and not among the items, yet the result still lists them as a reward.
    EXPECT_EQ(Events().mCurrentSave_SeasonPassES()->CurrentSeasonPassPointTotal, 5);
    EXPECT_EQ(Items().GetItemNum(Token), 0);
    EXPECT_EQ(Game->Wins->Result()->reward_values, List<int32_t>{5});
}

TEST_F(EventWinsTest, BingoGivesThreeTicketsWhereThatIsPromised) {
    Events().mCurrentSchedule_Bingo = BeginEvent("Bingo");
    Events().mCurrentSchedule_BingoData = New<EventBingoData>();
    BeginFor(EventType::Bingo);
    Game->Wins->Process();
    EXPECT_EQ(Events().mCurrentSave_Bingo()->TicketNum, 1);
    BeginFor(EventType::Bingo);
    // This promise turns one ticket into three, so the second win raises the number from 1 to 4.
    GetStageContext().PuzzleBingo3RateChanceValidStage = true;
    Game->Wins->Process();
    EXPECT_EQ(Events().mCurrentSave_Bingo()->TicketNum, 4);
    EXPECT_EQ(Events().mCurrentSave_Bingo()->AccumulationTicketNum, 4);

    UiHooks::IsOfferOnSale = [](int32_t) { return true; };
    // The offer is drawn from the result of the second win, which gave 3 tickets. Three times as
    // many are 9, of which the player already has 3, so 6 are added and 4 becomes 10.
    const DoubleUp more = DoubleUp::Draw(*Game->Wins->Result());
    more.Give();
    EXPECT_EQ(Events().mCurrentSave_Bingo()->TicketNum, 1 + 9) << "three times as many for jewels";
}

// Examples: the season's last level is reached, the ruins have closed during the stage, or the player has enough
// pickaxes for all of them.
TEST_F(EventWinsTest, NoPointsAreSoldThatBringNothing) {
    // Each event below is given a chance of 10000, with which the draw of an offer is expected to
    // succeed every time. What decides is then only whether more points would still be of use.
    Events().mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    Events().mCurrentSchedule_SeasonPassESData = Json::Read<Shared<EventSeasonPassESData>>(R"({
        "SeasonPassBaseData": {"DoubleUpChanceRate": 10000},
        "SeasonPassRewardDataList": [{"PassLevel": 1, "NeedTokenNum": 10}]})");
    Events().mCurrentSchedule_SearchEvent = BeginEvent("SearchEvent");
    Events().mCurrentSchedule_SearchEventData =
        Json::Read<Shared<EventSearchEventData>>(R"({"BaseData": {"DoubleUpChanceRate": 10000, "PickaxeDamage": 5},
            "RuinsDataList": [{"Id": 1, "MaxHp": 30, "Step": 1}, {"Id": 2, "MaxHp": 20, "Step": 2}]})");
    UiHooks::IsOfferOnSale = [](int32_t) { return true; };
    // An offer without a product is none. The 7 tokens are the same in each call, so that the
    // outcome changes only with the saves, items and schedules set in between.
    const auto isOffered = [] { return static_cast<bool>(DoubleUp::Draw({.board_tokens = 7}).Product); };

    BeginFor(EventType::SeasonPassES);
    // The only level needs 10 tokens: at 9 one is still missing, at 10 there is nothing left to
    // reach.
    Events().mCurrentSave_SeasonPassES()->CurrentSeasonPassPointTotal = 9;
    EXPECT_TRUE(isOffered());
    Events().mCurrentSave_SeasonPassES()->CurrentSeasonPassPointTotal = 10;
    EXPECT_FALSE(isOffered());

    BeginFor(EventType::SearchEvent);
    Events().mCurrentSave_SearchEvent()->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    // With a damage of 5, the ruins of 30 and 20 points take 6 and 4 pickaxes. Nine are therefore
    // too few and ten are enough.
    Items().SetSearchEventFreePickaxe(9);
    EXPECT_TRUE(isOffered());
    Items().SetSearchEventFreePickaxe(10);
    EXPECT_FALSE(isOffered()) << "six and four finish the ruins";
    Items().SetSearchEventFreePickaxe(3);
    EXPECT_TRUE(isOffered());
    using Ruin = Data::User::EventSearchEventSave::RuinsData;
    // Ruin 2 is finished, and 3 digs at ruin 1 have removed 15 of its 30 points, so 3 more
    // pickaxes are enough and 2 are not. The save lists the ruins in another order than the design
    // data, so they have to be matched by Id and not by position.
    const Ruin dug{.Id = 2, .SelfDigCount = 4, .isCompleted = true}, begun{.Id = 1, .SelfDigCount = 3};
    // The list as it is read from the save.
    Events().mCurrentSave_SearchEvent()->RuinsList = {New<Ruin>(dug), New<Ruin>(begun)};
    EXPECT_FALSE(isOffered());
    Items().SetSearchEventFreePickaxe(2);
    EXPECT_TRUE(isOffered());
    // Two pickaxes were too few a moment ago, so only the end of the event can be the reason that
    // nothing is offered now.
    Events().mCurrentSchedule_SearchEvent->InvalidAt = DateTimeUtil::NowSeconds();
    EXPECT_FALSE(isOffered());

    Events().mCurrentSchedule_FashionFortune = BeginEvent("FashionFortune");
    Events().mCurrentSchedule_FashionFortuneData = Json::Read<Shared<EventFashionFortuneData>>(R"({
        "BaseData": {"DoubleUpChanceRate": 10000},
        "RewardDataList": [{"Grade": 1, "Cost": 20}, {"Grade": 1, "Cost": 20}, {"Grade": 2, "Cost": 30}]})");
    BeginFor(EventType::FashionFortune);
    // The three rewards cost 20, 20 and 30, together 70, so one point is missing.
    Items().SetFashionFortunePoint(69);
    EXPECT_TRUE(isOffered()) << "the attic hasn't been opened yet";
    // The second reward is marked as opened, which leaves 20 and 30 to pay for. Of these 50 points
    // the player has more than enough with 69, but not with 49.
    Events().mCurrentSave_FashionFortune()->OpenedRewardIndex = {false, true, false};
    EXPECT_FALSE(isOffered());
    Items().SetFashionFortunePoint(49);
    EXPECT_TRUE(isOffered());

    Events().mCurrentSchedule_CoopMonsterBattleES = BeginEvent("CoopMonsterBattle");
    Events().mCurrentSchedule_CoopMonsterBattleESData =
        Json::Read<Shared<EventCoopMonsterBattleESData>>(R"({"BaseData": {"DoubleUpChanceRate": 10000}})");
    BeginFor(EventType::CoopMonsterBattleES);
    // The chance is the same as for the other events, so the difference lies in the server's
    // answer to the start of the stage, which the context holds only after the next line.
    EXPECT_FALSE(isOffered()) << "the stage began without the server, which can't double its cakes";
    GetStageContext().GetCoopMonsterBattlePuzzleStartResponse = New<tavro_App_API::GetRaidPuzzleStartResponse>();
    EXPECT_TRUE(isOffered());
}

// A mission such as "Use 8 special pieces in one stage" doesn't add up several stages, but keeps its best progress.
TEST_F(EventWinsTest, SpecialPiecesOfAMissionCountInOneStage) {
    Events().mCurrentSchedule_CoopMonsterBattleES = BeginEvent("CoopMonsterBattle");
    Events().mCurrentSchedule_CoopMonsterBattleESData = Json::Read<Shared<EventCoopMonsterBattleESData>>(R"({
        "BaseData": {"LimitTime": 5}, "RewardDataList": [{"Level": 1, "MonsterHp": 10}],
        "MissionList": [{"MissionId": 6, "Type": 6, "Num": 8, "Rate": 1}]})");
    const auto battle = Events().mCurrentSave_CoopMonsterBattleES();
    battle->Init();
    // The mission asks for 8: a stage with 9 is capped at that number, and a later one with 2
    // doesn't take the finished mission back.
    for (const auto& [used, reached] : {std::pair{5, 5}, {3, 3}, {9, 8}, {2, 8}}) {
        BeginFor(EventType::CoopMonsterBattleES);
        GetPuzzleLog().use_sp_piece = used;
        Game->Wins->Process();
        EXPECT_EQ(battle->Mission->MissionProgress, reached);
        // The progress that the player saw last is where the display starts from, so it must not
        // lie ahead of the new one.
        EXPECT_LE(battle->Mission->BeforeMissionProgress, reached);
        battle->Mission->BeforeMissionProgress = reached; // as if the player had seen the progress
    }
}

// Starting a stage removes the level, and only a win restores it.
TEST_F(EventWinsTest, WinsInARowRaiseTheLevel) {
    Events().mCurrentSchedule_PowerUp = BeginEvent("PowerUp");
    const auto data = Events().mCurrentSchedule_PowerUpData = New<EventPowerUpData>();
    // Both levels take two wins. The expected pairs follow from that: the second win reaches level
    // 1 and the fourth level 2, each time with the count of wins back at 0. At the highest level a
    // further win changes nothing.
    for (const int32_t level : {1, 2})
        data->levelTable.Add(New<EventPowerUpData::LevelInfo>(EventPowerUpData::LevelInfo{.level = level, .win = 2}));
    const auto save = Events().mCurrentSave_PowerUp();
    for (const auto& [level, wins] : {std::pair{0, 1}, {1, 0}, {1, 1}, {2, 0}, {2, 0}}) {
        Begin(1001001);
        StageContext& stage = GetStageContext();
        stage.mPuzzlePowerUpValidStage = true;
        // Imitates the loss at the start of a stage. The expected values can then come about only
        // if the win brings back the earlier state and adds to it.
        save->mLevel = save->mWinCount = 0;
        Game->Wins->Process();
        EXPECT_EQ(save->mLevel, level);
        EXPECT_EQ(save->mWinCount, wins);
    }
}

// The win must be logged before the event moves on to its next stage. The offer afterwards refers to the same stage.
TEST_F(EventWinsTest, TellsOfPointsAndOfMoreForJewels) {
    ScheduleManager& events = Events();
    events.mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    events.mCurrentSchedule_SeasonPassESData = Json::Read<Shared<EventSeasonPassESData>>(
        R"({"SeasonPassRewardDataList": [{"PassLevel": 0}, {"PassLevel": 1, "NeedTokenNum": 10}]})");
    events.mCurrentSchedule_CoopMonsterBattleES = BeginEvent("CoopMonsterBattle");
    events.mCurrentSchedule_CoopMonsterBattleESData = Json::Read<Shared<EventCoopMonsterBattleESData>>(R"({
        "BaseData": {"LimitTime": 5}, "RewardDataList": [{"Level": 1, "MonsterHp": 10}],
        "MissionList": [{"MissionId": 7, "Type": 1, "Num": 3, "Rate": 1}]})");
    events.mCurrentSave_CoopMonsterBattleES()->Init();
    events.mCurrentSchedule_Bingo = BeginEvent("Bingo");
    events.mCurrentSchedule_BingoData = New<EventBingoData>();
    events.mCurrentSchedule_SearchEvent = BeginEvent("SearchEvent");
    events.mCurrentSchedule_SearchEventData = New<EventSearchEventData>();
    events.mCurrentSchedule_FashionFortune = BeginEvent("FashionFortune");
    events.mCurrentSchedule_FashionFortuneData = New<EventFashionFortuneData>();
    // The expected logs begin with a line break, as each raw string starts on a new line. They
    // hold the entry of the win, then that of the additional points, then the answer to the offer.
    // For the season, 7 points stay below the 10 of level 1 and 14 pass them, so pass_level
    // changes from 0 to 1 between the entries.
    const struct {
        EventType Event;
        StageType Type;
        const char *Kinds, *Told;
    } cases[] = {
        {EventType::SeasonPassES, StageType::Event, "_season", R"(
event_point_season {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"e_level":0,"stage_type":3,"ev_id":0,"type":1,"get_num":7,"point_num":7,"pass_level":0}
event_point_season {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"e_level":0,"stage_type":3,"ev_id":0,"type":1,"get_num":7,"point_num":14,"pass_level":1}
doubleup_season {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"e_level":0,"stage_type":3,"ev_id":0,"result":1,"point_num":7})"},
        {EventType::CoopMonsterBattleES, StageType::Event, "_raid", R"(
event_point_raid {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"e_level":0,"stage_type":3,"ev_id":200000,"attend":1,"get_num":7,"point_num":7,"point_num_total":7}
event_challenge_advance_raid {"play_id":"PLAY","ev_id":200000,"attend":1,"challenge_id":7,"get_num":3,"point_num":3}
event_point_raid {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"e_level":0,"stage_type":3,"ev_id":200000,"attend":1,"get_num":7,"point_num":14,"point_num_total":14}
doubleup_raid {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"e_level":0,"stage_type":3,"ev_id":200000,"result":1,"point_num":7})"},
        {EventType::Bingo, StageType::Event, "_bingo", R"(
event_point_bingo {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"ev_id":100000,"type":1,"get_num":1,"point_num":1,"point_num_total":1,"sheet":1,"bingo_num_total":0}
event_point_bingo {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"ev_id":100000,"type":1,"get_num":7,"point_num":8,"point_num_total":8,"sheet":1,"bingo_num_total":0}
tripleup_bingo {"play_id":"PLAY","stage_id":"1001001","stage_index":1,"ev_id":100000,"result":1})"},
        {EventType::SearchEvent, StageType::Normal, "_search", R"(
event_point_search {"play_id":"PLAY","stage_id":"0","stage_type":1,"ev_id":300000,"e_level":0,"type":2,"get_num":7,"point_num":7,"point_num_total":7}
event_point_search {"play_id":"PLAY","stage_id":"0","stage_type":1,"ev_id":300000,"e_level":0,"type":2,"get_num":7,"point_num":14,"point_num_total":14}
doubleup_search {"play_id":"PLAY","stage_id":"1001001","stage_type":1,"ev_id":300000,"e_level":0,"result":1,"point_num":7})"},
        {EventType::FashionFortune, StageType::EndContents, "_fashion", R"(
event_point_fashion {"play_id":"PLAY","stage_id":"0","stage_type":1,"ev_id":500000,"e_level":0,"type":2,"get_num":7,"point_num":7,"point_num_total":7}
event_point_fashion {"play_id":"PLAY","stage_id":"0","stage_type":1,"ev_id":500000,"e_level":0,"type":2,"get_num":7,"point_num":14,"point_num_total":14}
doubleup_fashion {"play_id":"PLAY","stage_id":"1001001","stage_type":2,"ev_id":500000,"e_level":0,"result":1,"point_num":7})"},
    };
    // The points come from different places: the score's tokens for the season and the raid, the
    // planned pickaxes for the search, and the fortune points for the fashion event. All are set
    // to 7 in each round, so that the cases can share this code. Bingo ignores them for the win
    // and gives 1 ticket, so its total is 8 after the offer instead of 14.
    for (const auto& [event, type, kinds, told] : cases) {
        BeginFor(event);
        GetStageContext().mStageType = type;
        events.mCurrentSave_SearchEvent()->PickaxeCountPlans = 7;
        events.mCurrentSave_FashionFortune()->FortunePointNum = 7;
        // The mission needs 3, so the log must name 3 as its progress and not 5.
        GetPuzzleLog().coopMonsterBattleCounter = 5; // more than the mission needs
        // A fixed id makes the logs comparable with the literal text above.
        ActionLogManager::Instance()->playid = "PLAY";
        Game->Score->mGetEventToken = 7;
        Game->Wins->Process();
        // The offer is made by hand instead of being drawn, so neither chance nor the state of the
        // sale matters. Give books the points and Tell logs the player's answer, in the order in
        // which the expected logs list them.
        const DoubleUp offer{.Points = 7};
        offer.Give();
        offer.Tell(true);
        EXPECT_EQ(TakeLogs(kinds), told);
        // A refusal is logged too, with a result of 0. Nothing is given for it, so only the answer
        // is looked for.
        offer.Tell(false);
        EXPECT_NE(TakeLogs(kinds).find(R"("result":0)"), std::string::npos);
    }
}
