#include "engine/values/Random.h"

#include <sys/random.h>
#include <algorithm>
#include <cstring>

namespace engine {

static RandomSource& OfEngine() {
    static RandomSource source;
    return source;
}

// Seeds from the operating system only once, since every particle system has a generator.
RandomSource::RandomSource() {
    thread_local RandomSource starts = [] {
        uint64_t start;
        std::memcpy(&start, SecureBytes(sizeof start).Data(), sizeof start);
        return RandomSource(start);
    }();
    m_State = starts.Next();
}

uint64_t RandomSource::Next() {
    // A counter with large odd steps, whose bits are then mixed.
    uint64_t bits = m_State += 0x9E3779B97F4A7C15ull;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9ull;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EBull;
    return bits ^ bits >> 31;
}

int32_t RandomSource::Range(int32_t min, int32_t end) {
    // Always draws a number, so that the sequence doesn't depend on the number of choices.
    const uint64_t draw = Next() >> 32;
    if (end <= min) return min;
    const uint64_t count = static_cast<uint64_t>(static_cast<int64_t>(end) - min);
    return static_cast<int32_t>(min + static_cast<int64_t>(draw * count >> 32));
}

float RandomSource::Range(float min, float max) {
    const float value = Value();
    if (max < min) std::swap(min, max);
    return std::clamp(min * (1 - value) + max * value, min, max);
}

float RandomSource::Value() { return static_cast<float>(Next() >> 40) / 0xFFFFFF; }

void Random::Seed(uint64_t seed) { OfEngine() = RandomSource(seed); }
int32_t Random::Range(int32_t min, int32_t end) { return OfEngine().Range(min, end); }
float Random::Range(float min, float max) { return OfEngine().Range(min, max); }
float Random::Value() { return OfEngine().Value(); }

Bytes SecureBytes(size_t count) {
    Bytes bytes = Bytes::OfSize(count);
    for (size_t done = 0; done < count;) {
        const ssize_t got = getrandom(bytes.Data() + done, count - done, 0);
        if (got > 0) done += static_cast<size_t>(got);
        else if (errno != EINTR) ThrowError(ErrorKind::Io, "the system gives no random bytes");
    }
    return bytes;
}

Text NewIdentifier() {
    Bytes bytes = SecureBytes(16);
    // The version bits of a random UUID, which servers may check.
    bytes[6] = 0x40 | (bytes[6] & 0x0F);
    bytes[8] = 0x80 | (bytes[8] & 0x3F);
    std::string text;
    for (const uint8_t byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

} // namespace engine
