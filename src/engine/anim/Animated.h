#pragma once

#include "engine/objects/Component.h"

namespace engine {

struct ClipEvent;

// Base of what plays in the frame's step for animations while it is on.
class Animated : public Component {
public:
    void OnEnable() final;
    void OnDisable() final;

protected:
    // The seconds of this frame.
    virtual void Step(float seconds) = 0;
    // Calls the operations of the events on the components of this object, as long as it lives.
    void Raise(const std::vector<ClipEvent>& events);

private:
    friend struct AnimatedRow;

    int m_Place = -1;
};

} // namespace engine
