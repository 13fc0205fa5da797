#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Destroys an effect when its last particle has disappeared.
class ParticleSelfDestroyer : public Component {
public:
    void OnUpdate() override;

private:
    float m_Seconds = 0;
    DESCRIBED(ParticleSelfDestroyer);
};
