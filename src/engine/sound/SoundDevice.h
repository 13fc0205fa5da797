#pragma once

#include "engine/values/List.h"
#include "engine/values/Shared.h"

namespace engine {

class SoundClip;

// A source that is playing.
struct SoundVoice {
    uint64_t Id; // changes when the source restarts or jumps
    Shared<SoundClip> Clip;
    float Position;
    float Gain;
    float Pitch;
    float PitchShift;
    bool Loops;
};

// The sound output. Without one, sources play silently.
class SoundDevice {
public:
    virtual ~SoundDevice();
    // Called at the end of each frame, with everything that should be heard until the next one.
    virtual void Play(const List<SoundVoice>& voices) = 0;

    static void Use(SoundDevice* device);
};

} // namespace engine
