#include "../server/LocalServerTest.h"
#include "app/GameStateManager.h"
#include "app/GameStateTransition.h"
#include "app/ServiceState.h"
#include "design/DesignTables.h"
#include "engine/frame/Application.h"
#include "engine/objects/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "server/ServerHooks.h"
#include "ui/PopupManager.h"

namespace {

using State = GameStateManager::GameStateType;

struct StartTest : LocalServerTest {
    static bool IsIn(State state) {
        const Ref<GameStateManager> manager = GameStateManager::Instance();
        return manager->CurrentState == state && !manager->IsBusy();
    }
    static bool CanPlay() {
        const Ref<SceneObject> play = Scenes::Find("DefaultCanvas/TitleScreen/Play");
        return IsIn(State::Title) && play && play->GetComponent<CanvasGroup>()->Alpha() == 1;
    }
    static bool IsOpen(const char* dialog) {
        const Ref<PopupBase> popup = PopupManager::Instance()->CurrentPopup();
        return popup && popup->Id() == dialog && popup->IsPlayable();
    }
};

TEST_F(StartTest, LeadsToTheTitleAndToPlay) {
    for (const char* player : {"new", "returning"}) {
        SCOPED_TRACE(player);
        Application::Start("GameStateMain");
        Await(CanPlay);
        EXPECT_TRUE(GetTables().mShopItemDatas);
        EXPECT_FALSE(GetService().OfflineMode);
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return IsIn(State::Puzzle) && IsOpen("CommonPopupMini"); });
        Press("CommonPopupMini/Panel/Buttons/OK");
        Await(CanPlay);
        Restart();
    }
}

// The game waits for the player's answer behind a covered screen, so the dialog must lie over the cover.
TEST_F(StartTest, AsksAboutALostConnectionBetweenTwoStates) {
    Application::Start("GameStateMain");
    Await(CanPlay);
    GameStateManager::Instance()->SetNextGameState(State::Puzzle);
    Frames(2);
    bool triesAgain = false;
    GetServerHooks().ShowErrorDialog(
        FailedDialogType::Retry, 0, "", [&] { triesAgain = true; }, [] {});
    Frames(200);
    EXPECT_TRUE(GameStateManager::Instance()->IsBusy());
    Press("NetworkErrorPopup/Panel/Buttons/Retry");
    EXPECT_TRUE(triesAgain);
    RunUntil([] { return IsIn(State::Puzzle); });
}

TEST_F(StartTest, StartsOverAgainAndAgain) {
    Application::Start("GameStateMain");
    Await(CanPlay);
    for (int i = 0; i < 3; ++i) {
        GameStateTransition::Restart();
        Await([] { return !GameStateManager::Instance()->mUIRoot; });
        Await(CanPlay);
    }
}

} // namespace
