#pragma once

#include "engine/objects/Component.h"

namespace engine {

// The position from which the 3D scene is heard. If several are enabled, the one enabled last is used.
class SoundListener : public Component {
public:
    static Ref<SoundListener> Active();

    void OnEnable() override;
    void OnDisable() override;

private:
    DESCRIBED(SoundListener);
};

} // namespace engine
