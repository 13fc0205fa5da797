#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class SoundSource;
}

// Makes the sound source beside it audible when the player looks there, unless a dialog or a story is open.
class IslandSound : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

    // Returns how loud a sound at this place is now, from 0 to 1.
    static float Share(Vector3 place);

private:
    Ref<engine::SoundSource> m_Source;
    float m_Volume = 0;  // the source's full volume
    float m_Seconds = 0; // until the next update
    DESCRIBED(IslandSound);
};
