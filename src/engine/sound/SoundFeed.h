#pragma once

#include "engine/sound/OpusSound.h"

#include <vector>

namespace engine {

struct SoundVoice;

// Hands a packed sound to a source of the output, a little at a time and two seconds ahead.
class SoundFeed {
public:
    SoundFeed(unsigned source, const SoundVoice& voice);
    // The source must be gone.
    ~SoundFeed();

    // Once a frame. The source plays as long as there is something.
    void Fill(bool loops);

private:
    List<int16_t> Next(bool loops);

    unsigned m_Source;
    OpusSound m_Sound;
    std::vector<unsigned> m_Buffers, m_Free;
};

} // namespace engine
