#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class SoundSource;
}

// Lets the sound source beside it be heard where the player looks, as long as nothing else has the player's ear.
class IslandSound : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

    // How much of a sound at this place is heard now, from 0 to 1.
    static float Share(Vector3 place);

private:
    Ref<engine::SoundSource> m_Source;
    float m_Volume = 0;  // where it is loudest
    float m_Seconds = 0; // until it is looked at again
    DESCRIBED(IslandSound);
};
