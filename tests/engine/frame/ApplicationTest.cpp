/*
 * Checks that starting the application resets static values and runs the start hooks once, each at
 * its stage, which the hooks record in a shared story.
 */
#include "engine/frame/Application.h"

#include "../assets/TestResources.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

Static<int> s_Lives{3};
Static<std::string> s_Story;

const StartHook s_Before(StartStage::BeforeFirstScene, [] { s_Story += std::to_string(s_Lives) + " "; });
const StartHook s_After(StartStage::FirstSceneLoaded, [] { s_Story += Scenes::Active()->Name().Str() + " "; });

struct ApplicationTest : GameTest {
    TestResources Files;
};

TEST_F(ApplicationTest, StartsWithFreshStaticsAndTellsWhenTheFirstSceneIsThere) {
    Files.Add("Scenes/Port.scene", ByteView(Text("[]")));
    // Start must undo this: the first hook would otherwise write 0 instead of the initial 3.
    s_Lives = 0;
    Application::Start("Port");
    EXPECT_EQ(s_Story, "3 ");
    Frames(3);
    EXPECT_EQ(s_Story, "3 Port ");
    // Loading the scene again isn't a start, so the story stays the same.
    Scenes::LoadAlone("Port");
    Frames(3);
    EXPECT_EQ(s_Story, "3 Port ");
}

} // namespace
} // namespace engine
