#pragma once

#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "engine/async/WorkerPool.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/Driver.h"
#include "engine/ui/Canvas.h"
#include "save/UserData.h"
#include "session/MasterDataLoader.h"
#include "ui/dialogs/CommonPopup.h"

#include <chrono>
#include <thread>

// A window in which dialogs open and are drawn, with the content and the tables of the game.
struct DialogScreen : engine::Driver {
    DialogScreen() {
        Settings::Load(Folders::Package() + "/settings.ini");
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(1280, 720));
        const Ref<SceneObject> canvas = SceneObject::CreateRect("Canvas");
        canvas->AddComponent<Canvas>();
        const Ref<SceneObject> dialogs = SceneObject::CreateRect("PopupManager", canvas->GetTransform());
        dialogs->GetRect()->SetSizeDelta({1920, 1080});
        dialogs->AddComponent<PopupManager>();
        const auto start = StartProcessTask(AddressablePseudo::Instance()->Init());
        RunUntil([&] { return !start.IsRunning(); }, 10000);
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        Data::UserData::Instance()->Load(true);
        const auto tables = StartProcessTask(MasterDataLoader::LoadBuiltIn());
        RunUntil([&] { return !tables.IsRunning(); }, 10000);
    }

    // As in the game: the workers go on while the pictures are drawn, 60 a second.
    static void PlayUntil(const std::function<bool()>& test) {
        constexpr std::chrono::microseconds Frame(16667);
        KeepWorkersInOrder(false);
        while (!test()) {
            const auto next = std::chrono::steady_clock::now() + Frame;
            FrameLoop::Run(std::chrono::duration<float>(Frame).count());
            std::this_thread::sleep_until(next);
        }
        KeepWorkersInOrder(true);
    }

    // So that what all dialogs share is loaded.
    void ShowAnother() {
        const auto other = StartProcessTask(CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "A", "B"));
        RunUntil([] { return PopupManager::Instance()->GetActivePopupCount() > 0; });
        Frames(30);
        PopupManager::Instance()->CloseAll();
        Frames(30);
    }
};
