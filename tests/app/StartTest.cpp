#include "app/GameMain.h"
#include "app/GameStateManager.h"
#include "app/MasterDataLoader.h"
#include "design/DesignTables.h"
#include "engine/frame/Application.h"
#include "engine/testing/GameTest.h"
#include "engine/web/ScriptedWeb.h"

namespace {

struct StartTest : GameTest {
    ScriptedWeb Web;
};

TEST_F(StartTest, LeadsToTheTitle) {
    Application::Start("GameStateMain");
    RunUntil([] { return GameStateManager::Instance()->IsInitilized; }, 10000);
    RunUntil([] { return !GameStateManager::Instance()->IsBusy(); }, 10000);
    EXPECT_TRUE(MasterDataLoader::IsBuiltInDataLoaded);
    EXPECT_TRUE(GetTables().mShopItemDatas);
    RunUntil([] { return Scenes::Find("UIRoot/SplashCanvas/Splash") == nullptr; }, 10000);
    Press("DefaultCanvas/TitleScreen/Play");
}

} // namespace
