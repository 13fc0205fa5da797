#pragma once

#include "engine/sound/SoundDevice.h"

#include <atomic>
#include <list>
#include <memory>
#include <unordered_map>

namespace engine {

class SoundFeed;

// The sound output of the machine.
class Speakers : public SoundDevice {
public:
    // Makes sources audible from now on. Without an output device, nothing changes.
    static void Open();
    // Returns null if there is no output device.
    static std::unique_ptr<Speakers> Find();

    // Takes an ALCdevice and an ALCcontext, whose types have other names in each version of OpenAL.
    Speakers(void* device, void* context);
    ~Speakers() override;
    void Play(const List<SoundVoice>& voices) override;
    // The number of sounds that are currently audible.
    int SoundingCount() const;

private:
    // The result of a worker thread.
    struct Unpacking {
        std::atomic<bool> IsDone = false;
        List<int16_t> Samples;
    };
    // The samples of a clip, kept as long as the clip exists.
    struct Recording {
        std::weak_ptr<void> Clip;
        unsigned Buffer = 0;
        std::shared_ptr<Unpacking> Next;
    };
    struct Sounding {
        unsigned Source = 0;
        std::shared_ptr<void> Clip; // no buffer can be deleted while it is heard
        bool IsWanted = true;
        std::unique_ptr<SoundFeed> Feed; // for a compressed sound that is decoded while it plays
        int FramesLeft = 0;              // for a sound that is fading out
    };
    // Returns 0 for a compressed clip. A short one is then decoded in the background, for later uses.
    unsigned BufferOf(const Shared<SoundClip>& clip);
    // Starts a sound. It gets no source if the output has reached its limit.
    void Begin(Sounding& sounding, const SoundVoice& voice);
    void SetPitchShift(float shift);
    void DropOthers(const List<SoundVoice>& voices);
    void Fade(Sounding& sounding);
    void DropFaded();

    void *m_Device, *m_Context;
    std::unordered_map<const SoundClip*, Recording> m_Recordings;
    std::unordered_map<uint64_t, Sounding> m_Sounding; // by the voice's id
    std::list<Sounding> m_Fading;
    // The effect that changes the pitch without changing the speed; 0 if it isn't available.
    unsigned m_ShiftSlot = 0, m_ShiftEffect = 0, m_NoDirectSound = 0;
    float m_PitchShift = 1;
};

} // namespace engine
