#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Nullable.h"
#include "engine/values/Shared.h"

namespace engine {

class SoundMixer;

// A group of sources with common settings. Its volume also applies to the groups below it, its pitch shift doesn't.
class SoundGroup {
public:
    const Text& Path() const { return m_Path; }
    SoundMixer& Mixer() const { return *m_Mixer; }
    // The resulting volume of this group and all groups above, from 0.
    float Gain() const;
    // Changes the pitch of music without changing its speed; 1 is normal.
    float PitchShift() const { return m_PitchShift; }

private:
    friend class SoundMixer;

    Text m_Path, m_LevelName, m_PitchShiftName;
    SoundMixer* m_Mixer = nullptr;
    const SoundGroup* m_Above = nullptr;
    float m_Level = 0;
    float m_PitchShift = 1;
};

// A tree of groups, whose settings are read and written by name. Its file has a line for each group, parents first: the
// path, the name of the volume setting, and optionally that of the pitch shift.
//     Master/BGM BGMVolume BGMPitchShifter
class SoundMixer : public Asset, public std::enable_shared_from_this<SoundMixer> {
public:
    static constexpr float Silence = -80; // decibels

    explicit SoundMixer(std::string_view description);

    // Returns null if there is no such group. The group keeps the mixer alive.
    Shared<SoundGroup> FindGroup(std::string_view path);

    // Volumes are in decibels. Returns false, and Get returns null, for an unknown name.
    bool Set(std::string_view name, float value);
    Nullable<float> Get(std::string_view name) const;

private:
    float* Find(std::string_view name);

    List<Shared<SoundGroup>> m_Groups;
};

} // namespace engine
