#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Rect.h"

namespace engine {

enum class Orientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Automatic };

// What the game wants of the screen, and what it gets. The window writes the size.
class Screen : public Service<Screen> {
public:
    int Width = 1920; // in pixels
    int Height = 1080;
    // What no notch or rounded corner covers, from the lower left corner.
    virtual Rect SafeArea() const { return Rect(0, 0, static_cast<float>(Width), static_cast<float>(Height)); }

    // False lets the device follow its own sleep setting.
    bool StaysOn = false;

    Orientation Facing = Orientation::LandscapeLeft;
    // What automatic turning may choose.
    bool TurnsToPortrait = false, TurnsToPortraitUpsideDown = false, TurnsToLandscapeLeft = true,
         TurnsToLandscapeRight = true;
};

} // namespace engine
