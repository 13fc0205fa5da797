/*
 * Starts requested island tutorials, and answers which lesson belongs to a puzzle stage or
 * condition. Each frame OnUpdate checks whether a request waits and the island is free, and then
 * hands over to one task that plays the requests. The puzzle part only searches two constant
 * tables from the top; questions about the current stage go through FindLesson, which also
 * respects the A/B test. The tap routines are awaited by the code that plays a tutorial.
 */
#include "guide/tutorials/TutorialUIManager.h"

#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "events/ABTests.h"
#include "guide/tutorials/IslandLessons.h"
#include "session/GameInput.h"
#include "session/StageContext.h"

using Condition = Define::Puzzle::PO_CONDITION_KIND;
using PuzzleId = Define::TutorialFlag::Id;

COMPONENT(TutorialUIManager);

namespace {

// By stage id in the definitions. If a stage has several rows, the first one counts.
constexpr struct StageLesson {
    int32_t StageId;
    // May be NONE. Such a row, like that of stage 1230, still makes its stage a tutorial stage and
    // locks the boosters unless it is skipped, although GetPuzzleTutorialId returns the same value
    // for it as for a stage without a row.
    PuzzleId Lesson;
    bool LocksBoosters = true; // those that are chosen before the stage
} PuzzleTutorialInfoTable[] = {
    {10189, PuzzleId::PUZZLE_HUNNY},
    {1230, PuzzleId::NONE},
    {11009, PuzzleId::PUZZLE_COMPASS},
    {11024, PuzzleId::PUZZLE_SHELL},
    {11026, PuzzleId::PUZZLE_ORE},
    {11570, PuzzleId::PUZZLE_SNOUTLE},
    {11035, PuzzleId::PUZZLE_GRAVITY},
    {1023, PuzzleId::PUZZLE_TRACE},
    {11056, PuzzleId::PUZZLE_BALOON_MAKER},
    {11022, PuzzleId::PUZZLE_BERRY_BUSH},
    {11077, PuzzleId::PUZZLE_WARP},
    {11094, PuzzleId::PUZZLE_FLAG},
    {11109, PuzzleId::PUZZLE_CHAIN},
    {11156, PuzzleId::PUZZLE_FLOWER},
    {11176, PuzzleId::PUZZLE_CARPET},
    {11177, PuzzleId::PUZZLE_BLOCK},
    {11197, PuzzleId::PUZZLE_GENERATOR},
    {1232, PuzzleId::PUZZLE_DOLE_LARGE},
    {19000, PuzzleId::PUZZLE_RAGE_TONIC},
    {19000, PuzzleId::PUZZLE_REPEL},
    {19002, PuzzleId::PUZZLE_RAGE_TONIC},
    {19002, PuzzleId::PUZZLE_REPEL},
    {19003, PuzzleId::PUZZLE_RAGE_TONIC},
    {19003, PuzzleId::PUZZLE_REPEL},
    {11486, PuzzleId::PUZZLE_BLUE_BERRY},
    {11546, PuzzleId::PUZZLE_VEGE_FIELD},
    {11595, PuzzleId::PUZZLE_ICE},
    {11560, PuzzleId::PUZZLE_PIE},
    {11562, PuzzleId::PUZZLE_BALLISTA},
    {11564, PuzzleId::PUZZLE_DEADLEAVES_MUSHROOM},
    {1295, PuzzleId::PUZZLE_WOODBOX},
    {1020, PuzzleId::PUZZLE_MONSTER_QUEST},
    {1569, PuzzleId::PUZZLE_TRACE2},
    {1290, PuzzleId::PUZZLE_ISLAND_MATERIAL},
    {1236, PuzzleId::PUZZLE_SLASH_MOVE},
    {11604, PuzzleId::PUZZLE_RIRERIRE_RUSH_GAUGE},
    {1021, PuzzleId::NONE},
    {11602, PuzzleId::PUZZLE_RIRERIRE_RUSH_LIMIT},
    {11633, PuzzleId::PUZZLE_WISPFINCH_GREEN},
    {11688, PuzzleId::PUZZLE_BURROWLET},
    {11801, PuzzleId::PUZZLE_TANK},
    {11923, PuzzleId::PUZZLE_STONEPLATE},
    {14033, PuzzleId::PUZZLE_GRILLMACHINE},
    {14198, PuzzleId::PUZZLE_SWAMP},
    {14388, PuzzleId::PUZZLE_NEKO_CANNON},
    {17442, PuzzleId::PUZZLE_WISPFINCH_RED},
    // The first steps of a new player.
    {100001, PuzzleId::PUZZLE_FIRST_TAP, false},
    {1018, PuzzleId::PUZZLE_FIRST_TAP, false}, // replaces the first stage in an A/B test
    {100002, PuzzleId::PUZZLE_MISSILE, false},
    {100007, PuzzleId::PUZZLE_NUMOFMOVE, false},
    {100009, PuzzleId::PUZZLE_HORN, false},
    {100010, PuzzleId::PUZZLE_DOLE_SMALL, false},
};

// Leads from a condition to a lesson without regard to the stage. To get a stage too, pass the
// result to GetPuzzleTutorialStageId: SURFBOARD gives PUZZLE_FLAG, and that gives 11094.
constexpr struct ConditionLesson {
    Condition Kind;
    PuzzleId Lesson;
} PuzzleConditionKindTutorialTable[] = {
    {Condition::BLINDFOLDER, PuzzleId::PUZZLE_HUNNY},
    {Condition::BINOCULAS, PuzzleId::PUZZLE_COMPASS},
    {Condition::SHELL, PuzzleId::PUZZLE_SHELL},
    {Condition::ORE_EXISTENCE, PuzzleId::PUZZLE_ORE},
    {Condition::SNOUTLE, PuzzleId::PUZZLE_SNOUTLE},
    {Condition::TRACE, PuzzleId::PUZZLE_TRACE},
    {Condition::BALLOON_MAKER, PuzzleId::PUZZLE_BALOON_MAKER},
    {Condition::BERRY_BUSH, PuzzleId::PUZZLE_BERRY_BUSH},
    {Condition::SURFBOARD, PuzzleId::PUZZLE_FLAG},
    {Condition::CHAIN, PuzzleId::PUZZLE_CHAIN},
    {Condition::CARPET, PuzzleId::PUZZLE_CARPET},
    {Condition::DOLL_B, PuzzleId::PUZZLE_DOLE_LARGE},
    {Condition::BLUE_BERRY, PuzzleId::PUZZLE_BLUE_BERRY},
    {Condition::VEGE_FIELD, PuzzleId::PUZZLE_VEGE_FIELD},
    {Condition::ICE, PuzzleId::PUZZLE_ICE},
    {Condition::PIE, PuzzleId::PUZZLE_PIE},
    {Condition::MUSHROOM, PuzzleId::PUZZLE_DEADLEAVES_MUSHROOM},
    {Condition::WOODBOX, PuzzleId::PUZZLE_WOODBOX},
    {Condition::WISPFINCH_GREEN, PuzzleId::PUZZLE_WISPFINCH_GREEN},
    {Condition::BURROWLET, PuzzleId::PUZZLE_BURROWLET},
    {Condition::TANK, PuzzleId::PUZZLE_TANK},
    {Condition::COLOR_STONE, PuzzleId::PUZZLE_STONEPLATE},
    {Condition::BROWNED_MEAT, PuzzleId::PUZZLE_GRILLMACHINE},
    {Condition::WISPFINCH_RED, PuzzleId::PUZZLE_WISPFINCH_RED},
};

// Returns the lesson of the current stage, or null if there is none or it is skipped.
const StageLesson* FindLesson() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    // Without stage data there is no current stage, and so no lesson and no locked boosters.
    if (!stage) return nullptr;
    const auto* row = std::ranges::find(PuzzleTutorialInfoTable, stage->StageID, &StageLesson::StageId);
    // The end must be ruled out before the row is read. Only the first row of a stage is tested
    // for being skipped: if PUZZLE_RAGE_TONIC is skipped, stage 19000 has no lesson, even though a
    // row with PUZZLE_REPEL follows.
    const bool isThere = row != std::end(PuzzleTutorialInfoTable) &&
                         !ABTestManager::IsPuzzleTutorialSkip(static_cast<int32_t>(row->Lesson));
    return isThere ? row : nullptr;
}

} // namespace

void TutorialUIManager::OnUpdate() {
    // The flags come first, so the state of the island is only asked for while a request waits.
    if (!IsRequestWait || IsRequestProcessing || !IslandLessons::IsIslandFree()) return;
    // Both flags change before the task starts. Otherwise the next frame could start a second one,
    // and GoNextPhase would ignore the player's actions, as it only counts them during processing.
    IsRequestWait = false;
    IsRequestProcessing = true;
    StartTask(this, IslandLessons::PlayRequested(this));
}

// Unlike FindLesson, this takes any stage and ignores whether the lesson is skipped. Stage 19000
// gives PUZZLE_RAGE_TONIC, the first of its two rows.
PuzzleId TutorialUIManager::GetPuzzleTutorialId(int32_t stageId) {
    for (const StageLesson& row : PuzzleTutorialInfoTable)
        if (row.StageId == stageId) return row.Lesson;
    return PuzzleId::NONE;
}

// A lesson can belong to several stages, and the order of the table decides: PUZZLE_FIRST_TAP
// gives 100001 and not 1018, and NONE gives 1230.
int32_t TutorialUIManager::GetPuzzleTutorialStageId(PuzzleId id) {
    for (const StageLesson& row : PuzzleTutorialInfoTable)
        if (row.Lesson == id) return row.StageId;
    return -1;
}

PuzzleId TutorialUIManager::GetPuzzleConditionTutorialId(Condition kind) {
    for (const ConditionLesson& row : PuzzleConditionKindTutorialTable)
        if (row.Kind == kind) return row.Lesson;
    return PuzzleId::NONE;
}

bool TutorialUIManager::IsTutorialStage() { return FindLesson(); }

bool TutorialUIManager::LocksBoosters() {
    const StageLesson* lesson = FindLesson();
    // Stage 11009 locks them by default, while 100002 has a lesson but turns the lock off.
    return lesson && lesson->LocksBoosters;
}

void TutorialUIManager::CancelTutorialDressup() {
    IsCancelTutorialDressup = true;
    DestroyTutorialCursor();
    DestroyTutorialBox();
    DestroyTutorialCircle();
    DestroyTutorialGeneralMask();
    DestroyTutorialWindow();
    // A signal that nobody has consumed would end the first wait of the next tutorial at once.
    m_IsNextPhase = false;
    GetGameInput().mBackKeyEnable = true;
    // This also ends IsRequestProcessing, so that later calls of GoNextPhase have no effect, and
    // drops the other queued tutorials. The backup list is kept.
    ClearTutorialRequest();
}

Routine TutorialUIManager::TapWait() {
    // The press is awaited before the release, so a release alone doesn't end the wait.
    co_await Until([] { return GetGameInput().mTouchDownTrg; });
    co_await Until([] { return GetGameInput().mTouchUpTrg; });
}

Routine TutorialUIManager::TapOrTimeWait(float seconds) {
    // Both waits share this one budget through the reference. With 3 seconds, a press after 2
    // leaves about 1 for the release. If the time runs out before a press, it is still below or at
    // 0 in the second wait, which then ends at its first check. The time is subtracted before the
    // touch is looked at, so it also counts in the frame of the touch.
    const auto isOver = [&seconds](bool isTouched) { return (seconds -= Time::Delta()) <= 0 || isTouched; };
    co_await Until([&] { return isOver(GetGameInput().mTouchDownTrg); });
    co_await Until([&] { return isOver(GetGameInput().mTouchUpTrg); });
}
