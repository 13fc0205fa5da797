#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Nullable.h"
#include "engine/values/Shared.h"

namespace engine {

class SoundMixer;

// Sources that are set together, and the groups below this one with them.
class SoundGroup {
public:
    const Text& Path() const { return m_Path; }
    SoundMixer& Mixer() const { return *m_Mixer; }
    // What its own level and those above leave of a sound, from 0.
    float Gain() const;
    // Changes how high music sounds and not how fast it plays; 1 leaves it as it is.
    float PitchShift() const { return m_PitchShift; }

private:
    friend class SoundMixer;

    Text m_Path, m_LevelName, m_PitchShiftName;
    SoundMixer* m_Mixer = nullptr;
    const SoundGroup* m_Above = nullptr;
    float m_Level = 0;
    float m_PitchShift = 1;
};

// A tree of groups whose settings are read and written by name. Its file has a line for each group, those above first:
// the path, the name of its level, and that of its pitch shift if it has one.
//     Master/BGM BGMVolume BGMPitchShifter
class SoundMixer : public Asset, public std::enable_shared_from_this<SoundMixer> {
public:
    static constexpr float Silence = -80; // decibels

    explicit SoundMixer(std::string_view description);

    // None when there is no such group. It keeps the mixer.
    Shared<SoundGroup> FindGroup(std::string_view path);

    // Levels are in decibels. False, or none, for an unknown name.
    bool Set(std::string_view name, float value);
    Nullable<float> Get(std::string_view name) const;

private:
    float* Find(std::string_view name);

    List<Shared<SoundGroup>> m_Groups;
};

} // namespace engine
