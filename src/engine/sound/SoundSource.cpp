/*
 * Moves playing sources forward once per frame and hands the device what should be heard. Play and
 * Resume enter a source into s_Playing; SoundStep::Advance moves its position and removes it when
 * it has ended, isn't playing or no longer exists. SoundStep::Output turns the rest into voices.
 * Stop and Pause don't touch the list, so a source can still be in it when it is played again.
 */
#include "engine/sound/SoundSource.h"

#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundMixer.h"
#include "engine/values/Static.h"

namespace engine {

COMPONENT(SoundSource, FIELD_AS(m_Clip, "Clip"), FIELD_AS(m_Volume, "Volume"), FIELD_AS(m_Pitch, "Pitch"),
          FIELD_AS(m_Loops, "Loops"), FIELD_AS(m_PlaysOnEnable, "PlaysOnEnable"), FIELD_AS(m_Flat, "Flat"),
          OPERATION(Play), OPERATION(Stop));

namespace {

constexpr float c_NearDistance = 1, c_FarDistance = 20;

Static<List<Ref<SoundSource>>> s_Playing;
SoundDevice* s_Device = nullptr; // Created before the game starts, and kept when it restarts.

} // namespace

struct SoundStep {
    static void Advance() {
        s_Playing.RemoveIf([](const Ref<SoundSource>& source) {
            return !source || !source->IsPlaying() || !source->Advance(Time::WholeDelta());
        });
    }
    static void Output() {
        if (!s_Device) return;
        List<SoundVoice> voices = List<SoundVoice>::Empty();
        for (const Ref<SoundSource>& each : s_Playing) {
            const SoundSource* source = each.Get();
            if (!source || !source->IsPlaying()) continue;
            // The upper 32 bits are the source, the lower ones its starts: source 5 at its third
            // start gives 5 << 32 | 3. A new start is thus a new voice for the device, while a
            // loop keeps its id.
            voices.Add({static_cast<uint64_t>(source->Id()) << 32 | source->m_Starts, source->m_Clip,
                        source->m_Position, source->Gain(), source->m_Pitch,
                        source->m_Group ? source->m_Group->PitchShift() : 1, source->m_Loops});
        }
        s_Device->Play(voices);
    }
};

namespace {

const FrameHook s_Advance(FrameStep::Answers, &SoundStep::Advance, 10);
const FrameHook s_Output(FrameStep::EndOfFrame, &SoundStep::Output);
// The flag exists only so that the assignment runs during start-up.
[[maybe_unused]] const bool s_HearsPauses = (FrameLoop::s_WhenPaused = &SoundStep::Output, true);

} // namespace

void SoundDevice::Use(SoundDevice* device) { s_Device = device; }
SoundDevice::~SoundDevice() {
    // A device that was already replaced must not disconnect its successor.
    if (s_Device == this) s_Device = nullptr;
}

void SoundSource::SetClip(Shared<SoundClip> clip) {
    if (clip == m_Clip) return;
    // Advance uses the clip of a playing source without checking it, so the source stops before
    // the clip changes.
    Stop();
    m_Clip = std::move(clip);
}

void SoundSource::Play() {
    if (!m_Clip || !IsOn()) return;
    // The start position is used up: after SetPosition(3), the first Play begins at 3 and the next
    // one at 0.
    m_Position = std::exchange(m_Start, 0);
    ++m_Starts;
    m_State = State::Playing;
    // A second entry would advance the source twice per frame.
    if (!s_Playing.Contains(this)) s_Playing.Add(this);
}

void SoundSource::Stop() {
    m_State = State::Stopped;
    m_Position = m_Start = 0;
}

void SoundSource::Pause() {
    if (m_State == State::Playing) m_State = State::Paused;
}

void SoundSource::Resume() {
    if (m_State != State::Paused) return;
    m_State = State::Playing;
    if (!s_Playing.Contains(this)) s_Playing.Add(this);
}

void SoundSource::SetPosition(float seconds) {
    m_Position = m_Start = std::clamp(seconds, 0.0f, m_Clip ? m_Clip->Length() : 0.0f);
    // Makes the device begin a new voice at this position instead of continuing the old one.
    ++m_Starts;
}

void SoundSource::SetVolume(float volume) { m_Volume = std::clamp(volume, 0.0f, 1.0f); }
void SoundSource::SetPitch(float pitch) { m_Pitch = std::max(pitch, 0.0f); }

float SoundSource::Gain() const {
    float gain = m_Group ? m_Volume * m_Group->Gain() : m_Volume;
    if (m_Flat) return gain;
    const Ref<SoundListener> listener = SoundListener::Active();
    if (!listener) return 0;
    const float distance = Distance(GetTransform()->Position(), listener->GetTransform()->Position());
    // Falls in a straight line: at 10.5 units it is (20 - 10.5) / 19 = 0.5. The clamp gives 1 up
    // to the near distance and 0 from the far one.
    return gain * std::clamp((c_FarDistance - distance) / (c_FarDistance - c_NearDistance), 0.0f, 1.0f);
}

void SoundSource::OnEnable() {
    if (m_PlaysOnEnable) Play();
}
void SoundSource::OnDisable() { Stop(); }

bool SoundSource::Advance(float seconds) {
    const float length = m_Clip->Length();
    // Once playback has moved on, a position set before no longer applies to a later Play.
    m_Start = 0;
    m_Position += seconds * m_Pitch;
    if (m_Position < length) return true;
    if (m_Loops && length > 0) {
        // Keeps the time beyond the end: 2.1 seconds in a clip of 2 go on at 0.1. This also holds
        // if one frame spans several rounds.
        m_Position = std::fmod(m_Position, length);
        return true;
    }
    Stop();
    return false;
}

} // namespace engine
