// Lessons about the first moves, and the special pieces that result from them.
#include "core/hooks/StageHooks.h"
#include "engine/async/Wait.h"
#include "puzzle/lessons/Lesson.h"
#include "puzzle/lessons/Lessons.h"

using Kind = Lesson::Kind;

namespace {

// For closing texts in the centre that have no box around any cells.
constexpr Lesson::Look Dark{.HasFilter = true};

// Waits for the swap that the hand shows, and then until the board is at rest.
Routine Swap(Lesson& lesson, const char* text, Vector2 at, Lesson::Area area, const char* hand, Vector2Int cell) {
    // The text and the box must be there before Move, which waits for the player and then removes
    // both. An area reaches down from its upper left cell, and rows count upwards: {{4, 7}, {2,
    // 4}} covers columns 4 to 5 and rows 7 to 4, so a hand at {5, 5} is inside.
    co_await lesson.Say(text, at, {.HasMarker = false});
    co_await lesson.Mark(area);
    co_await lesson.Move(hand, cell);
    // Matches and falling pieces may go on after the swap. The cells of the next step are fixed
    // numbers that fit the board only once it has come to rest.
    co_await lesson.Settle();
}

// Waits until the player has tapped the special piece twice, and the board is at rest again.
Routine Fire(Lesson& lesson, const char* text, Vector2Int cell) {
    co_await lesson.Say(text, {0, -100}, {.HasMarker = false});
    // Only the cell is given, so the size stays 1 by 1 and the box surrounds just the special
    // piece.
    co_await lesson.Mark({cell});
    co_await lesson.Move("TutorialHandTap", cell);
    co_await lesson.Settle();
}

Routine AboutGoals(Lesson& lesson, const char* text) {
    // Leaves only this helper; the lesson that called it goes on.
    if (!lesson.Goals()) co_return;
    co_await lesson.Say(text, {520, -70}, {}, lesson.Goals());
    co_await lesson.Mark(lesson.Goals());
    co_await lesson.Tap();
}

} // namespace

Routine Lessons::FirstTap(Lesson& lesson) {
    co_await lesson.Begin(Kind::FirstTap);
    co_await Swap(lesson, "TUTORIAL_PUZZLE_MATCH3_001", {-300, 180}, {{5, 5}, {3, 2}}, "TutorialHandSwipeDown", {7, 5});
    co_await Seconds(1.666f);
    co_await lesson.Say("TUTORIAL_PUZZLE_MATCH3_002", {}, Dark);
    co_await lesson.Tap();
    // Tap leaves the text on display, unlike Move, so it has to be removed here before the goals
    // are explained.
    lesson.Close();
    lesson.Freeze();
    co_await AboutGoals(lesson, "TUTORIAL_PUZZLE_MATCH3_003");
}

Routine Lessons::Missile(Lesson& lesson) {
    co_await lesson.Begin(Kind::Missile);
    co_await Swap(lesson, "TUTORIAL_PUZZLE_MISSILE_001", {250, 0}, {{4, 7}, {2, 4}}, "TutorialHandSwipeLeft", {5, 5});
    co_await lesson.Say("TUTORIAL_PUZZLE_MISSILE_002", {250, 0});
    // The box covers {4, 4} and {5, 4}. It stays through the tap and the next text, and the swipe
    // to the right from {4, 4} ends inside it. Swap doesn't fit here, because the player reads one
    // text before being asked to move.
    co_await lesson.Mark({{4, 4}, {2, 1}});
    co_await lesson.Tap();
    co_await lesson.SayMore("TUTORIAL_PUZZLE_MISSILE_003");
    co_await lesson.Move("TutorialHandSwipeRight", {4, 4});
    co_await lesson.Settle();
    co_await Swap(lesson, "TUTORIAL_PUZZLE_MISSILE_004", {}, {{5, 3}, {4, 2}}, "TutorialHandSwipeDown", {7, 3});
    co_await Fire(lesson, "TUTORIAL_PUZZLE_MISSILE_005", {7, 2});
    co_await AboutGoals(lesson, "TUTORIAL_PUZZLE_MISSILE_006");
}

Routine Lessons::BombWoodbox(Lesson& lesson) {
    co_await lesson.Begin(Kind::BombWoodbox);
    co_await Swap(lesson, "TUTORIAL_PUZZLE_BOMB_001", {250, 100}, {{2, 7}, {4, 3}}, "TutorialHandSwipeRight", {2, 5});
    co_await Swap(lesson, "TUTORIAL_PUZZLE_BOMB_002", {150, 0}, {{3, 5}, {2, 1}}, "TutorialHandSwipeRight", {3, 5});
    co_await Swap(lesson, "TUTORIAL_PUZZLE_BOMB_003", {-200, 50}, {{9, 7}, {3, 4}}, "TutorialHandSwipeUp", {10, 4});
    co_await lesson.Say("TUTORIAL_PUZZLE_BOMB_004", {-100, 0});
    // Covers columns 8 to 12 of row 3. Since Scale is set, the usual margin of 10% doesn't apply.
    co_await lesson.Mark({{8, 3}, {5, 1}, {5.8f, 1.5f}, {0, 5}});
    co_await lesson.Tap();
    co_await Fire(lesson, "TUTORIAL_PUZZLE_BOMB_005", {10, 5});
    co_await lesson.Say("TUTORIAL_PUZZLE_BOMB_006", {}, Dark);
    co_await lesson.Tap();
}

Routine Lessons::Boomerang(Lesson& lesson) {
    co_await lesson.Begin(Kind::Boomerang);
    co_await Swap(lesson, "TUTORIAL_PUZZLE_BOOMERANG_001", {250, 50}, {{3, 6}, {3, 2}}, "TutorialHandSwipeRight",
                  {3, 5});
    co_await Swap(lesson, "TUTORIAL_PUZZLE_BOOMERANG_002", {250, 0}, {{4, 5}, {2, 1}}, "TutorialHandSwipeRight",
                  {4, 5});
    co_await Swap(lesson, "TUTORIAL_PUZZLE_BOOMERANG_003", {}, {{6, 3}, {3, 2}}, "TutorialHandSwipeRight", {6, 2});
    co_await Fire(lesson, "TUTORIAL_PUZZLE_BOOMERANG_004", {7, 2});
    co_await lesson.Say("TUTORIAL_PUZZLE_BOOMERANG_005", {}, Dark);
    co_await lesson.Tap();
}

Routine Lessons::Horn(Lesson& lesson) {
    co_await lesson.Begin(Kind::Horn);
    co_await Swap(lesson, "TUTORIAL_PUZZLE_HORN_001", {0, 300}, {{4, 6}, {5, 2}}, "TutorialHandSwipeDown", {6, 6});
    co_await Swap(lesson, "TUTORIAL_PUZZLE_HORN_002", {0, 200}, {{6, 5}, {1, 2}}, "TutorialHandSwipeUp", {6, 4});
    co_await lesson.Say("TUTORIAL_PUZZLE_HORN_003", {}, Dark);
    co_await lesson.Tap();
}

Routine Lessons::NumOfMove(Lesson& lesson) {
    co_await lesson.Begin(Kind::NumOfMove);
    // Ending the routine early counts as a normal end: SequenceTutorials still calls Finish, which
    // marks the lesson as learned.
    if (!lesson.MoveNum()) co_return;
    co_await lesson.Say("TUTORIAL_PUZZLE_NUMOFMOVE_001", {520, 150}, {}, lesson.MoveNum());
    co_await lesson.Mark(lesson.MoveNum(), {1.1f, 1.26f}); // includes the stage's sign at the top
    co_await lesson.Tap();
    // Replaces just the text, so the box around the number of moves stays for both.
    for (const char* text : {"TUTORIAL_PUZZLE_NUMOFMOVE_002", "TUTORIAL_PUZZLE_NUMOFMOVE_003"}) {
        co_await lesson.SayMore(text);
        co_await lesson.Tap();
    }
}

Routine Lessons::SlashMove(Lesson& lesson) {
    co_await lesson.Begin(Kind::SlashMove);
    co_await lesson.Say("TUTORIAL_PUZZLE_DIAGONAL_001", {-300, 180});
    co_await lesson.Mark({{7, 4}, {2, 2}});
    co_await lesson.Tap();
    // Set after the explanation is tapped away and before Move starts, so the state is already 1
    // while the player makes the diagonal move.
    lesson.State.mSTutorialState = 1;
    co_await lesson.Say("TUTORIAL_PUZZLE_DIAGONAL_002", {-300, 180}, {.HasMarker = false});
    // The swipe leads from {7, 4} to {8, 3}, the opposite corner of the 2 by 2 box marked above.
    co_await lesson.Move("TutorialHandSwipeRightDown", {7, 4});
    // Reached only after Move has returned, so not if the lesson ends while it waits for the
    // player.
    StageHooks::TellOfDiagonalsNext();
}

Routine Lessons::SlashMove2(Lesson& lesson) {
    co_await lesson.Begin(Kind::SlashMove2);
    co_await lesson.Say("TUTORIAL_PUZZLE_DIAGONAL_001", {-300, 180}, {.HasMarker = false});
    co_await lesson.Mark({{7, 4}, {3, 3}});
    co_await lesson.Move("TutorialHandSwipeLeftDown", {7, 4});
}
