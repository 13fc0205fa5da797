#pragma once

#include "engine/cameras/VirtualCamera.h"

// A camera of a show on the island. In a window that is higher than wide it sees more below and above, so that what the
// show is about still fits in.
class ShowCamera : public engine::VirtualCamera {
public:
    void Move(float seconds) override;

private:
    float m_Wide = 0; // the field of view in wide windows
    DESCRIBED(ShowCamera);
};
