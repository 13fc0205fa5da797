#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SoundSource;
}

// Plays sounds for events in a clip. The clip calls PlaySe1 to PlaySe5 for the sounds in this list, or PlaySe with the
// number of any sound.
class SoundAnimationEvents : public Component {
public:
    struct Sound {
        int32_t SeId = 0; // 12 is RC_SE_012
        int32_t SeVol = 100;
        bool IsJingle = false; // lowers the music meanwhile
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

// The same for sounds on the island, which come from the place of their source. They are muted while a dialog is open.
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

// Ignores the sound events in the clips of companions, which are no longer used.
class PawmoAnimSoundCall : public Component {
private:
    void PlaySound(int32_t /*no*/) {}
    DESCRIBED(PawmoAnimSoundCall);
};
