#pragma once

#include "engine/draw/GlContext.h"
#include "engine/values/Text.h"
#include "engine/values/Vector2.h"

#include <vector>

union SDL_Event;
struct SDL_Window;

namespace engine {

class Texture;

// A window of the desktop: shows the pictures and takes the player's touches and keys.
class Window : public GlContext {
public:
    Window(const Text& title, int width, int height);
    ~Window() override;

    unsigned FrameBuffer() const override { return 0; }
    void Present() override;

    // Needs no open window.
    static void Tell(const Text& title, const Text& message);
    // The one that is open, or none.
    static Window* Open() { return s_Open; }

    // How the desktop shows the program in its lists.
    void SetIcon(const Texture& picture);
    // Before all other windows, if the desktop allows it.
    void Raise();

    // Passes on all that happened to the window since the last call.
    void TakeEvents();

private:
    void Take(const SDL_Event& event);
    void TakeKey(const SDL_Event& event);
    void TakeSize();
    void SwitchFullScreen();
    // A real finger as one of ours: those of the mouse are free on a screen that is touched.
    int FingerOf(int64_t id, bool isNew);
    void FollowTextField();
    // From the window's points, which begin at the upper left, to pixels from the lower left.
    Vector2 ToPixels(float x, float y) const;

    static inline Window* s_Open = nullptr;

    SDL_Window* m_Window = nullptr;
    void* m_Context = nullptr;
    float m_PixelsPerPoint = 1;
    std::vector<int64_t> m_Fingers; // by our numbers; -1 where none is down
    bool m_TakesText = false;
    bool m_StaysOn = false;
};

} // namespace engine
