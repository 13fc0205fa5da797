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

// A canvas on which dialogs open, with the game's content, texts and tables, and a new player.
template <class Base>
struct WithPopups : Base {
    using Base::RunUntil;
    Ref<PopupManager> Manager;

    WithPopups() {
        if constexpr (std::is_same_v<Base, GameTest>) Settings::Load(Folders::Package() + "/settings.ini");
        OpenCanvas();
    }

    // Also after a restart.
    void OpenCanvas() {
        const Ref<SceneObject> canvas = SceneObject::CreateRect("Canvas");
        canvas->AddComponent<Canvas>();
        Manager = SceneObject::CreateRect("PopupManager", canvas->GetTransform())->AddComponent<PopupManager>();
        StartProcessTask(AddressablePseudo::Instance()->Init());
        Reach([] { return AddressablePseudo::Instance()->IsInitialised(); });
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        Reach([] { return LocalizeManager::IsLoaded(); });
        Reach([] { return UserDataManager::Instance()->IsInitilized; }); // it loads the save
        const auto tables = StartProcessTask(MasterDataLoader::LoadBuiltIn());
        Reach([&] { return !tables.IsRunning(); });
    }

    // Over a real connection frames take as long as the server.
    void Reach(const std::function<bool()>& test) {
        if constexpr (requires { this->Await(test); }) this->Await(test);
        else RunUntil(test);
    }

    // Opens it and waits until the player can use it.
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

    // Shows a dialog by its own Show, and waits until the player can use it. What it answers is the task's result.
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
