/*
 * Turns animation events into calls of the sound manager. The numbered handlers go through
 * PlayListed, which takes the entry from the list and ignores an index past its end, so a clip may
 * call more handlers than there are sounds. PlaySe goes without the list.
 */
#include "ui/effects/SoundAnimationEvents.h"

#include "assets/SoundManager.h"
#include "engine/sound/SoundSource.h"
#include "engine/text/Format.h"
#include "ui/dialogs/PopupManager.h"

DESCRIBE(SoundAnimationEvents::Sound, FIELD(SeId), FIELD(SeVol), FIELD(IsJingle));
COMPONENT(SoundAnimationEvents, FIELD(Sounds), OPERATION(PlaySe), OPERATION(PlaySe1), OPERATION(PlaySe2),
          OPERATION(PlaySe3), OPERATION(PlaySe4), OPERATION(PlaySe5));
COMPONENT(SoundIslandAnimationEvents, FIELD(AudioSources), OPERATION(PlayIslandSe1), OPERATION(PlayIslandSe2),
          OPERATION(PlayIslandSe3), OPERATION(PlayIslandSe4), OPERATION(PlayIslandSe5));
COMPONENT(PawmoAnimSoundCall, OPERATION(PlaySound));

namespace {

// Pads with zeros to three digits: 7 becomes RC_SE_007.
Text AddressOf(int32_t seid) { return Format("RC_SE_{0:D3}", seid); }

} // namespace

void SoundAnimationEvents::PlaySe(int32_t seid) { SoundManager::Instance()->Play(AddressOf(seid)); }

void SoundAnimationEvents::PlayListed(int32_t index) {
    if (index >= Sounds.Count()) return;
    const Sound& sound = Sounds[index];
    if (sound.IsJingle) SoundManager::Instance()->PlayJingle(AddressOf(sound.SeId), {}, sound.SeVol);
    else SoundManager::Instance()->Play(AddressOf(sound.SeId), {.Volume = static_cast<float>(sound.SeVol)});
}

// An empty entry is skipped like an index past the end. The popups are checked when the sound
// would start, so one that is already playing isn't stopped here.
void SoundIslandAnimationEvents::PlayListed(int32_t index) {
    if (index < AudioSources.Count() && AudioSources[index] && PopupManager::Instance()->GetActivePopupCount() == 0)
        SoundManager::Instance()->PlayIslandSE(AudioSources[index]);
}
