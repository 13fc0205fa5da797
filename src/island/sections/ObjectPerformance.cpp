/*
 * Runs each show as a coroutine: it waits for its turn with the camera, raises the priority of its
 * view, and then runs the caller's change between two delays while a sound repeats. Appear and
 * Vanish are ready-made changes that turn the end callback of a scale animation into something to
 * await. All shows share one flag for the camera, and scope objects reset the flag and the
 * priority on every way out.
 */
#include "island/sections/ObjectPerformance.h"

#include "assets/AddressableKeyEnum.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/async/Reply.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/IslandEffects.h"
#include "island/IslandManager.h"
#include "island/sections/SoundLoop.h"

using Body = IslandObjectController;

namespace {

// In seconds. A show goes on after this time even if the camera has not reached its view;
// otherwise the shared flag would stay set and hold up the shows that wait for it.
constexpr double LongestWay = 5;
Static<bool> s_IsMoveCamera(false);

Ref<CameraBrain> Brain() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    return island && island->CameraController ? island->CameraController->Brain() : nullptr;
}

// However the show ends, the view goes back to the island.
struct Looking {
    explicit Looking(const Ref<VirtualCamera>& view) : View(view) {
        if (View) View->Priority = 100;
    }
    ~Looking() {
        if (View) View->Priority = 0;
    }
    Looking(const Looking&) = delete;

    Ref<VirtualCamera> View;
};
// Covers only the way of the camera and not the whole show. The flag falls before the change
// plays, so another show can move the camera while this one is still running.
struct Moving {
    Moving() { s_IsMoveCamera = true; }
    ~Moving() { s_IsMoveCamera = false; }
    Moving(const Moving&) = delete;
};

Ref<Body> BodyOf(const Ref<SceneObject>& thing, Body::CreateAnimKind kind) {
    const Ref<Body> body = Extensions::GetOrAddComponent<Body>(thing);
    body->mCreateAnimKind = kind;
    return body;
}

} // namespace

Task<> ObjectPerformance::Play(std::function<Task<>()> change) const {
    const ObjectPerformance show = *this; // a copy, since the owner may be destroyed
    // Nothing may be awaited between this line and Moving, or a second show could get past the
    // check before the flag is set.
    co_await Until([] { return !s_IsMoveCamera; });
    const Looking looking(show.View);
    if (const Ref<CameraBrain> brain = show.View ? Brain() : nullptr) {
        const Moving moving;
        const double begin = Time::Seconds();
        co_await Frame();
        co_await Until([=, view = show.View] {
            return !brain || !view || brain->HasReached(view) || Time::Seconds() > begin + LongestWay;
        });
    }
    if (show.Begin) show.Begin();
    co_await Seconds(show.DelayTimeIn);
    {
        // Its scope ends with the change, so the sound is no longer repeated during DelayTimeOut.
        const SoundLoop sound(show.Sound, Define::Common::Port::SE4, 70);
        co_await change();
    }
    co_await Seconds(show.DelayTimeOut);
}

Task<> ObjectPerformance::Appear(Ref<SceneObject> thing, CreateAnimKind kind) {
    if (!thing) co_return;
    const Ref<Body> body = BodyOf(thing, kind);
    const Reply<bool> ended;
    body->InitOff();
    body->PlayScaleAnimationCreate(ended.Tells<>(true));
    co_await ended.Get();
    // The object may have been destroyed while it grew. The body is a component of it, so a body
    // that still exists also vouches for the position read below.
    if (body && kind != CreateAnimKind::NONE && body->NeedCreateEffect)
        IslandEffects::CreateEffectTemporary(AddressableKeyEnum::ParticleProgressCreate,
                                             thing->GetTransform()->Position());
}

Task<> ObjectPerformance::Vanish(Ref<SceneObject> thing, CreateAnimKind kind) {
    if (!thing) co_return;
    const Ref<Body> body = BodyOf(thing, kind);
    // The dust comes before the object shrinks, while the sparks of Appear come only after it has
    // grown.
    if (kind != CreateAnimKind::NONE)
        IslandEffects::CreateEffectTemporary(AddressableKeyEnum::ParticleProgressDelete,
                                             thing->GetTransform()->Position());
    const Reply<bool> ended;
    body->PlayScaleAnimationDelete(ended.Tells<>(true));
    co_await ended.Get();
    if (thing) thing->SetActive(false);
}
