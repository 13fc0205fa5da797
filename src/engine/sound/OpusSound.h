#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

struct OggOpusFile;

namespace engine {

// Decodes an Opus file. Thread-safe only if one thread uses it at a time.
class OpusSound {
public:
    static constexpr int Rate = 48000; // Opus always decodes at this rate

    static bool IsOpus(ByteView file) { return file.View().starts_with("OggS"); }
    // Throws if the file can't be played.
    explicit OpusSound(Shared<Bytes> file);
    ~OpusSound();
    OpusSound(const OpusSound&) = delete;

    int Channels() const { return m_Channels; } // 1 or 2
    // The number of samples per channel.
    int64_t SampleCount() const { return m_SampleCount; }

    void Seek(int64_t sample);
    // Returns the next samples, interleaved: up to "count" per channel, and fewer only at the end.
    List<int16_t> Read(int64_t count);

private:
    Shared<Bytes> m_Bytes;
    OggOpusFile* m_File = nullptr;
    int m_Channels = 2;
    int64_t m_SampleCount = 0;
};

} // namespace engine
