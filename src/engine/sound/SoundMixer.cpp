/*
 * Builds a tree of sound groups from lines of text and computes volumes along it. The constructor
 * links each group to the one above, Set and Get reach a setting through Find, and Gain multiplies
 * the levels up to the root whenever it is asked, so a change applies at once.
 */
#include "engine/sound/SoundMixer.h"

#include "engine/assets/AssetReader.h"

#include <sstream>

namespace engine {

namespace {

struct MixerReader : AssetReader {
    Text Description = "Master MasterVolume";

    void Decode(Bytes content) override { Description = ByteView(content).View(); }
    Shared<Asset> Finish(const AssetLinks&) override { return New<SoundMixer>(Description); }
};
const AssetFormat<MixerReader> s_Mixers("SoundMixer", ".mixer");

} // namespace

// Turns decibels into a factor: -20 gives 0.1, and below a group at -20 the result is 0.01. At
// Silence or less it is exactly 0, which also mutes the groups below.
float SoundGroup::Gain() const {
    const float own = m_Level <= SoundMixer::Silence ? 0 : std::pow(10.0f, m_Level / 20);
    return m_Above ? own * m_Above->Gain() : own;
}

SoundMixer::SoundMixer(std::string_view description) {
    std::istringstream lines{std::string(description)};
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string path, level, pitchShift;
        if (!(words >> path)) continue;
        words >> level >> pitchShift;
        const Shared<SoundGroup> group = New<SoundGroup>();
        group->m_Path = path;
        group->m_LevelName = level;
        group->m_PitchShiftName = pitchShift;
        group->m_Mixer = this;
        if (const size_t slash = path.rfind('/'); slash != std::string::npos) {
            // Nothing owns the mixer yet while it is constructed, so this result owns nothing
            // either. Only its raw pointer is kept, and m_Groups holds the group.
            group->m_Above = FindGroup(path.substr(0, slash)).Get();
            if (!group->m_Above) ThrowError(ErrorKind::Format, "the sound mixer lacks the group above " + path);
        }
        m_Groups.Add(group);
    }
}

Shared<SoundGroup> SoundMixer::FindGroup(std::string_view path) {
    const auto* group = m_Groups.Find([&](const Shared<SoundGroup>& each) { return each->m_Path == Text(path); });
    if (!group) return nullptr;
    // Points to the group but shares the ownership of the mixer, which keeps m_Mixer and m_Above
    // valid.
    return std::shared_ptr<SoundGroup>(weak_from_this().lock(), group->Get());
}

float* SoundMixer::Find(std::string_view name) {
    // Groups without a named setting have an empty name, which must not match.
    if (name.empty()) return nullptr;
    for (const Shared<SoundGroup>& group : m_Groups) {
        if (group->m_LevelName.View() == name) return &group->m_Level;
        if (group->m_PitchShiftName.View() == name) return &group->m_PitchShift;
    }
    return nullptr;
}

bool SoundMixer::Set(std::string_view name, float value) {
    float* const setting = Find(name);
    if (setting) *setting = value;
    return setting != nullptr;
}

Nullable<float> SoundMixer::Get(std::string_view name) const {
    const float* const setting = const_cast<SoundMixer*>(this)->Find(name);
    return setting ? Nullable<float>(*setting) : nullptr;
}

} // namespace engine
