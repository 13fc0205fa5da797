#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SoundSource;
}

// Stands beside the animator of a cat's body, and plays the sounds that its clips ask for, if the player looks there.
// It is silent during dialogs and stories.
class MewkinSoundEvent : public Component {
public:
    void PlaySe(int32_t seid, float vol);

private:
    void PlaySe_Warp() { PlaySe(184, 0.2f); }
    void PlaySe_Eat() { PlaySe(85, 0.2f); }
    void PlaySe_Drink() { PlaySe(86, 0.2f); }
    void PlaySe_Pick() { PlaySe(98, 0.2f); }
    void PlaySe_Attack001() { PlaySe(195, 0.2f); }
    void PlaySe_Skill001() { PlaySe(83, 0.1f); }
    void PlaySe_Skill002() { PlaySe(84, 0.1f); }
    void PlaySe_Dance001() { PlaySe(4, 0.2f); }

    DESCRIBED(MewkinSoundEvent);
};
