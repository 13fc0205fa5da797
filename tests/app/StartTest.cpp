#include "app/GameMain.h"
#include "app/GameStateManager.h"
#include "app/GameStateTransition.h"
#include "app/MasterDataLoader.h"
#include "design/DesignTables.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/frame/Application.h"
#include "engine/testing/GameTest.h"
#include "engine/web/ScriptedWeb.h"
#include "ui/PopupManager.h"

namespace {

using State = GameStateManager::GameStateType;

struct StartTest : GameTest {
    ScriptedWeb Web;

    StartTest() {
        Settings::Load(Folders::Package() + "/settings.ini");
        Application::Start("GameStateMain");
        RunUntil([] { return IsIn(State::Title); }, 10000);
        RunUntil([] { return !Scenes::Find("UIRoot/SplashCanvas/Splash"); }, 10000);
    }
    static bool IsIn(State state) {
        const Ref<GameStateManager> manager = GameStateManager::Instance();
        return manager->CurrentState == state && !manager->IsBusy();
    }
};

TEST_F(StartTest, LeadsToTheTitleAndToPlay) {
    EXPECT_TRUE(MasterDataLoader::IsBuiltInDataLoaded);
    EXPECT_TRUE(GetTables().mShopItemDatas);
    Press("DefaultCanvas/TitleScreen/Play");
    RunUntil([] { return IsIn(State::Puzzle); });
    RunUntil([] {
        return PopupManager::Instance()->CurrentPopup() && PopupManager::Instance()->CurrentPopup()->IsPlayable();
    });
    Press("CommonPopupMini/Panel/Buttons/OK");
    RunUntil([] { return IsIn(State::Title); });
}

TEST_F(StartTest, StartsOverAgainAndAgain) {
    for (int i = 0; i < 3; ++i) {
        GameStateTransition::Restart();
        RunUntil([] { return !GameStateManager::Instance()->mUIRoot; }, 10000);
        RunUntil([] { return IsIn(State::Title); }, 10000);
    }
}

} // namespace
