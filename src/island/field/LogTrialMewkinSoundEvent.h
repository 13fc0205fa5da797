#pragma once

#include "engine/objects/Component.h"

// What the cat of the log trial is heard with. Motions can call these, too.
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
