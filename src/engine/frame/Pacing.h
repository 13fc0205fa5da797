#pragma once

namespace engine {

// Controls the frame rate.
class Pacing {
public:
    // Frames per second. The default is 60.
    static int TargetRate();
    static void SetTargetRate(int frames);
    // With 2, only every second frame is laid out and drawn; everything else still runs each frame. Frames that a
    // screenshot waits for are always drawn.
    static void SetDrawInterval(int frames);
    static bool DrawsThisFrame();

    // Sleeps until the next frame is due, and returns the seconds since the last one.
    static float AwaitFrame();
};

} // namespace engine
