#pragma once

#include "engine/values/List.h"
#include "engine/values/Shared.h"

namespace engine {

class SoundClip;

// One source that sounds now.
struct SoundVoice {
    uint64_t Id; // changes when the source starts anew or jumps
    Shared<SoundClip> Clip;
    float Position;
    float Gain;
    float Pitch;
    float PitchShift;
    bool Loops;
};

// What makes the sources heard. Without one they play in silence.
class SoundDevice {
public:
    virtual ~SoundDevice();
    // At the end of each frame: all that should sound until the next one.
    virtual void Play(const List<SoundVoice>& voices) = 0;

    static void Use(SoundDevice* device);
};

} // namespace engine
