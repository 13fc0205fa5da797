#include "engine/sound/OpusSound.h"

#include <opusfile.h>

namespace engine {

namespace {

void Check(int64_t answer, const char* what) {
    if (answer < 0)
        ThrowError(ErrorKind::Format, std::string("the Opus sound ") + what + " (" + std::to_string(answer) + ")");
}

} // namespace

OpusSound::OpusSound(Shared<Bytes> file) : m_Bytes(std::move(file)) {
    int error = 0;
    m_File = op_open_memory(m_Bytes->Data(), m_Bytes->Count(), &error);
    if (!m_File) Check(std::min(error, -1), "can't be opened");
    m_SampleCount = op_pcm_total(m_File, -1);
    // A chain of recordings may mix mono and stereo; then all of it is decoded as stereo.
    m_Channels = op_link_count(m_File) == 1 && op_channel_count(m_File, 0) == 1 ? 1 : 2;
}

OpusSound::~OpusSound() { op_free(m_File); }

void OpusSound::Seek(int64_t sample) { Check(op_pcm_seek(m_File, sample), "can't be played from there"); }

List<int16_t> OpusSound::Read(int64_t count) {
    List<int16_t> samples = List<int16_t>::OfSize(static_cast<size_t>(count) * m_Channels);
    int64_t done = 0;
    while (done < count) {
        int16_t* const to = samples.Data() + done * m_Channels;
        const int room = static_cast<int>(std::min<int64_t>(count - done, Rate)) * m_Channels;
        const int read = m_Channels == 1 ? op_read(m_File, to, room, nullptr) : op_read_stereo(m_File, to, room);
        if (read == OP_HOLE) continue; // a part is missing, but the rest can be played
        Check(read, "is damaged");
        if (read == 0) break;
        done += read;
    }
    samples.Resize(static_cast<size_t>(done) * m_Channels);
    return samples;
}

} // namespace engine
