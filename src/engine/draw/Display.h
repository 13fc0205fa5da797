#pragma once

#include "engine/values/Text.h"
#include "engine/values/Vector2Int.h"

namespace engine {

class Texture;

// The output of the program:
//     Display::Open("Tavro", Display::ChooseKind(argc, argv), Display::ChooseSize(argc, argv));
//     while (!FrameLoop::HasQuit()) {
//         Display::TakeEvents();
//         FrameLoop::Run(Pacing::AwaitFrame());
//     }
class Display {
public:
    enum class Kind : uint8_t {
        Window, // a desktop window, also on a virtual display
        Hidden, // off-screen, if there is no display
        None,   // no rendering
    };
    // Reads "--display=window", "hidden" or "none" from the command line. The default is a window.
    static Kind ChooseKind(int argc, const char* const* argv);
    // Reads "--size=720x1280" from the command line. The default is 1280 by 720.
    static Vector2Int ChooseSize(int argc, const char* const* argv);

    static void Open(const Text& title, Kind kind, Vector2Int size = {1280, 720});
    // Writes an error that the game can't show itself to standard error. With Kind::Window, also shows it in a message
    // box.
    static void Tell(const Text& title, const Text& message, Kind kind);
    // Sets the icon of the window, if there is one.
    static void SetIcon(const Texture& picture);
    static void Raise();
    // Processes the events of the window. Must also be called while the game is paused.
    static void TakeEvents();
};

} // namespace engine
