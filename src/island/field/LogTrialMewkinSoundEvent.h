#pragma once

#include "engine/objects/Component.h"

// Plays the sounds of the cat in the log trial. Animation events can call these functions, too.
class LogTrialMewkinSoundEvent : public engine::Component {
public:
    void PlaySe_RandomVoice();
    void PlaySe_Jump();
    void PlaySe_Grounding();
    void PlaySe_CrashLog();
    void PlaySe_SprashWater();

private:
    DESCRIBED(LogTrialMewkinSoundEvent);
};
