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

// A window in which dialogs are opened and rendered, with the game's content and tables.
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

    // Runs 60 frames per second until the test succeeds. As in the game, worker threads run in parallel.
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

    // Opens and closes another dialog, so that the resources shared by all dialogs are loaded.
    void ShowAnother() {
        const auto other = StartProcessTask(CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "A", "B"));
        RunUntil([] { return PopupManager::Instance()->GetActivePopupCount() > 0; });
        Frames(30);
        PopupManager::Instance()->CloseAll();
        Frames(30);
    }
};
