#include "engine/sound/SoundFeed.h"

#include "engine/files/Log.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundDevice.h"

#include <AL/al.h>

namespace engine {

namespace {

constexpr int BufferCount = 20;
constexpr int64_t SamplesPerBuffer = OpusSound::Rate / 10;
// Decoding everything at once would delay the frame in which the sound starts.
constexpr int MostPerFrame = 3;

} // namespace

SoundFeed::SoundFeed(unsigned source, const SoundVoice& voice)
    : m_Source(source), m_Sound(voice.Clip->Packed()), m_Buffers(BufferCount) {
    alGenBuffers(BufferCount, m_Buffers.data());
    m_Free = m_Buffers;
    const auto start = static_cast<int64_t>(voice.Position * OpusSound::Rate);
    if (start > 0 && start < m_Sound.SampleCount()) m_Sound.Seek(start);
}

SoundFeed::~SoundFeed() { alDeleteBuffers(BufferCount, m_Buffers.data()); }

// In a loop, the start follows the end without a gap.
List<int16_t> SoundFeed::Next(bool loops) {
    List<int16_t> samples = m_Sound.Read(SamplesPerBuffer);
    const int64_t count = samples.Count() / m_Sound.Channels();
    if (count == SamplesPerBuffer || !loops) return samples;
    m_Sound.Seek(0);
    for (const int16_t sample : m_Sound.Read(SamplesPerBuffer - count)) samples.Add(sample);
    return samples;
}

void SoundFeed::Fill(bool loops) {
    int played = 0;
    alGetSourcei(m_Source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
        unsigned buffer = 0;
        alSourceUnqueueBuffers(m_Source, 1, &buffer);
        m_Free.push_back(buffer);
    }
    try {
        for (int i = 0; i < MostPerFrame && !m_Free.empty(); ++i) {
            const List<int16_t> samples = Next(loops);
            if (samples.IsEmpty()) break;
            alBufferData(m_Free.back(), m_Sound.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.Data(),
                         samples.Count() * static_cast<int>(sizeof(int16_t)), OpusSound::Rate);
            alSourceQueueBuffers(m_Source, 1, &m_Free.back());
            m_Free.pop_back();
        }
    } catch (const Error& error) {
        Log::Counted(Log::Level::Error, error.what());
    }
    // The source stops when it has run out of data: at the start, and after a very long frame.
    int state = 0;
    alGetSourcei(m_Source, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING && m_Free.size() < m_Buffers.size()) alSourcePlay(m_Source);
}

} // namespace engine
