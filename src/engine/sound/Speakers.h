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
    // Everything is heard from now on. Without an output all sounds go on in silence.
    static void Open();
    // None where there is no output.
    static std::unique_ptr<Speakers> Find();

    // Takes an ALCdevice and an ALCcontext, whose types have other names in each version of OpenAL.
    Speakers(void* device, void* context);
    ~Speakers() override;
    void Play(const List<SoundVoice>& voices) override;
    // How many are heard at the moment.
    int SoundingCount() const;

private:
    // What a worker does.
    struct Unpacking {
        std::atomic<bool> IsDone = false;
        List<int16_t> Samples;
    };
    // The samples of a clip, as long as the clip lives.
    struct Recording {
        std::weak_ptr<void> Clip;
        unsigned Buffer = 0;
        std::shared_ptr<Unpacking> Next;
    };
    struct Sounding {
        unsigned Source = 0;
        std::shared_ptr<void> Clip; // no buffer can be deleted while it is heard
        bool IsWanted = true;
        std::unique_ptr<SoundFeed> Feed; // of one that is unpacked while it plays
        int FramesLeft = 0;              // of one that fades
    };
    // 0 for one that is packed. If it is short it is unpacked once for the next times.
    unsigned BufferOf(const Shared<SoundClip>& clip);
    // It has no source when the output has no more room.
    void Begin(Sounding& sounding, const SoundVoice& voice);
    void SetPitchShift(float shift);
    void DropOthers(const List<SoundVoice>& voices);
    void Fade(Sounding& sounding);
    void DropFaded();

    void *m_Device, *m_Context;
    std::unordered_map<const SoundClip*, Recording> m_Recordings;
    std::unordered_map<uint64_t, Sounding> m_Sounding; // by the voice
    std::list<Sounding> m_Fading;
    // What changes the pitch of a sound and not its speed; 0 where there is no such thing.
    unsigned m_ShiftSlot = 0, m_ShiftEffect = 0, m_NoDirectSound = 0;
    float m_PitchShift = 1;
};

} // namespace engine
