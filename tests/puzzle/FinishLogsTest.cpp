#include "puzzle/results/FinishLogs.h"

#include "../analytics/WaitingLogs.h"
#include "WinTest.h"
#include "core/define/Puzzle.h"
#include "core/define/Stage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/BeginEvent.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"

using Define::Puzzle::PO_CONDITION_KIND;
using Define::Stage::EventType;
using Define::Stage::StageType;

struct FinishLogsTest : WinTest {};

// Each kind of stage has a record of its own, or none.
TEST_F(FinishLogsTest, TellHowThePlayHasEnded) {
    ScheduleManager::Instance()->mCurrentSchedule_Bingo = BeginEvent("Bingo");
    const struct {
        StageType Type;
        const char* Kind;
        EventType Event = EventType::None;
    } cases[] = {
        {StageType::Normal, "puzzle_finishes"},
        {StageType::EndContents, "puzzle_finishes_m"},
        {StageType::Repel, "puzzle_finishes_r"},
        {StageType::Event, "puzzle_finishes_e", EventType::Bingo},
        {StageType::Emergency, "puzzle_finishes_i"},
        {StageType::Event, nullptr, EventType::SearchEvent},
        {StageType::Sub, nullptr}, // without a quest
    };
    Begin(1001001);
    for (const auto& [type, kind, event] : cases) {
        SCOPED_TRACE(EnumName(type).View());
        GetStageContext().mStageType = type;
        GetStageContext().mEventType = event;
        const auto& waiting = Save().mActionLogSaves->mActionLogList;
        const int32_t before = waiting.Count();
        FinishLogs::SendFinish(*Game, FinishLogs::Result::ShuffleLose);
        ASSERT_EQ(waiting.Count(), before + (kind ? 1 : 0));
        if (kind) EXPECT_EQ(WaitingLogs(kind, "result"), List<int32_t>{3});
    }
}

TEST_F(FinishLogsTest, TellTheGoalsAndWhatWasLeftOfThem) {
    const auto goal = New<PuzzleStageData::ClearConditionData>();
    goal->ConditionKind = PO_CONDITION_KIND::COLOR_B;
    goal->NeedNum = 20;
    Stage->mNewClearConditions = {New<PuzzleStageData::ConditionListWrapper>()};
    Stage->mNewClearConditions[0]->mClearConditions = {goal};
    Draw("gwbog\nogwgp\nwgbwo\n");
    Game->Score->mConditionCrushNums[static_cast<int32_t>(PO_CONDITION_KIND::COLOR_B)] = 5;
    for (const char* encounter : {"1", "2"})
        EXPECT_EQ(FinishLogs::GetActionLogConditionJson(*Game),
                  std::string(R"([{"requirement_type":2,"initial":20,"left":15,"encounter":)") + encounter +
                      R"(,"experience_tut":2}])");
}
