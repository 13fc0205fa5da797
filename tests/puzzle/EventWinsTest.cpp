#include "puzzle/results/EventProgress.h"

#include "WinTest.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/puzzle/PuzzleStage.h"
#include "events/BeginEvent.h"
#include "events/ScheduleManager.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSeasonPassESSave.h"

using Define::Stage::EventType;
using Define::Stage::StageType;

struct EventWinsTest : WinTest {
    static ScheduleManager& Events() { return *ScheduleManager::Instance(); }

    void BeginFor(EventType event) {
        Begin(1001001);
        GetStageContext().mStageType = StageType::Event;
        GetStageContext().mEventType = event;
    }
};

TEST_F(EventWinsTest, TokensOfTheFirstPlaysCountTwice) {
    Events().mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    const auto data = Events().mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    data->SeasonPassStageDataList = {New<EventSeasonPassESData::EventSeasonPassStageData>()};
    const auto save = Events().mCurrentSave_SeasonPassES();
    int32_t total = 0;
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
    EXPECT_EQ(save->CurrentStageDispID, 3);
}

TEST_F(EventWinsTest, ARewardOfTokensIsNoItem) {
    constexpr auto Token = Define::Item::Id::SeasonPassESEventToken;
    Events().mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    Events().mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    BeginFor(EventType::SeasonPassES);
    const auto stage = New<PuzzleStage>(*GetStageContext().mPuzzleStage);
    stage->rewarddatas = {
        New<PuzzleStage::RewardData>(PuzzleStage::RewardData{.itemid = static_cast<int32_t>(Token), .itemvalue = 5})};
    GetStageContext().mPuzzleStage = stage;
    Game->Wins->Process();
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
    GetStageContext().PuzzleBingo3RateChanceValidStage = true;
    Game->Wins->Process();
    EXPECT_EQ(Events().mCurrentSave_Bingo()->TicketNum, 4);
    EXPECT_EQ(Events().mCurrentSave_Bingo()->AccumulationTicketNum, 4);
}

// The start has taken the level away; only a win brings it back.
TEST_F(EventWinsTest, WinsInARowRaiseTheLevel) {
    Events().mCurrentSchedule_PowerUp = BeginEvent("PowerUp");
    const auto data = Events().mCurrentSchedule_PowerUpData = New<EventPowerUpData>();
    for (const int32_t level : {1, 2})
        data->levelTable.Add(New<EventPowerUpData::LevelInfo>(EventPowerUpData::LevelInfo{.level = level, .win = 2}));
    const auto save = Events().mCurrentSave_PowerUp();
    for (const auto& [level, wins] : {std::pair{0, 1}, {1, 0}, {1, 1}, {2, 0}, {2, 0}}) {
        Begin(1001001);
        StageContext& stage = GetStageContext();
        stage.mPuzzlePowerUpValidStage = true;
        save->mLevel = save->mWinCount = 0;
        Game->Wins->Process();
        EXPECT_EQ(save->mLevel, level);
        EXPECT_EQ(save->mWinCount, wins);
    }
}
