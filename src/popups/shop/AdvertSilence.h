#pragma once

#include "assets/SoundManager.h"

// The music rests while an advert runs.
class AdvertSilence {
public:
    AdvertSilence() { m_Sound->MuteBGM(); }
    ~AdvertSilence() {
        if (m_Sound) m_Sound->UnMuteBGM();
    }
    AdvertSilence(const AdvertSilence&) = delete;

private:
    const Ref<SoundManager> m_Sound = SoundManager::Instance(); // the game may end meanwhile
};
