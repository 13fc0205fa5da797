#include "core/Prelude.h"
#include "engine/draw/Display.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/frame/Application.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/FrameWatch.h"
#include "engine/frame/Pacing.h"
#include "engine/platform/Device.h"
#include "engine/platform/OnlyRun.h"
#include "engine/sound/Speakers.h"

#include <cstdio>

int main(int argc, char** argv) {
    OnlyRun run;
    try {
        Settings::Load(Settings::ChooseFile(argc, argv, "TAVRO_SETTINGS"));
        Folders::Use(Folders::HomeOf("tavro"));
        // Desktops open a link by starting the game with it.
        for (int i = 1; i < argc; ++i)
            if (*argv[i] != '-') Device::Get().StartLink = argv[i];
        if (!run.Begin(Device::Get().StartLink)) {
            std::fprintf(stderr, "Tavro is running already.\n");
            return 0;
        }
        Display::Open("Tavro", Display::ChooseKind(argc, argv));
    } catch (const Error& error) {
        std::fprintf(stderr, "Tavro can't start: %s\n", error.what());
        return 1;
    }
    Speakers::Open();
    Application::Start("GameStateMain");
    const FrameWatch watch;
    while (!FrameLoop::HasQuit()) {
        Display::TakeEvents();
        run.TakeLinks();
        FrameLoop::Run(Pacing::AwaitFrame());
    }
    Application::End();
}
