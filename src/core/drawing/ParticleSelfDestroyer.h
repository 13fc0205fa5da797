#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Destroys an effect when the last particle of its first round has disappeared, even if it loops.
class ParticleSelfDestroyer : public Component {
public:
    void OnUpdate() override;

private:
    float m_Seconds = 0;
    DESCRIBED(ParticleSelfDestroyer);
};
