/*
 * Works out the starting moves in a fixed order: the limit of the stage with its offset, the
 * correction from the server, the extra for EndContents, the moves of an event and finally the A/B
 * test. The order matters because an absolute correction replaces what was added before it, but
 * not what follows.
 */
#include "puzzle/stage/StageMoves.h"

#include "design/events/EventEmergencyQuestData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageAdjustManager.h"
#include "design/puzzle/StageDatas.h"
#include "events/ABTests.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/PuzzleLog.h"
#include "save/UserData.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventStageSave.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

using Define::Stage::StageType;

namespace {

// Applies a correction from the server, which can make a stage easier or harder.
int32_t Adjust(int32_t moves) {
    constexpr int32_t FewestAbsolute = 10;
    const Shared<Stage> stage = GetStageContext().mStage;
    const auto row = stage && StageAdjustManager::IsExist()
                         ? StageAdjustManager::Instance()->GetStageAdjustData(stage->stageid)
                         : nullptr;
    if (!row) return moves;
    // With 25 moves and adjustmovenum -3, an absolute value of 12 gives 12, while one of 9 is
    // below the minimum and is ignored, which gives 22.
    return row->adjustmovenum_absolute >= FewestAbsolute ? row->adjustmovenum_absolute : moves + row->adjustmovenum;
}

// Returns the number of moves that the event has set for this stage, or 0.
int32_t OfEvent() {
    if (!ScheduleManager::IsExist()) return 0;
    const StageContext& stage = GetStageContext();
    const ScheduleManager& events = *ScheduleManager::Instance();
    if (stage.mStageType == StageType::Emergency) {
        const auto save = events.mCurrentSave_EmergencyQuest();
        const auto& data = events.mCurrentSchedule_EmergencyQuestData;
        // QuestIndex starts at 1 and the list at 0, hence the subtraction.
        const auto quest = save && data ? data->GetStageData(save->QuestIndex - 1) : nullptr;
        if (!quest) return 0;
        const int32_t rank = data->GetUserRank(Data::UserData::Instance()->mPlayer->CurrentStageDisplayID());
        // A rank outside the list gives no extra moves.
        return rank >= 0 && rank < quest->PlayerRank.Count() ? quest->PlayerRank[rank]->Move : 0;
    }
    const StageEvent* event = stage.mStageType == StageType::Event ? StageEvent::Current() : nullptr;
    const auto save = event ? event->Reached() : nullptr;
    return save ? event->At(save->CurrentStageIndex).Moves : 0;
}

} // namespace

int32_t StageMoves::Count() {
    const StageContext& context = GetStageContext();
    if (!context.mPuzzleStageParData) return 0;
    const Shared<PuzzleStage> place = context.mPuzzleStage;
    int32_t moves = Adjust(context.mPuzzleStageParData->MoveLimit + (place ? place->offsetturnnum : 0));
    if (context.mStageType == StageType::EndContents && place) moves += place->offsetturnnummaster;
    // The moves of the event are added, not used as a replacement, and are noted in the log on the
    // way. A limit of 20 with offset 2, correction -3 and 5 moves from an event gives 24 before
    // the A/B test. The last line keeps at least 1 move, so 0 is returned only without stage data.
    moves += GetPuzzleLog().adjust_move_up = OfEvent();
    return std::max(ABTestManager::ExecuteABTestPuzzleDifficulty(moves), 1);
}
