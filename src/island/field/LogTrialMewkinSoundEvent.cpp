/*
 * Turns each event into a sound: four methods play a fixed address, and the voice is picked by the
 * sound manager. The methods are also registered as operations, so a renamed one has to change in
 * that list, too.
 */
#include "island/field/LogTrialMewkinSoundEvent.h"

#include "assets/SoundManager.h"

COMPONENT(LogTrialMewkinSoundEvent, OPERATION(PlaySe_RandomVoice), OPERATION(PlaySe_Jump), OPERATION(PlaySe_Grounding),
          OPERATION(PlaySe_CrashLog), OPERATION(PlaySe_SprashWater));

static void Play(const char* address) { SoundManager::Instance()->Play(Text(address)); }

void LogTrialMewkinSoundEvent::PlaySe_RandomVoice() { SoundManager::Instance()->PlayRandomTabbixVoice(); }
void LogTrialMewkinSoundEvent::PlaySe_Jump() { Play("RC_SE_172"); }
void LogTrialMewkinSoundEvent::PlaySe_Grounding() { Play("RC_SE_120"); }
void LogTrialMewkinSoundEvent::PlaySe_CrashLog() { Play("RC_SE_164"); }
void LogTrialMewkinSoundEvent::PlaySe_SprashWater() { Play("RC_SE_087"); }
