#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/List.h"

namespace engine {

// A recorded sound in memory.
class SoundClip : public Asset {
public:
    // Samples of all channels in turn.
    SoundClip(List<int16_t> samples, int channels, int rate);
    static constexpr float MadeUpLength = 0.1f;

    const List<int16_t>& Samples() const { return m_Samples; }
    int Channels() const { return m_Channels; }
    // Per second.
    int Rate() const { return m_Rate; }
    // In seconds.
    float Length() const { return static_cast<float>(m_Samples.Count() / m_Channels) / static_cast<float>(m_Rate); }

private:
    List<int16_t> m_Samples;
    int m_Channels;
    int m_Rate;
};

} // namespace engine
