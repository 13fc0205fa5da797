#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

namespace engine {

class OpusSound;

// A recorded sound. An Opus file stays compressed in memory, since most sounds are loaded long before they are played.
class SoundClip : public Asset {
public:
    // The samples are interleaved.
    SoundClip(List<int16_t> samples, int channels, int rate);
    SoundClip(Shared<Bytes> packed, const OpusSound& opened);
    static constexpr float MadeUpLength = 0.1f; // seconds

    // Empty if the clip is compressed. Then Packed() is the file, else null.
    const List<int16_t>& Samples() const { return m_Samples; }
    const Shared<Bytes>& Packed() const { return m_Packed; }
    int Channels() const { return m_Channels; }
    // Per second.
    int Rate() const { return m_Rate; }
    // In seconds.
    float Length() const { return m_Length; }

private:
    List<int16_t> m_Samples = List<int16_t>::Empty();
    Shared<Bytes> m_Packed;
    int m_Channels;
    int m_Rate;
    float m_Length;
};

} // namespace engine
