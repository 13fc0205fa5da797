// Lessons about monsters and their effects on the board.
#include "core/define/PieceKind.h"
#include "core/hooks/StageHooks.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/lessons/Lesson.h"
#include "puzzle/lessons/Lessons.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/PuzzleAdapterBase.h"

using Kind = Lesson::Kind;
using Define::Puzzle::PO_KIND;
using Display = PuzzleAdapterBase::Display;

namespace {

constexpr Lesson::Look Plain{.HasMarker = false};

// Pauses the game and shows a text about an element of the HUD.
Routine AboutDisplay(Lesson& lesson, Kind kind, float seconds, Display display, const char* text, Vector2 at) {
    // The delay and the box come before Freeze, so the game still runs until the box is up.
    // Nothing here thaws it again, since the lesson's destructor does that.
    co_await lesson.Begin(kind, seconds);
    co_await lesson.Mark(lesson.Game.PuzzleAdapter->GetDisplay(display), {1.2f, 1.2f});
    lesson.Freeze();
    co_await lesson.Say(text, at, Plain);
    co_await lesson.Tap();
}

// The release runs in the lesson's destructor, so it also happens if the lesson stops halfway. The
// lambda captures the game, not the lesson, which is being destroyed by then.
void HoldMonster(Lesson& lesson) {
    lesson.Game.PuzzleAdapter->MonsterStop(true);
    lesson.AtEnd([&game = lesson.Game] { game.PuzzleAdapter->MonsterStop(false); });
}

// Lets special pieces hit the tonics again.
void FreeTonics(PuzzleGame& game) {
    // Goes through all tonics on the board, though the lesson points at only one of them.
    game.Lessons->mWaitRageTonicTutorial = false;
    for (PuzzleObject* piece : game.Cells->mPObjList)
        if (piece->GetKind() == PO_KIND::RAGE_TONIC) piece->mIsSPCrushable = true;
}

} // namespace

Routine Lessons::MonsterQuest(Lesson& lesson) {
    // This lesson doesn't call Begin, so the kind and state in Lessons stay as they were. Announce
    // has a time limit, so the hook is reached even if the effect doesn't report its end.
    co_await Seconds(1);
    co_await lesson.Announce("TUTORIAL_PUZZLE_BOSS_001");
    StageHooks::TellOfMonstersNext();
}

// Not a coroutine itself, but passes on the routine of AboutDisplay. That routine holds the lesson
// by reference, so the lesson must outlive it.
Routine Lessons::AttackToMonster1(Lesson& lesson) {
    return AboutDisplay(lesson, Kind::AttackToMonster1, 0.5f, Display::AttackGauge, "TUTORIAL_ATTACK_MONSTER_001",
                        {-300, -20});
}
Routine Lessons::AttackToMonster2(Lesson& lesson) {
    return AboutDisplay(lesson, Kind::AttackToMonster2, 1, Display::AttackButton, "TUTORIAL_ATTACK_MONSTER_002",
                        {-300, -40});
}
Routine Lessons::AttackToMonster3(Lesson& lesson) {
    return AboutDisplay(lesson, Kind::AttackToMonster3, 1, Display::AttackMark, "TUTORIAL_ATTACK_MONSTER_003",
                        {480, 280});
}

Routine Lessons::SkarnTimer(Lesson& lesson) {
    co_await lesson.Begin(Kind::SkarnTimer);
    co_await lesson.Say("TUTORIAL_PUZZLE_TIMER_001", {400, 280});
    co_await lesson.Mark(lesson.Game.PuzzleAdapter->GetDisplay(Display::MonsterTimer));
    co_await lesson.Tap();
    // Changes the text in the open window, so the box around the timer stays.
    co_await lesson.SayMore("TUTORIAL_PUZZLE_TIMER_002");
    co_await lesson.Tap();
}

Routine Lessons::DragonBug(Lesson& lesson) {
    co_await lesson.Begin(Kind::DragonBug);
    const PuzzleObject* bug = nullptr;
    // Doesn't stop at the first match, so the last bug in the list is chosen. Without one, the
    // lesson ends with no text.
    for (const PuzzleObject* piece : lesson.Game.Cells->mPObjList)
        if (piece->GetKind() == PO_KIND::DRAGON_BUG) bug = piece;
    if (!bug) co_return;
    // The bug is read only here, before the texts, so it doesn't matter if the piece goes away
    // while the player reads.
    co_await lesson.Mark({bug->mBoardPos, {1, 1}, {1.5f, 1.5f}});
    for (const char* text : {"TUTORIAL_PUZZLE_DBUG_001", "TUTORIAL_PUZZLE_DBUG_002"}) {
        co_await Seconds(0.5);
        co_await lesson.Say(text, {-350, 0}, Plain);
        co_await Seconds(0.5);
        co_await lesson.Tap();
    }
}

Routine Lessons::Repel(Lesson& lesson) {
    PuzzleAdapterBase& adapter = *lesson.Game.PuzzleAdapter;
    // Comes before Begin, so that the stop already holds during its delay.
    HoldMonster(lesson);
    co_await lesson.Begin(Kind::Repel);
    co_await lesson.Say("TUTORIAL_PUZZLE_REPEL_001", {100, -250}, Plain);
    co_await lesson.Mark({{6, 7}, {3, 2}});
    co_await lesson.Move("TutorialHandSwipeDown", {8, 7});
    // Move returns as soon as the tutorial state changes, when pieces may still be falling. The
    // attack must wait for the board to come to rest.
    co_await lesson.Settle();
    co_await Seconds(1);
    adapter.ForceComboAttack();
    co_await Seconds(0.5);
    lesson.Freeze();
    co_await lesson.Say("TUTORIAL_PUZZLE_REPEL_002", {100, -250}, {.HasFilter = true});
    co_await lesson.Tap();
    lesson.Thaw();
    // Must follow Thaw, which sets the time scale chosen for the stage. The displays are explained
    // at scale 1, whatever that choice was.
    Time::SetScale(1);
    for (const auto& [display, text, x] : {std::tuple(Display::MonsterHp, "TUTORIAL_PUZZLE_REPEL_003", -340.0f),
                                           std::tuple(Display::PlayerHp, "TUTORIAL_PUZZLE_REPEL_004", 340.0f)}) {
        co_await lesson.Say(text, {x, 125});
        // Blinks from the time the text is up until the tap, so only the display being explained
        // blinks.
        adapter.Blink(display, true);
        co_await lesson.Mark(adapter.GetDisplay(display));
        co_await lesson.Tap();
        adapter.Blink(display, false);
    }
    // Removes the box around the last display, so that the closing text stands alone.
    lesson.Close();
    co_await lesson.Say("TUTORIAL_PUZZLE_REPEL_005", {});
    co_await lesson.Tap();
}

Routine Lessons::RageTonic(Lesson& lesson) {
    HoldMonster(lesson);
    // Added before the first wait, so the tonics are freed even if the lesson stops early or finds
    // no tonic.
    lesson.AtEnd([&game = lesson.Game] { FreeTonics(game); });
    co_await lesson.Begin(Kind::RageTonic, 0);
    co_await lesson.Settle();
    co_await Until([&] { return !lesson.Game.PuzzleAdapter->IsAttacking(); });
    // Cleared before the search, so the wait also ends when there is no tonic to explain.
    lesson.State.mWaitRageTonicTutorial = false;
    PuzzleObject* tonic = lesson.Find(PO_KIND::RAGE_TONIC);
    if (!tonic) co_return;
    // A copy, since the tonic may be gone after the move.
    const Vector2Int cell = tonic->mBoardPos;
    // Puts the text on the other side of the board: with a tonic in row 3 it is at 250, with one
    // in row 8 at -300.
    const float height = cell.y <= 6 ? 250 : -300;
    tonic->mIsMovable = false;
    co_await lesson.Say("TUTORIAL_PUZZLE_RAGETONIC_001", {0, height});
    co_await lesson.Mark({cell});
    co_await lesson.Tap();
    co_await lesson.Say("TUTORIAL_PUZZLE_RAGETONIC_002", {0, height}, Plain);
    // Must come before Move, which remembers the state at its start and takes a change from it as
    // the player's move.
    lesson.State.mSTutorialState = 1;
    co_await lesson.Move("TutorialHandTap", cell);
    co_await Seconds(1.1666666);
    lesson.Freeze();
    for (const char* text : {"TUTORIAL_PUZZLE_RAGETONIC_003", "TUTORIAL_PUZZLE_RAGETONIC_004"}) {
        co_await lesson.Say(text, {0, -300}, {.HasFilter = true});
        co_await lesson.Tap();
    }
}
