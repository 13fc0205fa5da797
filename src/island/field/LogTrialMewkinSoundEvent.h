#pragma once

#include "engine/objects/Component.h"

// What the cats of the log trial are heard with. Their motions call these.
class LogTrialMewkinSoundEvent : public engine::Component {
private:
    void PlaySe_RandomVoice();
    void PlaySe_Jump();
    void PlaySe_Grounding();
    void PlaySe_CrashLog();
    void PlaySe_SprashWater();
    DESCRIBED(LogTrialMewkinSoundEvent);
};
