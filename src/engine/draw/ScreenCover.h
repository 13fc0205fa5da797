#pragma once

#include "engine/objects/Component.h"

namespace engine {

// Marks a canvas object that hides the whole scene. While it is enabled, no camera draws to the screen, which saves
// most of the work.
class ScreenCover : public Component {
public:
    static bool IsThere();

    void OnEnable() override;
    void OnDisable() override;
    DESCRIBED(ScreenCover);
};

} // namespace engine
