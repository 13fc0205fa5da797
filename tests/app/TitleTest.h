#pragma once

#include "../server/LocalServerTest.h"
#include "app/ServiceState.h"
#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "engine/frame/Application.h"
#include "engine/objects/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/dialogs/PopupManager.h"

// Starts the whole game, and goes from the splash to the title and further.
struct TitleTest : LocalServerTest {
    using State = GameStateManager::GameStateType;

    // From then on hooks can be replaced.
    void Begin() {
        Application::Start("GameStateMain");
        Await([] { return GameStateManager::IsExist(); });
    }
    static bool IsIn(State state) {
        const Ref<GameStateManager> manager = GameStateManager::Instance();
        return manager->CurrentState == state && !manager->IsBusy();
    }
    static bool CanPlay() {
        const Ref<SceneObject> play = Scenes::Find("DefaultCanvas/TitleScreen/Play");
        return IsIn(State::Title) && play && play->GetComponent<CanvasGroup>()->Alpha() == 1;
    }
    // Goes on until the test holds. Terms that lie in the way are agreed to.
    void Await(const std::function<bool()>& test, std::source_location place = std::source_location::current()) {
        const auto isAsked = [] { return IsFront("SetUpTermsOfServicePopup"); };
        while (true) {
            LocalServerTest::Await([&] { return test() || isAsked(); }, place);
            if (test()) return;
            Press("SetUpTermsOfServicePopup/Panel/Buttons/Agree");
        }
    }
    // The player can use this dialog, and nothing covers it.
    static bool IsFront(const char* dialog) {
        if (!PopupManager::IsExist()) return false;
        const Ref<PopupBase> popup = PopupManager::Instance()->CurrentPopup();
        return popup && popup->Id() == dialog && popup->IsPlayable() && !GameStateManager::Instance()->IsBusy() &&
               !Scenes::Find("UIRoot/SplashCanvas/Splash");
    }
    // Waits for a dialog that nothing covers and presses one of its buttons.
    void Answer(const char* dialog, const char* button) {
        Await([&] { return IsFront(dialog); });
        Frames(15); // clicks keep their distance
        Press((Text(dialog) + "/" + button).View());
    }
    // Lets the dialog do it that asks about it.
    void Download() {
        Answer("AssetsDLPopup", "Panel/Buttons/DL");
        FinishDownload();
    }
    void FinishDownload() {
        constexpr const char* Done = "UIRoot/NormalCanvas/PopupManager/AssetsDLPopup/Panel/Buttons/OK";
        Await([] { return static_cast<bool>(Scenes::Find(Done)); });
        Press(Done);
    }
};
