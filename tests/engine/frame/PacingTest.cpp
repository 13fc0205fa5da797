/*
 * Checks that drawing can be limited to every n-th frame, while a frame that someone waits to
 * capture is drawn regardless.
 */
#include "engine/frame/Pacing.h"

#include "engine/async/Routine.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/SceneObject.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct PacingTest : GameTest {};

int s_Drawn;
// Runs only in frames that are drawn, and so counts them.
const FrameHook s_Count(FrameStep::Drawing, [] { ++s_Drawn; }, 100);

struct Photographer : Component {
    Routine Capture() { co_await EndOfFrame(); }
};

TEST_F(PacingTest, DrawsEveryThirdFrameAndThoseThatAreCaptured) {
    Pacing::SetDrawInterval(3);
    s_Drawn = 0;
    Frames(6);
    // One frame in three is drawn, 6 / 3 = 2.
    EXPECT_EQ(s_Drawn, 2);
    const Ref<Photographer> photographer = SceneObject::Create("photographer")->AddComponent<Photographer>();
    for (int i = 0; i < 3; ++i) {
        // Waiting for the end of the frame demands a picture, so all three frames are drawn, which
        // makes 2 + 3 = 5.
        photographer->StartRoutine(photographer->Capture());
        Frames();
    }
    EXPECT_EQ(s_Drawn, 5);
}

} // namespace
} // namespace engine
