#include "core/Prelude.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/testing/GameTest.h"

struct ContentTest : GameTest {};

// A misspelt field or a missing picture is logged, which fails this test.
TEST_F(ContentTest, EverySceneLoadsAndRuns) {
    for (const Text& file : Files::FindFiles(Folders::Package() + "/resources/Scenes", "*.scene")) {
        const Text name = Files::NameOf(file).Replace(".scene", "");
        const SceneOperation loading = Scenes::LoadAlone(name);
        RunUntil([&] { return loading.IsDone(); });
        EXPECT_EQ(Scenes::Active()->Name(), name);
        Frames(10);
    }
}
