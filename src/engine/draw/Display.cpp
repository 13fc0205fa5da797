/*
 * Turns command line options into an output and forwards window requests to it. ChooseKind and
 * ChooseSize only read the arguments; their results go to Open, which installs the matching Gpu.
 * The icon, raise and event calls look up the window each time and do nothing without one, so
 * callers needn't know which kind was opened.
 */
#include "engine/draw/Display.h"

#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Window.h"
#include "engine/platform/Screen.h"
#include "engine/text/Parse.h"

#include <cstdio>

namespace engine {

Display::Kind Display::ChooseKind(int argc, const char* const* argv) {
    constexpr std::string_view Option = "--display=";
    Kind kind = Kind::Window;
    // Starts at 1 to skip the program name. Other arguments are ignored, and if the option is
    // repeated, the last one wins.
    for (int i = 1; i < argc; ++i) {
        const std::string_view argument = argv[i];
        if (!argument.starts_with(Option)) continue;
        const std::string_view wanted = argument.substr(Option.size());
        if (wanted == "window") kind = Kind::Window;
        else if (wanted == "hidden") kind = Kind::Hidden;
        else if (wanted == "none") kind = Kind::None;
        else ThrowError(ErrorKind::Argument, std::string(argument) + ": choose window, hidden or none");
    }
    return kind;
}

Vector2Int Display::ChooseSize(int argc, const char* const* argv) {
    constexpr std::string_view Option = "--size=";
    Vector2Int size = {1280, 720};
    for (int i = 1; i < argc; ++i) {
        const std::string_view argument = argv[i];
        if (!argument.starts_with(Option)) continue;
        const std::string_view wanted = argument.substr(Option.size());
        // "720x1280" is split at index 3. Without an x, the whole text is the width and the height
        // is empty, so it becomes 0 and is rejected below. Both limits keep substr from throwing
        // beyond the end.
        const size_t by = std::min(wanted.find('x'), wanted.size());
        size = {ParseOr<int>(wanted.substr(0, by), 0), ParseOr<int>(wanted.substr(std::min(by + 1, wanted.size())), 0)};
        if (size.x < 1 || size.y < 1)
            ThrowError(ErrorKind::Argument, std::string(argument) + ": such as --size=720x1280");
    }
    return size;
}

void Display::Open(const Text& title, Kind kind, Vector2Int size) {
    const auto [width, height] = size;
    if (kind == Kind::None) {
        Gpu::Reset();
        // No window exists here, so the size is stored directly; cameras without a target take
        // their pixel size and aspect from it.
        Screen::Get().Width = width;
        Screen::Get().Height = height;
    } else if (kind == Kind::Hidden) {
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(width, height));
    } else {
        Gpu::Use<GlGpu>(std::make_unique<Window>(title, width, height));
    }
}

void Display::Tell(const Text& title, const Text& message, Kind kind) {
    // Written for every kind and before the message box, so the text is already out while the box
    // waits.
    std::fprintf(stderr, "%s: %s\n", title.Str().c_str(), message.Str().c_str());
    if (kind == Kind::Window) Window::Tell(title, message);
}

void Display::SetIcon(const Texture& picture) {
    if (Window* window = Window::Open()) window->SetIcon(picture);
}

void Display::Raise() {
    if (Window* window = Window::Open()) window->Raise();
}

void Display::TakeEvents() {
    if (Window* window = Window::Open()) window->TakeEvents();
}

} // namespace engine
