/*
 * Turns sound files into clips. Decode goes by the first bytes: Opus content stays packed and is
 * opened once to learn its channels and length, while WAV content is unpacked into 16-bit samples.
 * Finish builds the clip from whichever of the two was filled in.
 */
#include "engine/sound/SoundClip.h"

#include "engine/assets/AssetReader.h"
#include "engine/sound/OpusSound.h"

namespace engine {

namespace {

// Reads Opus files, and WAV files with 16-bit samples. An asset without a file becomes a short silence.
struct SoundReader : AssetReader {
    // 0.1 seconds at 8000 per second make 800 samples of one channel.
    List<int16_t> Samples = List<int16_t>::OfSize(static_cast<size_t>(SoundClip::MadeUpLength * 8000));
    int Channels = 1;
    int Rate = 8000;
    Shared<SoundClip> Packed;

    void Decode(Bytes content) override {
        if (!OpusSound::IsOpus(content)) return ReadWave(content);
        const Shared<Bytes> packed = New<Bytes>(std::move(content));
        Packed = New<SoundClip>(packed, OpusSound(packed));
    }
    Shared<Asset> Finish(const AssetLinks&) override {
        return Packed ? Packed : New<SoundClip>(std::move(Samples), Channels, Rate);
    }

private:
    void ReadWave(const Bytes& content) {
        const std::string_view file = ByteView(content).View();
        if (file.size() < 12 || !file.starts_with("RIFF") || file.substr(8, 4) != "WAVE") Refuse("it is no WAV file");
        bool hasFormat = false;
        for (size_t place = 12; place + 8 <= file.size();) {
            const std::string_view name = file.substr(place, 4);
            const size_t size = Number(file, place + 4, 4);
            // The loop condition keeps the start within the file, and substr cuts off a part whose
            // stated size goes beyond the end.
            const std::string_view part = file.substr(place + 8, size);
            if (name == "fmt " && part.size() >= 16) {
                const size_t kind = Number(part, 0, 2);
                Channels = static_cast<int>(Number(part, 2, 2));
                Rate = static_cast<int>(Number(part, 4, 4));
                // 0xFFFE is the extended form of the same format.
                hasFormat = (kind == 1 || kind == 0xFFFE) && Number(part, 14, 2) == 16 && Channels > 0 && Rate > 0;
            } else if (name == "data" && hasFormat) {
                // Keeps whole groups of channels only: 11 bytes of stereo hold 5 samples, of which
                // 4 are used.
                Samples = List<int16_t>::OfSize(part.size() / 2 / Channels * Channels);
                for (int i = 0; i < Samples.Count(); ++i) Samples[i] = static_cast<int16_t>(Number(part, i * 2, 2));
                return;
            }
            // Parts begin at even places, so a filler byte follows an odd size: after a part of 5
            // bytes at 12, the next is at 12 + 8 + 5 + 1 = 26.
            place += 8 + size + size % 2;
        }
        Refuse(hasFormat ? "it has no samples" : "only plain 16-bit samples are known");
    }
    // The lowest byte comes first: 0x44 0xAC gives 0xAC44, which is 44100. The caller must make
    // sure that the bytes exist.
    static size_t Number(std::string_view from, size_t place, int size) {
        size_t number = 0;
        for (int i = 0; i < size; ++i) number |= static_cast<size_t>(static_cast<uint8_t>(from[place + i])) << (8 * i);
        return number;
    }
    [[noreturn]] static void Refuse(const char* why) {
        ThrowError(ErrorKind::Format, std::string("the sound cannot be used: ") + why);
    }
};
const AssetFormat<SoundReader> s_Sounds("Sound", ".wav .opus");

} // namespace

SoundClip::SoundClip(List<int16_t> samples, int channels, int rate)
    : m_Samples(std::move(samples)), m_Channels(channels), m_Rate(rate) {
    if (channels < 1 || rate < 1) ThrowError(ErrorKind::Argument, "a sound needs a channel and a rate");
    // Must follow the check, since it divides by both values.
    m_Length = static_cast<float>(m_Samples.Count() / channels) / static_cast<float>(rate);
}

SoundClip::SoundClip(Shared<Bytes> packed, const OpusSound& opened)
    : m_Packed(std::move(packed)),
      m_Channels(opened.Channels()),
      m_Rate(OpusSound::Rate),
      m_Length(static_cast<float>(opened.SampleCount()) / OpusSound::Rate) {}

} // namespace engine
