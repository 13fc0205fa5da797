#pragma once

#include "engine/objects/Component.h"

namespace engine {

// From where the scene is heard. Of several that are on the one that came last counts.
class SoundListener : public Component {
public:
    static Ref<SoundListener> Active();

    void OnEnable() override;
    void OnDisable() override;

private:
    DESCRIBED(SoundListener);
};

} // namespace engine
