// Decides which lessons are due.
#include "analytics/MenuLogs.h"
#include "core/define/ActionLog.h"
#include "core/define/PieceKind.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/async/Wait.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Refill.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/lessons/Lesson.h"
#include "puzzle/lessons/SequenceTutorials.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActRecordLog.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

using Define::ActionLog::STEP;
using Define::Puzzle::PO_KIND;
using Define::Stage::StageType;
using Id = SequenceTutorials::Id;

namespace {

// OfferTutorial tests RushLimitStage in the middle of play. SetupTutorial therefore leaves that
// stage out of its lookup by stage id, so that the lesson isn't queued at the start.
constexpr int32_t RepelStages[] = {19000, 19002, 19003}, RushLimitStage = 11602;
constexpr int32_t EventSwapStage = 14142;

// When a booster would help, the first of these lessons that isn't done is played.
constexpr struct BoosterLesson {
    Id Number;
    STEP Step;
} BoosterLessons[] = {
    {Id::BOOSTER_POINT_CRASH, STEP::PUZZLE_PICKEL},
    {Id::BOOSTER_CROSS_CRASH, STEP::PUZZLE_HUMMER},
    {Id::BOOSTER_SWAP, STEP::PUZZLE_SWAP},
};
// Item ids of the first of these boosters. The ids of the other two are 1 and 2 higher.
constexpr int32_t BoosterItems[] = {10007, 10107, 10207, 11004, 11104, 11204, 11304, 11404, 11504, 11604};

// True if at least one of the ten items of this booster was ever consumed. The argument is an
// offset from 0 to 2: for 2, the ids checked are 10009, 10109 and so on up to 11606.
bool HasUsed(int32_t booster) {
    const Shared<Data::User::ActRecord> record = Data::UserData::Instance()->mActRecord;
    return std::ranges::any_of(BoosterItems, [&](int32_t item) {
        return record->GetItemConsumeCount(item + booster, Data::User::AllTime) > 0;
    });
}

// Counts goals, not kinds: two displayed goals with the same open ConditionKind add 2.
int32_t GetNotClearedConditionCount(const PuzzleGame& game) {
    int32_t open = 0;
    for (const auto& goal : game.Goals->Displayed()) open += game.Goals->IsOpen(goal->ConditionKind);
    return open;
}

} // namespace

// Accepts NONE, so that SetupTutorial can pass on the result of its lookup by stage without a
// test.
void SequenceTutorials::RequestUnlessDone(Id id) {
    if (id != Id::NONE && !IsDone(id)) RequestSequenceTutorial(id);
}

// Queues the lesson as soon as a piece of this kind is on the board.
void SequenceTutorials::RequestWith(Id id, PO_KIND kind) {
    // Until the routine sees the piece, the lesson isn't in the queue. If the piece never appears,
    // the lesson isn't requested.
    if (!IsDone(id)) m_Waiting.Add(mPG.StartRoutine(WaitFor(id, kind)));
}

// The parameters are taken by value and stay in the coroutine's frame, so the lambda may refer to
// them while the routine is suspended. This object has to outlive the wait.
Routine SequenceTutorials::WaitFor(Id id, PO_KIND kind) {
    const auto isThere = [&] {
        for (const PuzzleObject* piece : mPG.Cells->mPObjList)
            if (piece->GetKind() == kind) return true;
        return false;
    };
    co_await Until(isThere);
    RequestSequenceTutorial(id);
}

// Works through the event lessons, then the repel stages, then the lesson tied to the stage id,
// and last the lesson for a booster chosen before the stage. More than one lesson can be queued in
// one call.
void SequenceTutorials::SetupTutorial(StageType stageType) {
    const StageContext& context = GetStageContext();
    const Shared<PuzzleStageData> stage = context.mPuzzleStageParData;
    if (stageType == StageType::Event && context.IsBeginnerEventStage() && context.mPuzzleStage) {
        if (StageLaunch::LendsBoomerang()) RequestUnlessDone(Id::PUZZLE_BEGINNER_EVENT_BOOMERANG);
        if (context.mPuzzleStage->stagedataid == EventSwapStage)
            RequestSequenceTutorial(Id::PUZZLE_BEGINNER_EVENT_SWAP); // in each play
    }
    // Event stages end here, after their own lessons, as does a stage without data.
    if (!stage || (stageType != StageType::Normal && stageType != StageType::Repel)) return;
    // These stages have a fixed pair of lessons: the repel lesson is queued at once, the tonic
    // lesson when a tonic appears. The return skips the lookup by stage and the booster lesson.
    if (std::ranges::find(RepelStages, stage->StageID) != std::end(RepelStages)) {
        // True in just the case in which the next line starts a waiting routine.
        mPG.Lessons->mWaitRageTonicTutorial = !IsDone(Id::PUZZLE_RAGE_TONIC);
        RequestWith(Id::PUZZLE_RAGE_TONIC, PO_KIND::RAGE_TONIC);
        return RequestUnlessDone(Id::PUZZLE_REPEL);
    }
    if (stage->StageID != RushLimitStage) RequestUnlessDone(TutorialUIManager::GetPuzzleTutorialId(stage->StageID));
    // This lesson explains the gauge beside the board when it first appears.
    const bool isGift = TutorialUIManager::Instance()->IsTutorialUseBeforeBooster;
    // With IsTutorialUseBeforeBooster set, the lesson is queued even if it was done before.
    // Otherwise it is queued only until it's done.
    if (context.mUsePuzzlePreBoosters.Contains(Define::Item::BoosterId::BoosterBoomerang) &&
        (isGift || !IsDone(Id::PUZZLE_BEFORE_BOOSTER_BOOMERANG)))
        RequestSequenceTutorial(Id::PUZZLE_BEFORE_BOOSTER_BOOMERANG);
}

// Kinds 33 and 26 wait for the monster's piece to appear on the board, while kind 22 has its
// lesson queued at once. Other kinds, and stages that aren't battles, have none.
void SequenceTutorials::MonsterTutorial() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage || stage->mQuestKind != PuzzleStageData::eQuestKind::MONSTER_BATTLE) return;
    switch (stage->mMonsterKind) {
        case 33: return RequestWith(Id::PUZZLE_WATER_VORTEX, PO_KIND::WATER_VORTEX);
        case 26: return RequestWith(Id::PUZZLE_DRAGON_BUG, PO_KIND::DRAGON_BUG);
        case 22: return RequestUnlessDone(Id::UMBRELYNX_1ST_CONTACT);
        default: return;
    }
}

bool SequenceTutorials::OfferTutorial() {
    const StageContext& context = GetStageContext();
    if (IsPlayedTutorial || context.mStageType != StageType::Normal || mPG.Turns->IsTurnProcessStart() ||
        mPG.Turns->IsRunning() || mPG.Assist->IsActivateHollebyBoomerang(true) || !context.mPuzzleStageParData ||
        !Data::UserData::Instance())
        return false;
    // Queues the lesson before the state changes, so that StateSequenceTutorial finds it there. It
    // always returns true, which lets the callers below return its result directly.
    const auto begin = [this](Id id) {
        RequestSequenceTutorial(id);
        mPG.Flow->Lock(StageFlow::Tutorial);
        mPG.Flow->ChangeState(StageFlow::STATE::SEQUENCE_TUTORIAL);
        return true;
    };
    if (context.mPuzzleStageParData->StageID == RushLimitStage && mPG.Rush->HasPlayed() &&
        !IsDone(Id::PUZZLE_RIRERIRE_RUSH_LIMIT))
        return begin(Id::PUZZLE_RIRERIRE_RUSH_LIMIT);

    constexpr int32_t FewMoves = 5;
    const BoardCells& cells = *mPG.Cells;
    // The number of moves must be exactly 5, so the chance is gone at 4. The board must also be in
    // its last phase (index 2 of 3 phases, for example), with exactly one goal still open.
    if (mPG.Score->moveNum != FewMoves || cells.mBoardPhaseIndex + 1 != cells.mBoardPhaseData.Count() ||
        GetNotClearedConditionCount(mPG) != 1 || TutorialUIManager::IsTutorialStage())
        return false;
    // The position of a row doubles as the offset that HasUsed adds to the item ids, so the rows
    // must keep the order of those ids.
    const auto* next = std::ranges::find_if(BoosterLessons, [](const auto& row) { return !IsDone(row.Number); });
    if (next == std::end(BoosterLessons)) return false;
    if (!HasUsed(static_cast<int32_t>(next - BoosterLessons))) return begin(next->Number);
    // The player has used this booster already, so its lesson is only marked and saved, not
    // played. Just one row is handled in a call: the next call can go on to the following row if
    // the conditions still hold.
    Data::UserData::Instance()->mPlayer->TutorialFlag.On(static_cast<int32_t>(next->Number));
    Data::UserData::Instance()->SavePlayerData();
    constexpr int32_t KnewBefore = 1;
    ActionLog::Send_step({.step = next->Step,
                          .place = Define::ActionLog::TutorialPlace::Puzzle,
                          .ondemand = Define::ActionLog::TutorialType::Ondemand,
                          .skip = KnewBefore},
                         next == BoosterLessons); // analytics only count the first lesson
    return true;
}
