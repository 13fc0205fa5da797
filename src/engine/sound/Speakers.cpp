/*
 * Plays the voices of each frame through OpenAL. Play gets the full list each time: DropOthers
 * fades out sounds whose id is no longer in it, Begin makes a source for a new id, and the
 * settings are then applied to old and new alike. Uncompressed clips, and short ones once
 * unpacked, use a buffer shared per clip; the rest are streamed by a SoundFeed. Sounds that leave
 * m_Sounding wait in m_Fading until their sources are deleted.
 */
#include "engine/sound/Speakers.h"

#include "engine/async/WorkerPool.h"
#include "engine/files/Log.h"
#include "engine/sound/OpusSound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundFeed.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>

namespace engine {

std::unique_ptr<Speakers> Speakers::Find() {
    ALCdevice* device = alcOpenDevice(nullptr);
    if (!device) return nullptr;
    // When many sounds add up, the limiter lowers the volume instead of clipping the peaks.
    constexpr ALCint Wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    if (ALCcontext* context = alcCreateContext(device, Wishes)) return std::make_unique<Speakers>(device, context);
    alcCloseDevice(device);
    return nullptr;
}

void Speakers::Open() {
    // The device is searched for only once; later calls use the same one again, or null if there
    // was none.
    static const std::unique_ptr<Speakers> s_Open = Find();
    if (!s_Open) Log::Warning("There is no sound output, so the game is silent");
    Use(s_Open.get());
}

Speakers::Speakers(void* device, void* context) : m_Device(device), m_Context(context) {
    alcMakeContextCurrent(static_cast<ALCcontext*>(context));
    if (!alcIsExtensionPresent(static_cast<ALCdevice*>(device), "ALC_EXT_EFX")) return;
    alGenAuxiliaryEffectSlots(1, &m_ShiftSlot);
    alGenEffects(1, &m_ShiftEffect);
    alEffecti(m_ShiftEffect, AL_EFFECT_TYPE, AL_EFFECT_PITCH_SHIFTER);
    // Mutes the direct path of a shifted source, which would otherwise be heard unshifted beside
    // the output of the effect.
    alGenFilters(1, &m_NoDirectSound);
    alFilteri(m_NoDirectSound, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
    alFilterf(m_NoDirectSound, AL_LOWPASS_GAIN, 0);
    // OpenAL keeps an error until it is read, so one check covers the calls above. With a slot of
    // 0, Play leaves the pitch shift out.
    if (alGetError() != AL_NO_ERROR) m_ShiftSlot = 0;
}

Speakers::~Speakers() {
    // The empty list sends all sounds to m_Fading, and the loop counts them down without waiting.
    // Deleting sources needs the context, so that goes afterwards, and the device last.
    DropOthers(List<SoundVoice>::Empty());
    while (!m_Fading.empty()) DropFaded();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(static_cast<ALCcontext*>(m_Context));
    alcCloseDevice(static_cast<ALCdevice*>(m_Device));
}

constexpr float LongestUnpacked = 8; // seconds

// Returns 0 as long as the clip has no buffer, and the caller then streams it. An Opus clip of 3
// seconds is streamed at first while a worker unpacks it; a later start that finds it done gets
// the buffer. One of 9 seconds is always streamed.
unsigned Speakers::BufferOf(const Shared<SoundClip>& clip) {
    const auto [place, isNew] = m_Recordings.try_emplace(clip.Get());
    Recording& recording = place->second;
    const auto record = [&](const List<int16_t>& samples) {
        alGenBuffers(1, &recording.Buffer);
        alBufferData(recording.Buffer, clip->Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.Data(),
                     samples.Count() * static_cast<int>(sizeof(int16_t)), clip->Rate());
    };
    if (isNew) {
        recording.Clip = clip.Pointer();
        if (!clip->Packed()) {
            record(clip->Samples());
        } else if (clip->Length() <= LongestUnpacked) {
            recording.Next = std::make_shared<Unpacking>();
            // The job shares the ownership of the file and the result, so it can finish even if
            // the recording is erased meanwhile.
            RunOnWorker([packed = clip->Packed(), next = recording.Next] {
                OpusSound sound(packed);
                next->Samples = sound.Read(sound.SampleCount());
                // Must come last, since BufferOf takes the samples once this is set.
                next->IsDone = true;
            });
        }
    } else if (recording.Next && recording.Next->IsDone) {
        // The pointer taken out lives until the end of the statement, which keeps the samples
        // valid while OpenAL copies them.
        record(std::exchange(recording.Next, nullptr)->Samples);
    }
    return recording.Buffer;
}

void Speakers::Begin(Sounding& sounding, const SoundVoice& voice) {
    // Clears older errors, so that the check below is only about the new source.
    alGetError();
    unsigned source = 0;
    alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR) return;
    sounding.Source = source;
    sounding.Clip = voice.Clip.Pointer();
    // The distance is already included in the gain.
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    const unsigned buffer = BufferOf(voice.Clip);
    if (!buffer) {
        sounding.Feed = std::make_unique<SoundFeed>(source, voice);
        return;
    }
    alSourcei(source, AL_BUFFER, static_cast<int>(buffer));
    alSourcei(source, AL_LOOPING, voice.Loops);
    alSourcef(source, AL_SEC_OFFSET, voice.Position);
}

void Speakers::SetPitchShift(float shift) {
    if (shift == m_PitchShift) return;
    m_PitchShift = shift;
    // A shift of 1.5 is about 702 cents: 7 semitones and a fine tune of 2. The lower bound avoids
    // the logarithm of 0, and the clamp keeps to one octave each way, the range of the effect.
    const float cents = std::clamp(1200 * std::log2(std::max(shift, 0.01f)), -1200.0f, 1200.0f);
    const int semitones = static_cast<int>(std::lround(cents / 100));
    alEffecti(m_ShiftEffect, AL_PITCH_SHIFTER_COARSE_TUNE, semitones);
    alEffecti(m_ShiftEffect, AL_PITCH_SHIFTER_FINE_TUNE, static_cast<int>(std::lround(cents)) - semitones * 100);
    // A slot copies the effect when it is attached, so changed values need attaching again.
    alAuxiliaryEffectSloti(m_ShiftSlot, AL_EFFECTSLOT_EFFECT, static_cast<int>(m_ShiftEffect));
}

void Speakers::Play(const List<SoundVoice>& voices) {
    DropOthers(voices);
    for (const SoundVoice& voice : voices) {
        if (voice.Clip->Channels() > 2) continue;
        const auto [place, isNew] = m_Sounding.try_emplace(voice.Id);
        Sounding& sounding = place->second;
        if (isNew) Begin(sounding, voice);
        if (!sounding.Source) {
            m_Sounding.erase(place); // tries again in the next frame, when there may be room
            continue;
        }
        alSourcef(sounding.Source, AL_GAIN, voice.Gain);
        // A source may have a pitch of 0, but OpenAL accepts only values above it.
        alSourcef(sounding.Source, AL_PITCH, std::max(voice.Pitch, 0.01f));
        if (m_ShiftSlot) {
            const bool isShifted = voice.PitchShift != 1;
            if (isShifted) SetPitchShift(voice.PitchShift);
            alSource3i(sounding.Source, AL_AUXILIARY_SEND_FILTER,
                       isShifted ? static_cast<int>(m_ShiftSlot) : AL_EFFECTSLOT_NULL, 0, AL_FILTER_NULL);
            alSourcei(sounding.Source, AL_DIRECT_FILTER,
                      isShifted ? static_cast<int>(m_NoDirectSound) : AL_FILTER_NULL);
        }
        // Comes after the settings, so that they already apply to the first samples. A feed needs
        // new data in every call, while a source with a buffer is started once.
        if (sounding.Feed) sounding.Feed->Fill(voice.Loops);
        else if (isNew) alSourcePlay(sounding.Source);
    }
}

// Stopping a sound abruptly would click, so it fades out within a few milliseconds.
void Speakers::Fade(Sounding& sounding) {
    int state = 0;
    alGetSourcei(sounding.Source, AL_SOURCE_STATE, &state);
    alSourcef(sounding.Source, AL_GAIN, 0);
    constexpr int Frames = 6;
    // DropFaded already counts once in the same DropOthers call. A playing source therefore goes
    // five calls later, and one at rest at once.
    sounding.FramesLeft = state == AL_PLAYING ? Frames : 1;
    m_Fading.push_back(std::move(sounding));
}

void Speakers::DropFaded() {
    std::erase_if(m_Fading, [](Sounding& each) {
        if (--each.FramesLeft > 0) return false;
        alDeleteSources(1, &each.Source); // must be deleted before the feed frees its buffers
        return true;
    });
}

void Speakers::DropOthers(const List<SoundVoice>& voices) {
    for (auto& each : m_Sounding) each.second.IsWanted = false;
    for (const SoundVoice& voice : voices)
        if (const auto place = m_Sounding.find(voice.Id); place != m_Sounding.end()) place->second.IsWanted = true;
    // Fade moves the contents out but leaves the entry in place, since erasing it here would break
    // the loop. IsWanted still marks it for the next step.
    for (auto& each : m_Sounding)
        if (!each.second.IsWanted) Fade(each.second);
    std::erase_if(m_Sounding, [](const auto& each) { return !each.second.IsWanted; });
    DropFaded();
    // The key is the address of the clip, which a new clip may reuse, so entries of expired clips
    // must go before BufferOf looks for one.
    std::erase_if(m_Recordings, [](const auto& each) {
        const bool isOver = each.second.Clip.expired();
        if (isOver && each.second.Buffer) alDeleteBuffers(1, &each.second.Buffer);
        return isOver;
    });
}

// Sounds that are fading out have left m_Sounding and don't count.
int Speakers::SoundingCount() const {
    int count = 0;
    for (const auto& each : m_Sounding) {
        int state = 0;
        alGetSourcei(each.second.Source, AL_SOURCE_STATE, &state);
        count += state == AL_PLAYING;
    }
    return count;
}

} // namespace engine
