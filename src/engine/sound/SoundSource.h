#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Shared.h"

namespace engine {

class SoundClip;
class SoundGroup;

// Plays one clip at a time. Its position advances with the frames, even without an output.
class SoundSource : public Component {
public:
    const Shared<SoundClip>& GetClip() const { return m_Clip; }
    // Stops if the clip differs from the current one.
    void SetClip(Shared<SoundClip> clip);

    // Does nothing without a clip, or while the source is off. Starts at the position that was set since the last
    // playback, else at 0.
    void Play();
    void Stop();
    void Pause();
    void Resume();
    // False while paused.
    bool IsPlaying() const { return m_State == State::Playing; }

    // In seconds of the clip.
    float Position() const { return m_Position; }
    void SetPosition(float seconds);

    // 0 to 1.
    float Volume() const { return m_Volume; }
    void SetVolume(float volume);
    // Changes the speed, and with it the pitch.
    float Pitch() const { return m_Pitch; }
    void SetPitch(float pitch);
    void SetLoops(bool loops) { m_Loops = loops; }
    // Whether it starts playing whenever it is enabled.
    void SetPlaysOnEnable(bool plays) { m_PlaysOnEnable = plays; }
    void SetGroup(Shared<SoundGroup> group) { m_Group = std::move(group); }

    // A flat source has the same volume everywhere. Others get quieter between 1 and 20 units from the listener, and
    // are silent without one.
    void SetFlat(bool flat) { m_Flat = flat; }

    // The volume that remains at the listener's distance.
    float Gain() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    enum class State : uint8_t { Stopped, Playing, Paused };
    friend struct SoundStep;

    // Returns false when the clip has ended.
    bool Advance(float seconds);

    Shared<SoundClip> m_Clip;
    Shared<SoundGroup> m_Group;
    float m_Volume = 1;
    float m_Pitch = 1;
    float m_Position = 0;
    float m_Start = 0; // the position at which Play starts
    uint32_t m_Starts = 0;
    State m_State = State::Stopped;
    bool m_Loops = false;
    bool m_PlaysOnEnable = true;
    bool m_Flat = true;

    DESCRIBED(SoundSource);
};

} // namespace engine
