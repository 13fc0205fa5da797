#include "../ui/PopupTest.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/describe/Json.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "session/LoadWatch.h"

namespace {

struct LoadWatchTest : PopupTest {
    LoadWatch& Watch = GetLoadWatch();

    LoadWatchTest() {
        Data::UserData::Instance()->Load(true);
        const Ref<SceneObject> root = SceneObject::Create("UIRoot");
        for (const char* canvas : {"FrontCanvas", "NormalCanvas"})
            SceneObject::CreateRect(canvas, root->GetTransform())->AddComponent<Canvas>();
    }
    // Returns the steps of loading in the next analytics record, or an empty text.
    static Text Told() {
        auto& records = Data::UserData::Instance()->mActionLogSaves->mActionLogCertaintySendList;
        if (records.IsEmpty()) return "";
        const JsonValue record = Json::Parse(records.First()->flag_body);
        records.RemoveAt(0);
        return record["stage_id"].ToText();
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
    Watch.UpdateResearchBugInfo(300); // ignored, since nothing is loading
    Pass(15);
    EXPECT_EQ(Told(), "");

    Watch.StartResearchBugInfo();
    Watch.UpdateResearchBugInfo(899, "a");
    Watch.UpdateResearchBugInfo(900, "b");
    Pass(9);
    EXPECT_FALSE(Manager->CurrentPopup());
    Pass(15);
    EXPECT_EQ(Told(), "[10s]899：900：b：");
    EXPECT_EQ(Told(), "");
    Press("FrontCanvas/CommonPopup/Panel/Close");
    Frames(30);
    EXPECT_FALSE(Manager->CurrentPopup());
    Pass(12);
    EXPECT_EQ(Told(), "[10s]899：900：b：");
    Watch.ResetResearchBugInfo(); // as if the island was loaded after all
    Frames(30);
    EXPECT_FALSE(Manager->CurrentPopup());
    EXPECT_TRUE(Scenes::Find("UIRoot/NormalCanvas/PopupManager"));
}

// The time in which the player reads the error doesn't count.
TEST_F(LoadWatchTest, WaitsWhileThePlayerReadsOfALostConnection) {
    GetTables().mSettingManifest = New<SettingManifest>();
    GetTables().mSettingManifest->loadTimeoutToIsland = 10;
    Watch.StartResearchBugInfo();
    Watch.UpdateResearchBugInfo(300);
    const Ref<PopupBase> error = Open<PopupBase>("NetworkErrorPopup");
    Pass(15);
    EXPECT_EQ(Told(), "");
    EXPECT_EQ(Manager->CurrentPopup(), error);
    error->Close();
    Frames(30);
    Pass(15);
    EXPECT_EQ(Told(), "[10s]300：");
}

} // namespace
