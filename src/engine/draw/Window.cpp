/*
 * Opens an SDL window with an OpenGL ES 3 context and turns SDL's events into calls to Input and
 * FrameLoop. The constructor starts SDL's video part, creates window and context, and records the
 * size in Screen. TakeEvents drains the event queue: Take sorts the events, passes keys on to
 * TakeKey, and measures again through TakeSize when the size changes. SDL counts in points from
 * the upper left, while Screen and Input work in pixels from the lower left, so positions are
 * converted on the way. After the events, SDL's text input and screen saver are brought in line
 * with Input and Screen.
 */
#include "engine/draw/Window.h"

#include "engine/draw/Texture.h"
#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Screen.h"

#include <SDL.h>
#include <cstring>

namespace engine {

namespace {

constexpr int LeastWidth = 640, LeastHeight = 360; // texts would be illegible in a smaller window

// SDL keeps just its latest error message, so call this directly after the failed call, before
// another one can replace it.
[[noreturn]] void ThrowSdl(const char* what) {
    ThrowError(ErrorKind::NotSupported, std::string(what) + ": " + SDL_GetError());
}

// Shares the clipboard with other programs.
struct WindowDesktop : Desktop {
    void Tell(const Text& title, const Text& message) override { Window::Tell(title, message); }
    // SDL needs a terminating zero, which a string view doesn't guarantee, hence the temporary
    // string.
    void SetClipboard(std::string_view text) override { SDL_SetClipboardText(std::string(text).c_str()); }
    Text Clipboard() override {
        // SDL hands over this memory, and the caller has to release it with SDL_free.
        char* held = SDL_GetClipboardText();
        const Text text = held;
        SDL_free(held);
        return text;
    }
};

} // namespace

Window::Window(const Text& title, int width, int height) {
    // Otherwise SDL would also report touches as mouse events, and one touch would arrive twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    // Tells SDL that the program brings its own main function. It has to precede SDL_Init.
    SDL_SetMainReady();
    if (SDL_Init(SDL_INIT_VIDEO) != 0) ThrowSdl("no display");
    // Without a display, SDL offers drivers with invisible windows.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver == "offscreen" || driver == "dummy")
        ThrowError(ErrorKind::NotSupported, "there is no display; --display=hidden does without one");
    // The attributes apply to windows and contexts created later, so they have to be set before
    // both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_Rect room{0, 0, width, height};
    SDL_GetDisplayUsableBounds(0, &room); // keeps the window within a small screen
    // Shrinks both sides by the same factor and never enlarges. For example, 1600 x 900 in a room
    // of 800 x 600 gives min(1, 0.5, 0.67) = 0.5, thus 800 x 450.
    const float fit = std::min({1.0f, float(room.w) / float(width), float(room.h) / float(height)});
    width = int(float(width) * fit);
    height = int(float(height) * fit);
    m_Window = SDL_CreateWindow(title.Str().c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!m_Window) ThrowSdl("no window");
    // The size may already be below the least size on a small screen. Then it becomes the minimum
    // itself, so that the window isn't forced to grow beyond the screen.
    SDL_SetWindowMinimumSize(m_Window, std::min(LeastWidth, width), std::min(LeastHeight, height));
    m_Context = SDL_GL_CreateContext(m_Window);
    if (!m_Context) ThrowSdl("no OpenGL ES 3");
    SDL_GL_SetSwapInterval(1);
    // SDL may start with text input switched on. This matches the initial m_TakesText, from which
    // FollowTextField detects changes.
    SDL_StopTextInput();
    // Fills in Screen at once, so that its size doesn't depend on a first size event.
    TakeSize();
    Desktop::Use<WindowDesktop>().ProgramName = title;
    // Set only after everything that throws on failure, so Open never returns a window whose
    // constructor failed.
    s_Open = this;
    // If the display server disappears, its library ends the process at once. Then nothing can be cleaned up.
    [[maybe_unused]] static const int s_Hook = std::atexit([] {
        if (s_Open) std::_Exit(1);
    });
}

Window::~Window() {
    // Clearing it also disarms the exit hook, which would otherwise end the process with code 1.
    if (s_Open == this) s_Open = nullptr;
    SDL_GL_DeleteContext(m_Context);
    SDL_DestroyWindow(m_Window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Tell(const Text& title, const Text& message) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.Str().c_str(), message.Str().c_str(), nullptr);
}

void Window::SetIcon(const Texture& picture) {
    const int width = picture.Width(), height = picture.Height();
    const List<Color32> pixels = picture.ReadPixels();
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    if (!icon) return;
    // Copies row by row because the order is reversed: with a height of 4, row 0 of the icon comes
    // from row 3 of the picture. The surface's rows may also be padded, so they advance by pitch
    // and not by width.
    for (int y = 0; y < height; ++y) // our first row is the lowest
        std::memcpy(static_cast<uint8_t*>(icon->pixels) + static_cast<ptrdiff_t>(y) * icon->pitch,
                    pixels.Data() + static_cast<ptrdiff_t>(height - 1 - y) * width, sizeof(Color32) * width);
    SDL_SetWindowIcon(m_Window, icon);
    SDL_FreeSurface(icon);
}

void Window::Raise() {
    // Raising alone wouldn't bring back a minimised window.
    if (SDL_GetWindowFlags(m_Window) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(m_Window);
    SDL_RaiseWindow(m_Window);
}

void Window::SwitchFullScreen() {
    const bool isFull = SDL_GetWindowFlags(m_Window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
    // This mode keeps the desktop's resolution. The new size arrives later as a size event, which
    // leads to TakeSize.
    SDL_SetWindowFullscreen(m_Window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Window::Present() { SDL_GL_SwapWindow(m_Window); }

// A window 1280 points wide with 2560 pixels has 2 pixels per point. The lower limits of 1 keep
// the factor above zero, since FollowTextField divides by it. The factor comes from the width but
// serves for both axes.
void Window::TakeSize() {
    int points;
    Screen& screen = Screen::Get();
    SDL_GetWindowSize(m_Window, &points, nullptr);
    SDL_GL_GetDrawableSize(m_Window, &screen.Width, &screen.Height);
    screen.Width = std::max(1, screen.Width);
    screen.Height = std::max(1, screen.Height);
    m_PixelsPerPoint = static_cast<float>(screen.Width) / static_cast<float>(std::max(1, points));
}

// Flips the y axis: with 2 pixels per point and a height of 1440 pixels, (100, 50) becomes (200,
// 1340).
Vector2 Window::ToPixels(float x, float y) const {
    return {x * m_PixelsPerPoint, static_cast<float>(Screen::Get().Height) - y * m_PixelsPerPoint};
}

int Window::FingerOf(int64_t id, bool isNew) {
    const auto find = [&](int64_t one) {
        return std::find(m_Fingers.begin(), m_Fingers.end(), one) - m_Fingers.begin();
    };
    // A new touch looks for an unused place, marked -1, and a known one for its own id. With the
    // ids 5, -1, 7, a new touch gets number 1; if no place is free, the list grows.
    const auto place = static_cast<size_t>(find(isNew ? -1 : id));
    if (place == m_Fingers.size()) {
        if (!isNew) return -1;
        m_Fingers.push_back(id);
    }
    m_Fingers[place] = id;
    return static_cast<int>(place);
}

void Window::TakeEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) Take(event);
    FollowTextField();
    if (std::exchange(m_StaysOn, Screen::Get().StaysOn) != m_StaysOn)
        (m_StaysOn ? SDL_DisableScreenSaver : SDL_EnableScreenSaver)();
}

void Window::Take(const SDL_Event& event) {
    const bool isLeft = event.button.button == SDL_BUTTON_LEFT; // only the left button counts as a touch
    // SDL gives finger positions as fractions of the window from the upper left. At a height of
    // 1000, a y of 0.25 becomes 750. The lambda reads the finger part of the event, so call it for
    // finger events only.
    const auto touched = [&] {
        const Screen& screen = Screen::Get();
        return Vector2(event.tfinger.x * static_cast<float>(screen.Width),
                       (1 - event.tfinger.y) * static_cast<float>(screen.Height));
    };
    switch (event.type) {
        case SDL_QUIT: FrameLoop::RequestQuit(); break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
                case SDL_WINDOWEVENT_SIZE_CHANGED: TakeSize(); break;
                case SDL_WINDOWEVENT_MINIMIZED: FrameLoop::RequestPause(true); break;
                case SDL_WINDOWEVENT_RESTORED: FrameLoop::RequestPause(false); break;
                case SDL_WINDOWEVENT_FOCUS_GAINED: FrameLoop::RequestFocus(true); break;
                case SDL_WINDOWEVENT_FOCUS_LOST:
                    // The release of a held button or key may go to another program from now on,
                    // so it can't be waited for.
                    Input::CancelAll();
                    FrameLoop::RequestFocus(false);
                    break;
                default: break;
            }
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (isLeft)
                Input::Press(0, ToPixels(static_cast<float>(event.button.x), static_cast<float>(event.button.y)));
            break;
        case SDL_MOUSEBUTTONUP:
            if (isLeft) Input::Release(0);
            break;
        case SDL_MOUSEMOTION:
            Input::Move(0, ToPixels(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)));
            break;
        case SDL_MOUSEWHEEL: {
            int x, y;
            // The position is queried separately, as the wheel event is read just for its turn.
            SDL_GetMouseState(&x, &y);
            Input::TurnWheel(event.wheel.preciseY, ToPixels(static_cast<float>(x), static_cast<float>(y)));
            break;
        }
        case SDL_FINGERDOWN: Input::Press(FingerOf(event.tfinger.fingerId, true), touched()); break;
        case SDL_FINGERMOTION: Input::Move(FingerOf(event.tfinger.fingerId, false), touched()); break;
        case SDL_FINGERUP:
            if (const int finger = FingerOf(event.tfinger.fingerId, false); finger >= 0) {
                Input::Release(finger);
                // Frees the number for a later touch. The place isn't erased, because that would
                // renumber the fingers behind it.
                m_Fingers[static_cast<size_t>(finger)] = -1;
            }
            break;
        case SDL_TEXTINPUT: Input::Type(event.text.text); break;
        case SDL_TEXTEDITING: Input::Compose(event.edit.text); break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: TakeKey(event); break;
        default: break;
    }
}

void Window::TakeKey(const SDL_Event& event) {
    static constexpr struct {
        SDL_Keycode Code;
        bool WithControl;
        Key Meaning;
    } Keys[] = {
        {SDLK_ESCAPE, false, Key::Back},
        {SDLK_AC_BACK, false, Key::Back},
        {SDLK_TAB, false, Key::Tab},
        {SDLK_RETURN, false, Key::Enter},
        {SDLK_KP_ENTER, false, Key::Enter},
        {SDLK_BACKSPACE, false, Key::Backspace},
        {SDLK_DELETE, false, Key::Delete},
        {SDLK_LEFT, false, Key::Left},
        {SDLK_RIGHT, false, Key::Right},
        {SDLK_UP, false, Key::Up},
        {SDLK_DOWN, false, Key::Down},
        {SDLK_PLUS, false, Key::ZoomIn},
        {SDLK_EQUALS, false, Key::ZoomIn},
        {SDLK_KP_PLUS, false, Key::ZoomIn},
        {SDLK_PAGEUP, false, Key::ZoomIn},
        {SDLK_MINUS, false, Key::ZoomOut},
        {SDLK_KP_MINUS, false, Key::ZoomOut},
        {SDLK_PAGEDOWN, false, Key::ZoomOut},
        {SDLK_HOME, false, Key::Home},
        {SDLK_END, false, Key::End},
        {SDLK_a, true, Key::SelectAll},
        {SDLK_c, true, Key::Copy},
        {SDLK_x, true, Key::Cut},
        {SDLK_v, true, Key::Paste},
    };
    const SDL_Keysym& key = event.key.keysym;
    // Ignores Control here, because it may be let go before the letter: after Ctrl+C, the C must
    // still release Copy. So a plain C sends that release as well.
    if (event.type == SDL_KEYUP) {
        for (const auto& [code, withControl, meaning] : Keys)
            if (code == key.sym) Input::ReleaseKey(meaning);
        return;
    }
    // Comes before the table, where Alt+Return would count as Enter. Repeats are swallowed, or
    // holding the key would keep switching back and forth.
    if (key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && key.mod & KMOD_ALT)) {
        if (!event.key.repeat) SwitchFullScreen();
        return;
    }
    const bool isBack = key.sym == SDLK_ESCAPE || key.sym == SDLK_AC_BACK;
    if (isBack && event.key.repeat) return; // a held back key must not close one dialog after the other
    // Control must match the row exactly: C without Control doesn't copy, and Ctrl+Left matches no
    // row.
    for (const auto& [code, withControl, meaning] : Keys)
        if (code == key.sym && withControl == ((key.mod & KMOD_CTRL) != 0))
            Input::PressKey(meaning, (key.mod & KMOD_SHIFT) != 0);
}

void Window::FollowTextField() {
    const Rect& field = Input::TextArea();
    // A width of 0 means that no text field is active. SDL is told to start or stop only when this
    // changes.
    const bool takesText = field.width > 0;
    if (takesText != m_TakesText) (takesText ? SDL_StartTextInput : SDL_StopTextInput)();
    m_TakesText = takesText;
    if (!takesText) return;
    const auto points = [&](float pixels) { return static_cast<int>(pixels / m_PixelsPerPoint); };
    // Tells SDL where the field is on every call, as it may move. SDL expects points from the top:
    // with a height of 1200 pixels, 2 pixels per point and the field's upper edge at 300, y is
    // (1200 - 300) / 2 = 450.
    const SDL_Rect place{points(field.x), points(static_cast<float>(Screen::Get().Height) - field.Max().y),
                         points(field.width), points(field.height)};
    SDL_SetTextInputRect(&place);
}

} // namespace engine
