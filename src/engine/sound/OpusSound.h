#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

struct OggOpusFile;

namespace engine {

// Reads the samples of an Opus file from a place on. Any thread, one at a time.
class OpusSound {
public:
    static constexpr int Rate = 48000; // whatever was recorded

    static bool IsOpus(ByteView file) { return file.View().starts_with("OggS"); }
    // Throws for a file that can't be played.
    explicit OpusSound(Shared<Bytes> file);
    ~OpusSound();
    OpusSound(const OpusSound&) = delete;

    int Channels() const { return m_Channels; } // 1 or 2
    // Of one channel.
    int64_t SampleCount() const { return m_SampleCount; }

    void Seek(int64_t sample);
    // The next samples, of all channels in turn, at most as many for each channel; fewer only at the end.
    List<int16_t> Read(int64_t count);

private:
    Shared<Bytes> m_Bytes;
    OggOpusFile* m_File = nullptr;
    int m_Channels = 2;
    int64_t m_SampleCount = 0;
};

} // namespace engine
