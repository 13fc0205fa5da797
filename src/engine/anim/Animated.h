#pragma once

#include "engine/objects/Component.h"

namespace engine {

struct ClipEvent;

// The base class of components that run in the frame loop's animation step.
class Animated : public Component {
public:
    void OnEnable() final;
    void OnDisable() final;

protected:
    // Called in each frame with its duration in seconds.
    virtual void Step(float seconds) = 0;
    // Calls the operations of the events on the components of this object, as long as it exists.
    void Raise(const std::vector<ClipEvent>& events);

private:
    friend struct AnimatedRow;

    int m_Place = -1;
};

} // namespace engine
