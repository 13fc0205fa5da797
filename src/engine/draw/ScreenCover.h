#pragma once

#include "engine/objects/Component.h"

namespace engine {

// What lies on this canvas object hides the whole scene. While it is on, no camera draws to the screen, which saves
// most of the work of a frame.
class ScreenCover : public Component {
public:
    static bool IsThere();

    void OnEnable() override;
    void OnDisable() override;
    DESCRIBED(ScreenCover);
};

} // namespace engine
