#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SoundSource;
}

// Plays sounds at the times that a clip sets. The clip calls PlaySe1 to PlaySe5 for the sounds listed here, or PlaySe
// with the number of any.
class SoundAnimationEvents : public Component {
public:
    struct Sound {
        int32_t SeId = 0; // 12 is RC_SE_012
        int32_t SeVol = 100;
        bool IsJingle = false; // the music is lowered meanwhile
        DESCRIBED(Sound);
    };

private:
    void PlaySe(int32_t seid);
    void PlayListed(int32_t index);
    void PlaySe1() { PlayListed(0); }
    void PlaySe2() { PlayListed(1); }
    void PlaySe3() { PlayListed(2); }
    void PlaySe4() { PlayListed(3); }
    void PlaySe5() { PlayListed(4); }

    List<Sound> Sounds;
    DESCRIBED(SoundAnimationEvents);
};

// The same for what sounds on the island, from where it stands. Dialogs keep it silent.
class SoundIslandAnimationEvents : public Component {
private:
    void PlayListed(int32_t index);
    void PlayIslandSe1() { PlayListed(0); }
    void PlayIslandSe2() { PlayListed(1); }
    void PlayIslandSe3() { PlayListed(2); }
    void PlayIslandSe4() { PlayListed(3); }
    void PlayIslandSe5() { PlayListed(4); }

    List<Ref<engine::SoundSource>> AudioSources;
    DESCRIBED(SoundIslandAnimationEvents);
};

// Takes the sounds that the clips of companions name, which they no longer play.
class PawmoAnimSoundCall : public Component {
private:
    void PlaySound(int32_t /*no*/) {}
    DESCRIBED(PawmoAnimSoundCall);
};
