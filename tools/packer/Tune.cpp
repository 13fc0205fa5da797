/*
 * Renders a tune written as text into samples and packs them as a WAV file. The text begins with
 * the tempo, and each further line is a voice: an instrument, a volume and notes such as
 * "C4+E4:2". All voices start at beat 0, and AddNote adds their notes onto the same m_Samples,
 * which grows as needed. ToWav limits the sum to the range of the file only at the end.
 */
#include "Tune.h"

#include "engine/values/Error.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>

using namespace engine;

namespace {

constexpr int c_Rate = 44100;

struct Overtone {
    float Pitch, Volume, Fading; // how fast it fades, a second
};
struct Instrument {
    std::string_view Name;
    float Attack;    // seconds
    float Sharpness; // how far it begins above its pitch
    // Pitch is a multiple of the note's own, and Volume its share of the sum. With a Fading of 4,
    // a part falls to about 37% in a quarter of a second. An empty entry has volume 0 and is
    // silent.
    Overtone Overtones[4];
};
constexpr Instrument c_Instruments[] = {
    {"bell", 0.003f, 0, {{1, 0.6f, 4}, {2, 0.25f, 6}, {3.01f, 0.12f, 9}, {5.4f, 0.05f, 16}}},
    {"wood", 0.002f, 0.02f, {{1, 0.75f, 11}, {3.9f, 0.2f, 28}, {9.2f, 0.05f, 60}, {}}},
    {"flute", 0.04f, 0, {{1, 0.7f, 1.2f}, {2, 0.18f, 1.5f}, {3, 0.06f, 2}, {4, 0.02f, 3}}},
    {"drop", 0.004f, 0.5f, {{1, 0.9f, 14}, {2, 0.1f, 20}, {}, {}}},
};

// From a name like "F#4".
float PitchOf(std::string_view note) {
    // The position of a letter is its semitone above C, and the spaces are the black keys. F is at
    // 5, so "F#4" gives 6, three below A at 9, and about 370 Hz.
    constexpr std::string_view Names = "C D EF G A B";
    const size_t step = note.empty() ? std::string_view::npos : Names.find(note[0]);
    if (step == std::string_view::npos || note[0] == ' ' || note.back() < '0' || note.back() > '9')
        ThrowError(ErrorKind::Format, "no note is named \"" + std::string(note) + "\"");
    const int semitone = static_cast<int>(step) + (note.find('#') != std::string_view::npos) + 12 * (note.back() - '4');
    return 440 * std::exp2(static_cast<float>(semitone - 9) / 12);
}

// Writes the lowest byte first, as WAV requires: 44100 in four bytes becomes 44 AC 00 00 in hex.
void Put(std::string& file, uint32_t number, int size) {
    for (int i = 0; i < size; ++i) file += static_cast<char>(number >> (8 * i));
}

} // namespace

Tune::Tune(const Text& notes) {
    std::istringstream lines(notes.Str());
    float tempo = 0;
    lines >> tempo;
    // A failed read leaves 0, which is refused as well. The tempo is later a divisor.
    if (!(tempo > 0)) ThrowError(ErrorKind::Format, "a tune begins with its beats a minute");
    for (std::string line; std::getline(lines, line);) {
        if (line.empty() || line[0] == '#') continue;
        std::istringstream words(line);
        std::string instrument, note;
        float volume = 0, beat = 0;
        if (!(words >> instrument >> volume))
            ThrowError(ErrorKind::Format, "a voice begins with its instrument and volume, not with " + line);
        while (words >> note) {
            const size_t colon = note.find(':');
            // The length counts beats and applies to the whole chord. At tempo 120, ":2" lasts 2 *
            // 60 / 120 = 1 second.
            const float length = colon == std::string::npos ? 1 : std::stof(note.substr(colon + 1));
            std::istringstream chord(note.substr(0, colon));
            for (std::string name; std::getline(chord, name, '+');)
                if (name != "-") AddNote(instrument, volume, name, beat * 60 / tempo, length * 60 / tempo);
            // Advances after the whole chord, so its notes start together, and also for "-", which
            // makes it a rest.
            beat += length;
        }
    }
}

void Tune::AddNote(std::string_view instrument, float volume, std::string_view name, float start, float seconds) {
    const Instrument* sound = std::ranges::find(c_Instruments, instrument, &Instrument::Name);
    if (sound == std::end(c_Instruments))
        ThrowError(ErrorKind::Format, "no instrument is named \"" + std::string(instrument) + "\"");
    constexpr float Release = 0.25f; // a note rings on into the next one
    const float pitch = PitchOf(name);
    const size_t first = static_cast<size_t>(start * c_Rate), count = static_cast<size_t>((seconds + Release) * c_Rate);
    // Never shrinks, since another voice may already reach further.
    m_Samples.resize(std::max(m_Samples.size(), first + count));
    double turns = 0;
    for (size_t i = 0; i < count; ++i) {
        const float time = static_cast<float>(i) / c_Rate;
        // The pitch glides down at the start, so the turns are summed step by step; multiplying
        // the time by the current pitch would bend the wave wrongly. "drop" begins at 1.5 times
        // its pitch and is near 1.18 times after 0.025 seconds.
        turns += pitch * (1 + sound->Sharpness * std::exp(-time * 40)) / c_Rate;
        float sample = 0;
        for (const Overtone& part : sound->Overtones)
            sample += part.Volume * std::exp(-time * part.Fading) *
                      static_cast<float>(std::sin(turns * part.Pitch * 2 * std::numbers::pi));
        // Stays 1 for the length of the note, then falls evenly to 0 during Release. Together with
        // the attack, this avoids clicks at both ends.
        const float release = std::clamp((seconds + Release - time) / Release, 0.0f, 1.0f);
        m_Samples[first + i] += volume * sample * std::min(time / sound->Attack, 1.0f) * release;
    }
}

std::string Tune::ToWav() const {
    const uint32_t size = static_cast<uint32_t>(m_Samples.size() * 2);
    std::string file = "RIFF";
    // Counts what follows this field: 36 bytes of headers, then two bytes for each sample.
    Put(file, 36 + size, 4);
    file += "WAVEfmt ";
    Put(file, 16, 4);
    Put(file, 1, 2); // plain samples
    Put(file, 1, 2); // of one channel
    Put(file, c_Rate, 4);
    Put(file, c_Rate * 2, 4);
    Put(file, 2, 2);
    Put(file, 16, 2);
    file += "data";
    Put(file, size, 4);
    // Overlapping notes can add up to more than 1 and would wrap around without the clamp.
    for (const float sample : m_Samples)
        Put(file, static_cast<uint16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767)), 2);
    return file;
}
