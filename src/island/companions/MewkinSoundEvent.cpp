/*
 * Plays numbered sounds for a cat, with a volume that depends on where it is. The operations name
 * the sounds, and PlaySe loads the clip and hands it to the sound source beside this component.
 */
#include "island/companions/MewkinSoundEvent.h"

#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "engine/objects/Transform.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/text/Format.h"
#include "island/IslandSound.h"

COMPONENT(MewkinSoundEvent, OPERATION(PlaySe_Warp), OPERATION(PlaySe_Eat), OPERATION(PlaySe_Drink),
          OPERATION(PlaySe_Pick), OPERATION(PlaySe_Attack001), OPERATION(PlaySe_Skill001), OPERATION(PlaySe_Skill002),
          OPERATION(PlaySe_Dance001));

void MewkinSoundEvent::PlaySe(int32_t seid, float vol) {
    // Settled before loading, so inaudible sounds aren't loaded at all. A volume of 0.2 at a place
    // with a share of 0.5 gives 0.1.
    const float volume = vol * IslandSound::Share(GetTransform()->Position());
    if (volume <= 0) return;
    const auto play = [this, volume](const Shared<SoundClip>& clip) {
        const Ref<SoundSource> source = GetComponent<SoundSource>();
        if (!source) return;
        source->SetClip(clip);
        source->SetVolume(volume);
        SoundManager::Instance()->PlayIslandSE(source);
    };
    // The number is padded to three digits: 4 becomes RC_SE_004.
    ResManager::Instance()->AddressableLoadAsset<SoundClip>(Format("RC_SE_{0:D3}", seid), {this, play},
                                                            ResManager::CachePriority::Scene);
}
