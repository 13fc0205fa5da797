/*
 * Plays the server for the table of stage adjustments and checks which table the manager ends up
 * with: the new one, the old one after a useless answer, or the backup when the stored file is
 * damaged. Both tests go the same way, from a prepared answer through Request() to LoadLatest()
 * and a lookup by stage.
 */
#include "design/puzzle/StageAdjustManager.h"

#include "core/device/ZUNBridge.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"

namespace {

struct StageAdjustManagerTest : GameTest {
    StageAdjustManagerTest() { Settings::Load(Folders::Package() + "/settings.ini"); }

    // The answer comes later than the call, so this runs the game until the manager's flag falls.
    void Request() {
        const Ref<StageAdjustManager> manager = StageAdjustManager::Instance();
        manager->RequestGetStageAdjust();
        RunUntil([&] { return !manager->IsRequesting; });
    }
    static int32_t MovesOf(int32_t stage) {
        const auto entry = StageAdjustManager::Instance()->GetStageAdjustData(stage);
        // A missing entry reads as 0, so the tests expect other numbers.
        return entry ? entry->adjustmovenum : 0;
    }
};

TEST_F(StageAdjustManagerTest, FollowsTheServer) {
    Web.On("/StageAdjust/move_adjust.json", {.Body = R"({"adjustlist": [{"stageid": 5, "adjustmovenum": -3},
        {"stageid": 5, "adjustmovenum": 9}, {"stageid": 6, "adjustmovenum_absolute": 30}]})"});
    EXPECT_FALSE(StageAdjustManager::Instance()->LoadLatest());
    Request();
    EXPECT_TRUE(StageAdjustManager::Instance()->LoadLatest());
    EXPECT_EQ(MovesOf(5), -3) << "the first entry of a stage counts";
    EXPECT_EQ(StageAdjustManager::Instance()->GetStageAdjustData(6)->adjustmovenum_absolute, 30);

    // Version 7 in the manifest moves the request to move_adjust_v7.json, whose answer here is no
    // JSON.
    GetTables().mSettingManifest = New<SettingManifest>(SettingManifest{.moveAdjustVersion = 7});
    Web.On("/StageAdjust/move_adjust_v7.json", {.Body = "<html>sorry</html>"});
    Request();
    EXPECT_FALSE(StageAdjustManager::Instance()->LoadLatest());
    EXPECT_EQ(MovesOf(5), -3) << "the table stays";
}

TEST_F(StageAdjustManagerTest, FallsBackOnItsBackup) {
    Web.On("/StageAdjust/", {.Body = R"({"adjustlist": [{"stageid": 5, "adjustmovenum": 2}]})"});
    Request();
    Request(); // stores the first table as a backup
    // With this file spoilt, LoadLatest() can only succeed through the backup.
    Files::Write(ZUNBridge::getDataPath() + "/StageAdjust/move_adjust.byte", "damaged");
    EXPECT_TRUE(StageAdjustManager::Instance()->LoadLatest());
    EXPECT_EQ(MovesOf(5), 2);
}

} // namespace
