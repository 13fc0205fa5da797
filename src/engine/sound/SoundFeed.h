#pragma once

#include "engine/sound/OpusSound.h"

#include <vector>

namespace engine {

struct SoundVoice;

// Streams a compressed sound to a source of the output, two seconds ahead.
class SoundFeed {
public:
    SoundFeed(unsigned source, const SoundVoice& voice);
    // The source must have been deleted before.
    ~SoundFeed();

    // Called once per frame. The source plays until there are no more samples.
    void Fill(bool loops);

private:
    List<int16_t> Next(bool loops);

    unsigned m_Source;
    OpusSound m_Sound;
    std::vector<unsigned> m_Buffers, m_Free;
};

} // namespace engine
