#pragma once

namespace engine {

// How often frames are played and drawn.
class Pacing {
public:
    // Frames in a second; 60 at the start.
    static int TargetRate();
    static void SetTargetRate(int frames);
    // 2 draws every second frame. Only layout and drawing are left out, and they are not while a capture waits for the
    // end of a frame.
    static void SetDrawInterval(int frames);
    static bool DrawsThisFrame();

    // Sleeps until the next frame is due and answers the seconds since the last one.
    static float AwaitFrame();
};

} // namespace engine
