/*
 * Brings a group of cats to a place, lets them work their way across it and removes them. Work
 * makes the troop from its template, waits for Play and destroys it afterwards. Play picks the
 * cats of the ordered type, then runs the steps one after another: appear, start, cross, end,
 * vanish. Act and Puff work on AnimationList, so Play has to fill that list first.
 */
#include "island/companions/MewkinGun.h"

#include "assets/AddressableKeyEnum.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "island/IslandCameraController.h"
#include "island/IslandEffects.h"
#include "island/IslandManager.h"
#include "island/sections/SoundLoop.h"
#include "island/sections/TemplatePlacer.h"

DESCRIBE(MewkinGun::MewkinGunData, FIELD(Type), FIELD(Template), FIELD(PosStart), FIELD(PosEnd),
         FIELD(StartAnimationName), FIELD(AnimationName), FIELD(EndAnimationName), FIELD(Timer), FIELD(IsUseSe));
DESCRIBE(MewkinGun::Data, FIELD(Type), FIELD(MewkinList));
COMPONENT(MewkinGun, FIELD(DataList));

using Define::Common::Port;

namespace {

// The cats come with the state called warp_out and go with warp_in.
constexpr const char *Appearing = "island_normal_warp_out", *Vanishing = "island_normal_warp_in";
// Indexed by the order's Type, so a new type needs an entry here too.
constexpr int32_t Sounds[] = {AddressableKeyEnum::RC_SE_001, AddressableKeyEnum::RC_SE_073,
                              AddressableKeyEnum::RC_SE_001};

} // namespace

Task<> MewkinGun::Work(MewkinGunData order, Ref<Transform> place) {
    TemplatePlacer placer;
    const Ref<SceneObject> made = co_await placer.Make(order.Template, place);
    const auto troop = made ? made->GetComponent<MewkinGun>() : nullptr;
    if (troop) co_await troop->Play(order);
    if (made) Destroy(made);
}

// Starts the state on all cats but waits for the first one only, so the list mustn't be empty.
// Play makes sure of that by leaving early.
Task<> MewkinGun::Act(Text state) const {
    constexpr double Longest = 5;
    for (const Ref<Animator>& cat : AnimationList)
        if (cat) cat->Play(state, 0, 0);
    // The limit keeps a state that loops from holding up the whole job: after five seconds the
    // next step follows anyway.
    const double end = Time::Seconds() + Longest;
    const Ref<Animator> first = AnimationList[0];
    // Gives the animator a frame to enter the new state, so that the end of the previous one isn't
    // taken for the end of this one.
    co_await Frame();
    co_await Until([=] { return !first || first->HasEnded() || Time::Seconds() > end; });
}

void MewkinGun::Puff() const {
    for (const Ref<Animator>& cat : AnimationList)
        if (cat)
            IslandEffects::CreateEffectTemporary(AddressableKeyEnum::ParticleWarpMewkin,
                                                 cat->GetTransform()->Position());
}

Task<> MewkinGun::Play(MewkinGunData order) {
    AnimationList.Clear();
    for (const Data& data : DataList)
        for (const Ref<Animator>& cat : data.MewkinList) {
            if (!cat) continue;
            // Cats of the other types are switched off, since one template can hold several types.
            cat->GetSceneObject()->SetActive(data.Type == order.Type);
            if (data.Type == order.Type) AnimationList.Add(cat);
        }
    if (AnimationList.IsEmpty()) co_return;
    GetTransform()->SetLocalPosition(order.PosStart);
    Puff();
    co_await Act(Appearing);
    if (!order.StartAnimationName.IsEmpty()) co_await Act(order.StartAnimationName);
    for (const Ref<Animator>& cat : AnimationList) { // cats don't move in step
        // A random starting point and speed per cat. The speed changes only the animation; the
        // tween below moves the whole troop.
        cat->Play(order.AnimationName, 0, Random::Range(0.0f, 1.0f));
        cat->SetSpeed(Random::Range(1.25f, 1.75f));
    }
    {
        // The block limits the life of the sound, so that it covers the crossing and not the end
        // animation.
        const SoundLoop sound(order.IsUseSe ? Sounds[static_cast<int32_t>(order.Type)] : -1, Port::SE4, 100);
        // Timer is the length of the crossing in seconds. From x = -3 to x = 3 in 5 seconds, the
        // troop moves 1.2 units per second.
        co_await TweenLocalPosition(GetTransform(), order.PosEnd, order.Timer).SetEase(Ease::Linear);
    }
    // Back to normal speed, or the states that follow would run too fast.
    for (const Ref<Animator>& cat : AnimationList) cat->SetSpeed(1);
    if (!order.EndAnimationName.IsEmpty()) {
        const Ref<Transform> eye = IslandManager::HasInstance() && IslandManager::Instance()->CameraController
                                       ? IslandManager::Instance()->CameraController->GetTransform()
                                       : nullptr;
        for (const Ref<Animator>& cat : AnimationList) {
            const Vector3 at = cat->GetTransform()->Position();
            // Keeps the cat's own height, so that it turns without tilting. A cat at (2, 1, 0)
            // with the camera at (5, 9, 4) looks at (5, 1, 4).
            if (eye) cat->GetTransform()->LookAt({eye->Position().x, at.y, eye->Position().z});
        }
        co_await Act(order.EndAnimationName);
    }
    Puff();
    co_await Act(Vanishing);
}
