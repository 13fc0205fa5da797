#include "../ui/PopupTest.h"
#include "app/LoadWatch.h"
#include "core/Hooks.h"
#include "design/DesignTables.h"
#include "design/SettingManifest.h"

namespace {

struct LoadWatchTest : PopupTest {
    LoadWatch& Watch = GetLoadWatch();
    std::string Log;

    LoadWatchTest() {
        const Ref<SceneObject> root = SceneObject::Create("UIRoot");
        for (const char* canvas : {"FrontCanvas", "NormalCanvas"})
            SceneObject::CreateRect(canvas, root->GetTransform())->AddComponent<Canvas>();
        GetHooks().LogStalledLoad = [this](int64_t steps, const Text& text) {
            Log += std::to_string(steps) + " " + std::string(text.View()) + "\n";
        };
    }
    void Pass(float seconds) {
        for (; seconds > 0; --seconds) {
            Watch.Update();
            Frames(1, 1);
        }
        Frames(30);
    }
};

TEST_F(LoadWatchTest, AsksAgainAfterAsLongATime) {
    GetTables().mSettingManifest = New<SettingManifest>();
    GetTables().mSettingManifest->loadTimeoutToIsland = 10;
    Watch.UpdateResearchBugInfo(300); // nothing has begun
    Pass(15);
    EXPECT_EQ(Log, "");

    Watch.StartResearchBugInfo();
    Watch.UpdateResearchBugInfo(899, "a");
    Watch.UpdateResearchBugInfo(900, "b");
    Pass(9);
    EXPECT_FALSE(Manager->CurrentPopup());
    Pass(15);
    EXPECT_EQ(Log, "2 [10s]899：900：b：\n");
    Press("FrontCanvas/CommonPopup/Panel/Close");
    Frames(30);
    EXPECT_FALSE(Manager->CurrentPopup());
    Pass(12);
    EXPECT_EQ(Log, "2 [10s]899：900：b：\n2 [10s]899：900：b：\n");
    Watch.ResetResearchBugInfo(); // the island has come after all
    Frames(30);
    EXPECT_FALSE(Manager->CurrentPopup());
    EXPECT_TRUE(Scenes::Find("UIRoot/NormalCanvas/PopupManager"));
}

} // namespace
