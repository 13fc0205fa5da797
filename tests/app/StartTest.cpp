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
#include "server/ServerHooks.h"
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

// The game waits for the player's answer behind a covered screen, so the dialog must lie over the cover.
TEST_F(StartTest, AsksAboutALostConnectionBetweenTwoStates) {
    GameStateManager::Instance()->SetNextGameState(State::Puzzle);
    Frames(2);
    bool triesAgain = false;
    GetServerHooks().ShowErrorDialog(
        FailedDialogType::Retry, 0, "", [&] { triesAgain = true; }, [] {});
    Frames(200);
    EXPECT_TRUE(GameStateManager::Instance()->IsBusy());
    Press("NetworkErrorFirstPopup/Panel/Buttons/Retry");
    EXPECT_TRUE(triesAgain);
    RunUntil([] { return IsIn(State::Puzzle); });
}

TEST_F(StartTest, StartsOverAgainAndAgain) {
    for (int i = 0; i < 3; ++i) {
        GameStateTransition::Restart();
        RunUntil([] { return !GameStateManager::Instance()->mUIRoot; }, 10000);
        RunUntil([] { return IsIn(State::Title); }, 10000);
    }
}

} // namespace
