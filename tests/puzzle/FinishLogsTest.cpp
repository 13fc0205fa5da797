/*
 * Sends the records for the start and the end of a stage and checks what they add to the logs that
 * wait in the save. The tests set the stage context, the goals or the score by hand instead of
 * playing, and then read single fields back by the name of the record, or compare the goals as
 * JSON. The kind of stage decides that name, so the context has to be set before anything is sent.
 */
#include "puzzle/results/FinishLogs.h"

#include "../analytics/WaitingLogs.h"
#include "WinTest.h"
#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "core/define/Stage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/BeginEvent.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/results/StartLogs.h"
#include "puzzle/stage/StageFlow.h"

using Define::Puzzle::PO_CONDITION_KIND;
using Define::Stage::EventType;
using Define::Stage::StageType;

struct FinishLogsTest : WinTest {};

// Each kind of stage has its own records, or none.
TEST_F(FinishLogsTest, TellHowThePlayBeginsAndEnds) {
    ScheduleManager::Instance()->mCurrentSchedule_Bingo = BeginEvent("Bingo");
    const struct {
        StageType Type;
        const char *Start, *Kind;
        EventType Event = EventType::None;
    } cases[] = {
        {StageType::Normal, "puzzle_starts", "puzzle_finishes"},
        {StageType::EndContents, "puzzle_starts_m", "puzzle_finishes_m"},
        {StageType::Repel, "puzzle_starts_r", "puzzle_finishes_r"},
        {StageType::Event, "puzzle_starts_e", "puzzle_finishes_e", EventType::Bingo},
        {StageType::Emergency, "puzzle_starts_i", "puzzle_finishes_i"},
        {StageType::Event, nullptr, nullptr, EventType::SearchEvent},
        {StageType::Sub, nullptr, nullptr}, // not part of a quest
    };
    Begin(1001001);
    for (const auto& [type, start, kind, event] : cases) {
        SCOPED_TRACE(EnumName(type).View());
        GetStageContext().mStageType = type;
        GetStageContext().mEventType = event;
        // The list is held by reference, so the second Count() sees what the two calls add: one
        // record for the start and one for the end, or none if the row has no names.
        const auto& waiting = Save().mActionLogSaves->mActionLogList;
        const int32_t before = waiting.Count();
        StartLogs::SendStart();
        FinishLogs::SendFinish(*Game, FinishLogs::Result::ShuffleLose);
        ASSERT_EQ(waiting.Count(), before + (kind ? 2 : 0));
        if (!kind) continue;
        // A list of one value also proves that there is only one record of that name. This works
        // because no name occurs twice in the table.
        EXPECT_EQ(WaitingLogs(start, "stage_type"), List<int32_t>{static_cast<int32_t>(type)});
        EXPECT_EQ(WaitingLogs(kind, "result"), List<int32_t>{3});
    }
}

// After a win, the remaining moves turn into special pieces. What those clear doesn't count as done by the player.
TEST_F(FinishLogsTest, TellWhatThePlayerHasDone) {
    Begin(1001001);
    StageScore& score = *Game->Score;
    score.Reset();
    const int32_t moves = score.moveNum;
    score.DecMoveNum(3, false);
    score.AddCrushNum(Define::Puzzle::PO_KIND::COLOR_B, {}, 5, true);
    // From here on, crushes belong to the bonus. The 5 blue pieces before this line are reported
    // and the 7 after it are not, so the value is 5 and not 12.
    Game->Flow->mClearBonusDoing = true;
    score.AddCrushNum(Define::Puzzle::PO_KIND::COLOR_B, {}, 7, true);
    // The bonus has used up all moves. The record must still give moves - 3 as the remaining ones,
    // not this 0.
    score.moveNum = 0;
    FinishLogs::SendFinish(*Game, FinishLogs::Result::Win);
    EXPECT_EQ(WaitingLogs("puzzle_finishes", "can_move"), List<int32_t>{moves});
    EXPECT_EQ(WaitingLogs("puzzle_finishes", "remain_move"), List<int32_t>{moves - 3});
    const Text act = Json::Parse(Save().mActionLogSaves->mActionLogList.Last()->flag_body)["act"].ToText();
    EXPECT_TRUE(act.Contains(R"("clear_blue","value":5)")) << act.Str();
}

TEST_F(FinishLogsTest, TellTheGoalsAndWhatWasLeftOfThem) {
    const auto goal = New<PuzzleStageData::ClearConditionData>();
    goal->ConditionKind = PO_CONDITION_KIND::COLOR_B;
    goal->NeedNum = 20;
    Stage->mNewClearConditions = {New<PuzzleStageData::ConditionListWrapper>()};
    Stage->mNewClearConditions[0]->mClearConditions = {goal};
    Draw("gwbog\nogwgp\nwgbwo\n");
    // Set after Draw, so that preparing the board can't change it. Of the 20 wanted pieces 5 are
    // gone, which leaves 15.
    Game->Score->mConditionCrushNums[static_cast<int32_t>(PO_CONDITION_KIND::COLOR_B)] = 5;
    // Asking for the JSON has a side effect: a second call with the same board gives encounter 2.
    for (const char* encounter : {"1", "2"})
        EXPECT_EQ(FinishLogs::GetActionLogConditionJson(*Game),
                  std::string(R"([{"requirement_type":2,"initial":20,"left":15,"encounter":)") + encounter +
                      R"(,"experience_tut":2}])");
}

TEST_F(FinishLogsTest, TellHowMuchLifeAFightLeaves) {
    const auto goal = New<PuzzleStageData::ClearConditionData>();
    goal->ConditionKind = PO_CONDITION_KIND::REPEL;
    goal->NeedNum = 60;
    Begin(1001001);
    Stage->mNewClearConditions = {New<PuzzleStageData::ConditionListWrapper>()};
    Stage->mNewClearConditions[0]->mClearConditions = {goal};
    Draw("gwbog\nogwgp\nwgbwo\n");
    GetStageContext().mStageType = StageType::Repel;
    FinishLogs::SendFinish(*Game, FinishLogs::Result::RepelLose);
    // Nobody has been hit, so the enemy begins and ends with 60, the number that the goal asks
    // for.
    for (const char* field : {"start_hp_e", "remain_hp_e"})
        EXPECT_EQ(WaitingLogs("puzzle_finishes_r", field), List<int32_t>{60});
    EXPECT_GT(WaitingLogs("puzzle_finishes_r", "start_hp_p")[0], 0);
}
