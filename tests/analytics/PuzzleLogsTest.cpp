#include "ActionLogTest.h"

#include "analytics/PuzzleLogs.h"
#include "analytics/RankingLogs.h"
#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "design/puzzle/PuzzleStage.h"
#include "puzzle/PuzzleLog.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

namespace {

using namespace ActionLog;
using Define::Puzzle::PO_KIND;
using Define::Stage::EventType;

struct PuzzleLogsTest : ActionLogTest {
    PuzzleLog Log;
};

TEST_F(PuzzleLogsTest, ListTheChancesOfThePlay) {
    Log.bonuschance_itemids = {0, 5, 7, 8};
    Log.bonuschance_values = {1, 2, 3}; // one value too few
    EXPECT_EQ(CreateParameterBonusChanceItemId(Log), "[]");
    EXPECT_EQ(CreateParameterChance(Log, EventType::None), "[]");
    GetStageContext().PuzzleMewkinChanceValidStage = true;
    EXPECT_EQ(CreateParameterBonusChanceItemId(Log), R"([{"item_type":5,"value":2},{"item_type":7,"value":3}])");
    Log.mewkinchance_itemid = 4;
    EXPECT_EQ(CreateParameterChance(Log, EventType::None),
              R"([{"chance_type":"mewkin","value":1},{"chance_type":"bonus","value":1}])");
}

TEST_F(PuzzleLogsTest, ListWhatHasHelpedThePlayer) {
    EXPECT_EQ(CreateParamterPuzzleBuffs(Log, 0), "[]");
    Log.engine = true;
    Log.engine_type = 9;
    Log.adjust_move_up = -2;
    Data::UserData::Instance()->mItem->mIsInfinityLifeState = true;
    EXPECT_EQ(CreateParamterPuzzleBuffs(Log, 0),
              R"([{"buff_type":"engine","value":1},{"buff_type":"engine_id","value":0},)"
              R"({"buff_type":"engine_type","value":9},{"buff_type":"infinity_heart","value":0},)"
              R"({"buff_type":"adjust_move_up","value":-2}])");
}

TEST_F(PuzzleLogsTest, ListWhatThePlayerDid) {
    List<int32_t> crushed = List<int32_t>::OfSize(int(PO_KIND::NUM)), made = crushed, mixed = List<int32_t>::OfSize(11);
    crushed[int(PO_KIND::COLOR_B)] = 4;
    made[int(PO_KIND::HORN_W)] = made[int(PO_KIND::HORN_B)] = made[int(PO_KIND::HORN_GRAY)] = 1;
    mixed[int(Define::Puzzle::PO_SPMIXKIND::HORNxHORN)] = 2;
    Log.board_space = 60;
    const auto all = [](const List<int32_t>& counts) { return std::span(&counts[0], counts.Count()); };
    EXPECT_EQ(CreateParamterPuzzleAct({all(crushed), all(made), all(mixed)}, Log),
              R"([{"act_type":"clear_blue","value":4},{"act_type":"from_horn","value":3},)"
              R"({"act_type":"mix_horn2","value":2},{"act_type":"board_space","value":60}])");

    Log.AddUseItem(Define::Item::Id::PaidBoosterMissile, 1);
    Log.AddUseItem(Define::Item::Id::PaidBoosterMissile, 1);
    Log.AddRirePowerSkillActivate(12);
    EXPECT_EQ(Log.GetTotalUseItemNum(), 2);
    EXPECT_EQ(CreateParamterPuzzleUseItems(Log), R"([{"booster_type":"PaidBoosterMissile","value":2}])");
    EXPECT_EQ(CreateParamterRirePowerSkillAct(Log), R"([{"skill_id":"12","value":1}])");
}

TEST_F(PuzzleLogsTest, ListCampaignsAndRewards) {
    GetStageContext().PuzzleCampaignMaterialUpRatio = 1.1f;
    EXPECT_EQ(CreateParamterCampaign(), "[]");
    GetStageContext().PuzzleCampaignValidStage = true;
    EXPECT_EQ(CreateParamterCampaign(), R"([{"campaign_type":"material","value":1.1}])");

    PuzzleStage stage;
    stage.rewarddatas = {New<PuzzleStage::RewardData>(), nullptr, New<PuzzleStage::RewardData>()};
    stage.rewarddatas[2]->itemid = 510;
    stage.rewarddatas[2]->itemvalue = 3;
    EXPECT_EQ(CreateParameterQuestReward(stage, EventType::None), R"([{"item_type":"510","value":3}])");
}

TEST_F(PuzzleLogsTest, ListThoseWhomThePlayerMet) {
    using namespace Data::User;
    const auto race = New<EventGrunbelRaceSave>();
    for (const char* id : {"a\"b", "c"}) {
        const auto rival = New<EventGrunbelRaceSave::CompetitionRankingMatchingUsers>();
        rival->FriendID = id;
        rival->Score = id[0];
        race->CompetitionRankingMatchingUsersList.Add(rival);
    }
    EXPECT_EQ(GetEventRankingOpponent(race), R"([{"_friend_id":"c","value":99,"rank":-1},)"
                                             R"({"_friend_id":"a\"b","value":97,"rank":-1}])");
    EXPECT_EQ(GetEventRankingOpponent(race, 1), R"([{"_friend_id":"c","value":99,"rank":1},)"
                                                R"({"_friend_id":"a\"b","value":97,"rank":2}])");
    EXPECT_EQ(GetEventRankingOpponent(New<EventBingoSave>()), "[]");
}

} // namespace
