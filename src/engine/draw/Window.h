#pragma once

#include "engine/draw/GlContext.h"
#include "engine/values/Text.h"
#include "engine/values/Vector2.h"

#include <vector>

union SDL_Event;
struct SDL_Window;

namespace engine {

class Texture;

// A desktop window: shows the frames, and receives touches and keys.
class Window : public GlContext {
public:
    Window(const Text& title, int width, int height);
    ~Window() override;

    unsigned FrameBuffer() const override { return 0; }
    void Present() override;

    // Works without an open window.
    static void Tell(const Text& title, const Text& message);
    // Returns the open window, or null.
    static Window* Open() { return s_Open; }

    // Sets the icon that the desktop shows.
    void SetIcon(const Texture& picture);
    // Brings the window to the front, if the desktop allows it.
    void Raise();

    // Processes all events since the last call.
    void TakeEvents();

private:
    void Take(const SDL_Event& event);
    void TakeKey(const SDL_Event& event);
    void TakeSize();
    void SwitchFullScreen();
    // Maps a touch to the lowest free finger number, which may be the mouse's. Returns -1 for an unknown touch.
    int FingerOf(int64_t id, bool isNew);
    void FollowTextField();
    // Converts window coordinates, from the upper left, to pixels from the lower left.
    Vector2 ToPixels(float x, float y) const;

    static inline Window* s_Open = nullptr;

    SDL_Window* m_Window = nullptr;
    void* m_Context = nullptr;
    float m_PixelsPerPoint = 1;
    std::vector<int64_t> m_Fingers; // the device's ids by finger number; -1 if unused
    bool m_TakesText = false;
    bool m_StaysOn = false;
};

} // namespace engine
