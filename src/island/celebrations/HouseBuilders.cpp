/*
 * Plays the cats' work and farewell as two tasks that a caller awaits in turn. Timing comes from
 * the waits, not from the animations, so the constants must fit both the clips and the sound.
 */
#include "island/celebrations/HouseBuilders.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/objects/Transform.h"
#include "island/IslandEffects.h"

namespace HouseBuilders {
namespace {

// The strikes land 1.15, 1.775 and 2.4 seconds after Work begins.
constexpr int Strikes = 3; // as many as the sound RC_SE_069 has, in its rhythm
// Seconds until they have appeared, between two strikes, and until the first strike lands.
constexpr float Coming = 0.8f, Strike = 0.625f, Swing = 0.35f;
constexpr float Gladness = 1.2f, Going = 0.9f;

void Play(const Ref<SceneObject>& builders, const char* state) {
    if (!builders) return;
    for (const Ref<Animator>& cat : builders->GetComponents<Animator>(Search::Below)) cat->CrossFade(state, 0.1f, 0);
}

} // namespace

Task<> Work(Ref<SceneObject> builders) {
    if (!builders) co_return;
    SoundManager& sound = *SoundManager::Instance();
    co_await Seconds(Coming);
    Play(builders, "work");
    for (int i = 0; i < Strikes; ++i) {
        co_await Seconds(i == 0 ? Swing : Strike);
        // The cats may have been destroyed during the wait, so this is asked after each one.
        if (!builders) co_return;
        // Played once, with the first strike, as it holds the sound of all three.
        if (i == 0) sound.Play(AddressableKeyEnum::RC_SE_069, {.Port = SoundManager::Port::SE4, .Volume = 70});
        for (const Ref<Transform>& cat : builders->GetTransform()->Children())
            IslandEffects::CreateEffectTemporary(AddressableKeyEnum::ParticleProgressDelete,
                                                 cat->Position() + cat->Forward() * 0.8f);
    }
    sound.Play(AddressableKeyEnum::RC_SE_067); // the building rises now
}

Task<> Leave(Ref<SceneObject> builders) {
    if (!builders) co_return;
    Play(builders, "cheer");
    co_await Seconds(Gladness);
    // Needs no check after the wait, as Play ignores cats that are gone.
    Play(builders, "leave");
    co_await Seconds(Going);
    if (builders) Destroy(builders);
}

} // namespace HouseBuilders
