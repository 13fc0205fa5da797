#pragma once

#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "save/UserData.h"
#include "session/MasterDataLoader.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/PopupManager.h"

// Base class for tests of dialogs: a canvas, the game's content, texts and tables, and a new player.
template <class Base>
struct WithPopups : Base {
    using Base::RunUntil;
    Ref<PopupManager> Manager;

    WithPopups() {
        if constexpr (std::is_same_v<Base, GameTest>) Settings::Load(Folders::Package() + "/settings.ini");
        OpenCanvas();
    }

    // Creates the canvas. Call it again after a restart.
    void OpenCanvas() {
        const Ref<SceneObject> canvas = SceneObject::CreateRect("Canvas");
        canvas->AddComponent<Canvas>();
        Manager = SceneObject::CreateRect("PopupManager", canvas->GetTransform())->AddComponent<PopupManager>();
        StartProcessTask(AddressablePseudo::Instance()->Init());
        Reach([] { return AddressablePseudo::Instance()->IsInitialised(); });
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        Reach([] { return LocalizeManager::IsLoaded(); });
        Reach([] { return UserDataManager::Instance()->IsInitilized; }); // loads the save
        const auto tables = StartProcessTask(MasterDataLoader::LoadBuiltIn());
        Reach([&] { return !tables.IsRunning(); });
    }

    // Waits for a condition. With a real server, frames must take as long as its responses.
    void Reach(const std::function<bool()>& test) {
        if constexpr (requires { this->Await(test); }) this->Await(test);
        else RunUntil(test);
    }

    // Opens a dialog and waits until it can be used.
    template <class T>
    Ref<T> Open(const char* address, std::function<void(const Ref<T>&)> fill = {}) {
        Ref<T> shown;
        Manager->Show<T>(Text(address), PopupManager::CloseType::Close, {Process, [&](const Ref<T>& popup) {
                                                                             if (fill) fill(popup);
                                                                             shown = popup;
                                                                         }});
        RunUntil([&] { return shown && shown->IsPlayable(); });
        return shown;
    }

    // Opens a dialog by its own function, and waits until it can be used. The task returns the player's answer.
    template <class T>
    StartedTask<T> Ask(Task<T> dialog) {
        const StartedTask<T> asked = StartProcessTask(std::move(dialog));
        RunUntil([&] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            return front && front->IsPlayable();
        });
        return asked;
    }
};

struct PopupTest : WithPopups<GameTest> {};
