// Lessons about the rush: its gauge, its rules and its end.
#include "assets/AddressableKeyEnum.h"
#include "engine/async/Wait.h"
#include "puzzle/hud/NNRComboGauge.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/lessons/Lesson.h"
#include "puzzle/lessons/Lessons.h"

using Kind = Lesson::Kind;
namespace Key = AddressableKeyEnum;

namespace {

constexpr Lesson::Look Plain{.HasMarker = false};

Routine Read(Lesson& lesson) {
    // Counts real time, because the gauge lesson calls this after Freeze.
    co_await RealSeconds(0.5); // so that nobody taps the text away before reading it
    co_await lesson.Tap();
}

} // namespace

Routine Lessons::RireRireRushGauge(Lesson& lesson) {
    co_await lesson.Begin(Kind::RireRireRushGauge);
    co_await lesson.Say("TUTORIAL_PUZZLE_NEWRIRERIRE_001", {200, 0}, Plain);
    co_await lesson.Mark({{5, 2}, {3, 2}});
    co_await lesson.Move("TutorialHandSwipeDown", {7, 2});
    co_await lesson.Rolled();
    const Ref<SceneObject> gauge = lesson.ComboGauge();
    // The gauge is tested first, since View() is null while the stage runs without graphics. If
    // the gauge isn't showing, the explanation is left out and the lesson still ends normally.
    if (gauge && lesson.View()->ComboGauge->IsShowing()) {
        lesson.Freeze();
        lesson.State.mSTutorialState = 2;
        co_await lesson.Say("TUTORIAL_PUZZLE_NEWRIRERIRE_002", {0, 300}, Plain);
        co_await lesson.Circle(gauge);
        co_await Read(lesson);
        co_await lesson.Say("TUTORIAL_PUZZLE_NEWRIRERIRE_003", {0, 300}, Plain);
        co_await Read(lesson);
        // Replaces the circle, so the third text points to a part of the gauge instead of the
        // whole.
        co_await lesson.Cover(gauge, Key::TutorialComboGaugeAtariMasu);
        co_await lesson.Say("TUTORIAL_PUZZLE_NEWRIRERIRE_008", {0, 330}, Plain);
        co_await Read(lesson);
        lesson.Close();
        // Must come before Settle, which waits for a board at rest and could wait in vain while
        // the game is frozen.
        lesson.Thaw();
    }
    co_await lesson.Settle();
}

Routine Lessons::RireRireRush(Lesson& lesson) {
    co_await lesson.Begin(Kind::RireRireRush);
    co_await lesson.Say("TUTORIAL_PUZZLE_NEWRIRERIRE_004", {0, -300}, {.HasMarker = false, .HasFilter = true});
    co_await Read(lesson);
    // Pairs each text with its picture, so that both change together while the window stays.
    for (const auto& [text, picture] : {std::pair("TUTORIAL_PUZZLE_NEWRIRERIRE_005", "image_tutorial_nnr_2"),
                                        std::pair("TUTORIAL_PUZZLE_NEWRIRERIRE_006", "image_tutorial_nnr_3")}) {
        co_await lesson.SayMore(text);
        co_await lesson.Show(picture, {0, 150});
        co_await Read(lesson);
    }
}

Routine Lessons::RireRireRushLimit(Lesson& lesson) {
    // Passes 0 instead of the default of 1 second.
    co_await lesson.Begin(Kind::RireRireRushLimit, 0);
    // Called once for both texts, because Plain asks for no filter of its own.
    co_await lesson.Darken();
    for (const char* text : {"TUTORIAL_PUZZLE_RIRERIRE_LIMIT_001", "TUTORIAL_PUZZLE_RIRERIRE_LIMIT_002"}) {
        co_await lesson.Say(text, {}, Plain);
        co_await Read(lesson);
    }
}
