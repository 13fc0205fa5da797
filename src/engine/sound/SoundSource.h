#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Shared.h"

namespace engine {

class SoundClip;
class SoundGroup;

// Plays one clip at a time. Its time goes on with the frames, also without a device that can be heard.
class SoundSource : public Component {
public:
    const Shared<SoundClip>& GetClip() const { return m_Clip; }
    // Another clip than before stops it.
    void SetClip(Shared<SoundClip> clip);

    // Does nothing without a clip, or while the source is not on. Begins at the position that was set since it last
    // played, else at 0.
    void Play();
    void Stop();
    void Pause();
    void Resume();
    // False while it is paused.
    bool IsPlaying() const { return m_State == State::Playing; }

    // In seconds of the clip.
    float Position() const { return m_Position; }
    void SetPosition(float seconds);

    // 0 to 1.
    float Volume() const { return m_Volume; }
    void SetVolume(float volume);
    // How fast it plays, and so how high.
    float Pitch() const { return m_Pitch; }
    void SetPitch(float pitch);
    void SetLoops(bool loops) { m_Loops = loops; }
    // Plays whenever it is switched on.
    void SetPlaysOnEnable(bool plays) { m_PlaysOnEnable = plays; }
    void SetGroup(Shared<SoundGroup> group) { m_Group = std::move(group); }

    // A flat one sounds the same everywhere. Any other loses its volume between 1 and 20 units from the listener.
    void SetFlat(bool flat) { m_Flat = flat; }

    // What is left of the clip's own volume where the listener is.
    float Gain() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    enum class State : uint8_t { Stopped, Playing, Paused };
    friend struct SoundStep;

    // False when it has ended.
    bool Advance(float seconds);

    Shared<SoundClip> m_Clip;
    Shared<SoundGroup> m_Group;
    float m_Volume = 1;
    float m_Pitch = 1;
    float m_Position = 0;
    float m_Start = 0; // where Play begins
    uint32_t m_Starts = 0;
    State m_State = State::Stopped;
    bool m_Loops = false;
    bool m_PlaysOnEnable = true;
    bool m_Flat = true;

    DESCRIBED(SoundSource);
};

} // namespace engine
