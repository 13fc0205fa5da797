#include "core/Prelude.h"
#include "development/TemplateViewer.h"
#include "engine/assets/Resources.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/frame/Application.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/FrameWatch.h"
#include "engine/frame/Pacing.h"
#include "engine/platform/Device.h"
#include "engine/platform/Notifications.h"
#include "engine/platform/OnlyRun.h"
#include "engine/sound/Speakers.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "social/UserDataManager.h"

#include <chrono>
#include <csignal>
#include <cstdio>

#ifdef __GLIBC__
#include <malloc.h>
#endif

// A whole save. Whether the game can unpack itself is asked later, when it knows how much is left.
constexpr int64_t LeastSpace = 8 << 20;

constexpr const char* Usage =
    R"(play [--size=<width>x<height>] [--display=hidden|none] [--settings=<file>] [<link>]
    --size      of the window; 720x1280 is a tall one
    --display   plays without a window, with pictures or without any
    --settings  the addresses and keys in place of content/settings.ini; no server is started then
    <link>      opens something in the game: tavro://open?campaign=SerialCode&scode=CATNAP
)";

static void Quit(int signal) {
    if (signal == SIGINT) std::signal(SIGINT, SIG_DFL); // a second Ctrl+C ends a game that hangs
    FrameLoop::RequestQuit();
}

// Otherwise the process would end at once, without saving a stage that is just being won. Ignored signals stay ignored.
static void QuitOnSignals() {
    for (const int number : {SIGHUP, SIGINT, SIGTERM}) // the terminal is closed, Ctrl+C, the end of the session
        if (std::signal(number, &Quit) == SIG_IGN) std::signal(number, SIG_IGN);
}

// True while the server gets the last records, or the last copy of the save.
static bool IsSending() {
    if (UserDataManager::IsExist() && UserDataManager::Instance()->IsUploading()) return true;
    if (Data::UserData::IsDisposed()) return false; // its files can't be read, and the game has said so
    const Shared<Data::User::ActiionLogSaves> records = Data::UserData::Instance()->mActionLogSaves;
    return records && records->IsSending();
}

int main(int argc, char** argv) {
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // else it would keep the room of large pictures for later ones
#endif
    for (int i = 1; i < argc; ++i)
        if (argv[i] == std::string_view("--help")) {
            std::fputs(Usage, stdout);
            return 0;
        }
    OnlyRun run;
    Display::Kind display = Display::Kind::Window;
    const bool isViewer = TemplateViewer::ReadOptions(argc, argv);
    try {
        display = Display::ChooseKind(argc, argv);
        Settings::Load(Settings::ChooseFile(argc, argv, "TAVRO_SETTINGS"));
        Folders::Use(Folders::HomeOf(isViewer ? "tavro-viewer" : "tavro"));
        // Desktops open a link by starting the game with it.
        for (int i = 1; i < argc; ++i)
            if (*argv[i] != '-') Device::Get().StartLink = argv[i];
        if (!isViewer && !run.Begin(Device::Get().StartLink)) {
            std::fprintf(stderr, "Tavro is running already.\n");
            return 0;
        }
        Folders::FinishDeleting();
        if (Device::Get().FreeSpace(Folders::Data().View()) < LeastSpace)
            ThrowError(ErrorKind::Io, "The disk is full. Please free some space in " + Folders::Data().Str() + ".");
        Display::Open("Tavro", display, Display::ChooseSize(argc, argv));
        if (const Shared<Texture> icon = Resources::Load<Texture>("Icon")) Display::SetIcon(*icon);
    } catch (const Error& error) {
        Display::Tell("Tavro can't start", error.what(), display);
        return 1;
    }
    const bool isPlayed = !isViewer && display == Display::Kind::Window; // by whoever sits at this desktop
    if (isPlayed) Notifications::TakeBack();
    Speakers::Open();
    Application::Start(isViewer ? TemplateViewer::SceneName : "GameStateMain");
    QuitOnSignals();
    const FrameWatch watch;
    while (!FrameLoop::HasQuit()) {
        Display::TakeEvents();
        if (run.TakeLinks()) Display::Raise(); // whoever starts the game again looks for it
        FrameLoop::Run(Pacing::AwaitFrame());
    }
    // The next start would send records again whose response was missed. The save may be needed on another computer.
    const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    while (IsSending() && std::chrono::steady_clock::now() < latest) FrameLoop::Run(Pacing::AwaitFrame());
    if (isPlayed) Notifications::Get().HandOver();
    Application::End();
    Folders::FinishDeleting();
    return TemplateViewer::LacksPicture();
}
