#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Takes an effect away with its last particle.
class ParticleSelfDestroyer : public Component {
public:
    void OnUpdate() override;

private:
    float m_Seconds = 0;
    DESCRIBED(ParticleSelfDestroyer);
};
