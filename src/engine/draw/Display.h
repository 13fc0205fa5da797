#pragma once

#include "engine/values/Text.h"
#include "engine/values/Vector2Int.h"

namespace engine {

class Texture;

// Where the program shows its pictures:
//     Display::Open("Tavro", Display::ChooseKind(argc, argv), Display::ChooseSize(argc, argv));
//     while (!FrameLoop::HasQuit()) {
//         Display::TakeEvents();
//         FrameLoop::Run(Pacing::AwaitFrame());
//     }
class Display {
public:
    enum class Kind : uint8_t {
        Window, // on a desktop, or a virtual one
        Hidden, // in memory, where there is no display
        None,   // nothing is drawn
    };
    // "--display=window", "hidden" or "none" on the command line; a window otherwise.
    static Kind ChooseKind(int argc, const char* const* argv);
    // "--size=720x1280" on the command line; 1280 by 720 otherwise.
    static Vector2Int ChooseSize(int argc, const char* const* argv);

    static void Open(const Text& title, Kind kind, Vector2Int size = {1280, 720});
    // In a box of the desktop's own, for what the program can't show itself; on the error output too.
    static void Tell(const Text& title, const Text& message, Kind kind);
    // Of the window, where there is one.
    static void SetIcon(const Texture& picture);
    static void Raise();
    // What the player did with the window. Also while the game is paused.
    static void TakeEvents();
};

} // namespace engine
