// Lessons about gimmicks for which a text and a box aren't enough.
#include "core/define/PieceKind.h"
#include "engine/async/Wait.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/lessons/Lesson.h"
#include "puzzle/lessons/Lessons.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageHud.h"
#include "session/GameInput.h"

using Kind = Lesson::Kind;
using Define::Puzzle::PO_KIND;

namespace {

constexpr Lesson::Look Plain{.HasMarker = false};

// Shows a text and a hand, and waits for the move that the hand shows.
Routine Swap(Lesson& lesson, const char* text, Vector2 at, Lesson::Area area, const char* hand, Vector2Int cell,
             float size = 1) {
    // Text and box are each awaited before Move unlocks the board, so the player can't move before
    // they are shown or their time limit has passed. The display is left empty, so the position
    // refers to the layer for texts.
    co_await lesson.Say(text, at, Plain, {}, size);
    co_await lesson.Mark(area);
    co_await lesson.Move(hand, cell);
}

// Returns the position of a text that doesn't cover the cell.
Vector2 Beside(const Lesson& lesson, Vector2Int cell) {
    // Picks the opposite side on both axes: a cell at (120, -40) gives (-500, 350). A coordinate
    // of exactly 0 gives the positive side.
    const Vector3 at = lesson.Game.Cells->GetDefaultCoords(cell);
    return {at.x > 0 ? -500.0f : 500.0f, at.y > 0 ? -350.0f : 350.0f};
}

// For objects of 3 by 3 cells. The scale replaces the 3.3 by 3.3 that Mark would derive from that
// size, and the offset shifts the box.
constexpr Vector2 LargeSize(3.3f, 2.8f), LargeOffset(-55, 180);

} // namespace

// Leaves the state at 0 during the move, so it is a change from 0 that ends it.
Routine Lessons::WoodBox(Lesson& lesson) {
    co_await lesson.Begin(Kind::WoodBox);
    co_await Swap(lesson, "TUTORIAL_PUZZLE_WOODBOX", {-300, 128}, {{7, 6}, {3, 2}}, "TutorialHandSwipeDown", {9, 6},
                  0.8f); // smaller, to fit beside the goals
}

Routine Lessons::Hunny(Lesson& lesson) {
    co_await lesson.Begin(Kind::Hunny);
    co_await lesson.Say("TUTORIAL_PUZZLE_HUNNY_001", {0, -200});
    co_await lesson.Mark({{5, 5}});
    co_await lesson.Tap();
    // Set before Swap, whose Move waits for the state to differ from what it finds. Setting it
    // later would itself look like the finished move.
    lesson.State.mSTutorialState = 1;
    co_await Swap(lesson, "TUTORIAL_PUZZLE_HUNNY_002", {220, -20}, {{5, 3}, {5, 2}}, "TutorialHandSwipeDown", {9, 3});
    lesson.State.mSTutorialState = 3;
}

Routine Lessons::Carpet(Lesson& lesson) {
    co_await lesson.Begin(Kind::Carpet);
    co_await Swap(lesson, "TUTORIAL_PUZZLE_CARPET_002", {120, -150}, {{6, 8}, {2, 3}, {2.6f, 3.9f}},
                  "TutorialHandSwipeLeft", {7, 7});
    // The state can change while pieces are still moving. Without this wait, the next text would
    // appear over a moving board.
    co_await lesson.Settle();
    lesson.State.mSTutorialState = 2;
    co_await lesson.Say("TUTORIAL_PUZZLE_CARPET_003", {0, -150});
    co_await lesson.Tap();
    lesson.State.mSTutorialState = 3;
}

Routine Lessons::Compass(Lesson& lesson) {
    co_await lesson.Begin(Kind::Compass);
    co_await lesson.Say("TUTORIAL_PUZZLE_COMPASS_001", {300, 0});
    co_await lesson.Mark({{4, 7}, {1, 1}, {1.2f, 1.2f}});
    // Needs the box from Mark, on which the pointer hangs. Without a box, Grow does nothing.
    co_await lesson.Grow(-45, 400);
    co_await lesson.Tap();
}

Routine Lessons::DollSmall(Lesson& lesson) {
    co_await lesson.Begin(Kind::DollSmall);
    co_await lesson.Say("TUTORIAL_PUZZLE_TOYSMALL_001", {0, 250});
    co_await lesson.Mark({{6, 6}});
    co_await lesson.Tap();
    // Changes only the words, so the box stays for Grow, which needs it.
    co_await lesson.SayMore("TUTORIAL_PUZZLE_TOYSMALL_002");
    co_await lesson.Grow(-45, 400);
    co_await lesson.Tap();
}

Routine Lessons::DollLarge(Lesson& lesson) {
    co_await lesson.Begin(Kind::DollLarge);
    co_await lesson.Say("TUTORIAL_PUZZLE_TOYBIG_001", {0, 250});
    co_await lesson.Mark({{6, 5}, {2, 2}});
    co_await lesson.Grow(-90, 300);
    co_await lesson.Tap();
}

Routine Lessons::Warp(Lesson& lesson) {
    // Slightly wider than the default: 5 by 2 cells would give 5.5 by 2.2.
    constexpr Vector2 Size(5.8f, 2.2f);
    co_await lesson.Begin(Kind::Warp);
    co_await lesson.Say("TUTORIAL_PUZZLE_NEWWARP_001", {-280, -150});
    co_await lesson.Mark({{2, 2}, {5, 2}, Size});
    co_await lesson.Tap();
    // The box goes to the second place before the text changes, so the new text appears with its
    // cells already marked.
    co_await lesson.Mark({{8, 9}, {5, 2}, Size});
    co_await lesson.Say("TUTORIAL_PUZZLE_NEWWARP_002", {380, 150});
    co_await lesson.Tap();
}

Routine Lessons::Ballista(Lesson& lesson) {
    co_await lesson.Begin(Kind::Ballista);
    co_await lesson.Say("TUTORIAL_PUZZLE_NEWBALLISTA_001", {50, 350});
    co_await lesson.Mark({{7, 6}, {1, 1}, {1.6f, 1.4f}});
    co_await lesson.Tap();
    co_await lesson.SayMore("TUTORIAL_PUZZLE_NEWBALLISTA_002");
    // The new words come first here, and the box then goes from the ballista's cell to the second
    // area.
    co_await lesson.Mark({{1, 2}, {1, 2}, {1.6f, 2.8f}});
    co_await lesson.Tap();
}

Routine Lessons::NekoCannon(Lesson& lesson) {
    co_await lesson.Begin(Kind::NekoCannon, 0);
    // With several cannons, the one in the lowest row is explained. Without any, the lesson ends
    // before it shows something.
    const PuzzleObject* cannon = lesson.FindLowest(PO_KIND::NEKO_CANNON);
    if (!cannon) co_return;
    // Copied, because the cannon may be gone when later steps still need its position.
    const Vector2Int cell = cannon->mBoardPos;
    const Vector2 at = Beside(lesson, cell);
    co_await lesson.Mark({cell, {3, 3}, LargeSize, LargeOffset});
    co_await Seconds(0.5);
    co_await lesson.Say("TUTORIAL_PUZZLE_CANNON_001", at, Plain);
    co_await lesson.Tap();
    co_await lesson.Say("TUTORIAL_PUZZLE_CANNON_002", at, Plain);
    // Uses Point instead of Move, so the board stays locked and the lesson reads the touches
    // itself.
    co_await lesson.Point("TutorialHandTap", cell);

    if (!lesson.View()) co_return; // without graphics, the player can't touch the cannon
    // The player first touches the cannon, and then its target.
    const auto touch = [&](Vector2Int& touched) {
        const GameInput& input = GetGameInput();
        // Writes the cell only as part of a successful test, so callers must not use it when this
        // returns false.
        return input.mTouchDownTrg && lesson.Game.InStageBoosters->TouchBoardPos(input.mTouchPos, touched);
    };
    const auto isOnCannon = [&] {
        Vector2Int touched;
        if (!touch(touched)) return false;
        // Accepts each cannon on the board, not just the one that is marked.
        const PuzzleObject* piece = lesson.Game.Cells->GetPuzzleObject(touched, Define::Puzzle::PO_LAYER::NORMAL);
        return piece && piece->GetKind() == PO_KIND::NEKO_CANNON;
    };
    const auto isAimed = [&] {
        Vector2Int touched;
        // The touched cell counts only if SetCannonTarget accepts it. Otherwise the wait goes on
        // and the player can choose again.
        return touch(touched) && lesson.Game.Gadgets->SetCannonTarget(touched);
    };
    lesson.State.mSTutorialState = 1;
    // Also ends when no cannon is left, since the awaited touch could then never come. The same
    // holds for the target below.
    co_await UntilLater([&] { return isOnCannon() || !lesson.FindLowest(PO_KIND::NEKO_CANNON); });
    lesson.Close();
    lesson.Game.Hud->ShowNekoCannonTargetSelect();
    // In a full run this comes after the explicit close below, so CloseNekoCannonUI must tolerate
    // a second call.
    lesson.AtEnd([&game = lesson.Game] { game.Hud->CloseNekoCannonUI(); }); // in case the lesson ends early
    lesson.State.mSTutorialState = 2;
    co_await UntilLater([&] { return isAimed() || !lesson.FindLowest(PO_KIND::NEKO_CANNON); });
    PuzzleUtil::PlaySE(lesson.Game, AddressableKeyEnum::RC_SE_208);
    lesson.State.mSTutorialState = 0;
    lesson.Game.Hud->CloseNekoCannonUI();
    // Gives the ball time to appear before the search. If there is none, the lesson ends without
    // its last text.
    co_await Seconds(1);
    const PuzzleObject* ball = lesson.FindLowest(PO_KIND::NEKO_CANNON_BALL);
    if (!ball) co_return;
    co_await lesson.Mark({ball->mBoardPos, {1, 1}, {1.5f, 1.5f}});
    // Keeps the position worked out for the cannon, though the box is now around the ball.
    co_await lesson.Say("TUTORIAL_PUZZLE_CANNON_003", at, Plain);
    co_await lesson.Tap();
}

Routine Lessons::WaterVortex(Lesson& lesson) {
    co_await lesson.Begin(Kind::WaterVortex);
    const PuzzleObject* vortex = lesson.Find(PO_KIND::WATER_VORTEX);
    if (!vortex) co_return;
    // The vortex isn't read again after this, so it may change while the texts are shown.
    const Vector2Int cell = vortex->mBoardPos;
    co_await lesson.Mark({cell, {3, 3}, LargeSize, LargeOffset});
    for (const char* text : {"TUTORIAL_PUZZLE_TORRENT_001", "TUTORIAL_PUZZLE_TORRENT_002"}) {
        co_await Seconds(0.5);
        co_await lesson.Say(text, Beside(lesson, cell), Plain);
        co_await Seconds(0.5);
        co_await lesson.Tap();
    }
}
