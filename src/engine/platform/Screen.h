#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Rect.h"

namespace engine {

enum class Orientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Automatic };

// The properties of the screen that the game requests and reads. The window sets the size.
class Screen : public Service<Screen> {
public:
    int Width = 1920; // in pixels
    int Height = 1080;
    // The area without notches and rounded corners, from the lower left corner.
    virtual Rect SafeArea() const { return Rect(0, 0, static_cast<float>(Width), static_cast<float>(Height)); }

    // If false, the device follows its own sleep settings.
    bool StaysOn = false;

    Orientation Facing = Orientation::LandscapeLeft;
    // The orientations that automatic rotation may choose.
    bool TurnsToPortrait = false, TurnsToPortraitUpsideDown = false, TurnsToLandscapeLeft = true,
         TurnsToLandscapeRight = true;
};

} // namespace engine
