#pragma once

#include "assets/SoundManager.h"

// Mutes the music during its lifetime, while an advert is playing.
class AdvertSilence {
public:
    AdvertSilence() { m_Sound->MuteBGM(); }
    ~AdvertSilence() {
        if (m_Sound) m_Sound->UnMuteBGM();
    }
    AdvertSilence(const AdvertSilence&) = delete;

private:
    // Checked again at the end, since the game may have ended.
    const Ref<SoundManager> m_Sound = SoundManager::Instance();
};
