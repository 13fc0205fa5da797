#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "island/IslandObjectController.h"

#include <functional>

namespace engine {
class VirtualCamera;
}

// Something of the island changes before the player's eyes: the camera comes, the change is made and heard, and the
// camera leaves. Of several at the same time only one moves the camera.
//     const ObjectPerformance show{.View = PerformanceVirtualCamera, .Sound = RC_SE_069};
//     co_await show.Play([=] { return ObjectPerformance::Appear(fire, CreateAnimKind::NORMAL); });
struct ObjectPerformance {
    using CreateAnimKind = IslandObjectController::CreateAnimKind;

    Ref<VirtualCamera> View; // none: the camera stays where it is
    float DelayTimeIn = 0.3f, DelayTimeOut = 2;
    int32_t Sound = -1; // again and again until the change is over; -1 for none

    std::function<void()> Begin = nullptr; // as soon as the camera is there

    Task<> Play(std::function<Task<>()> change) const;

    // The thing comes or goes as this kind does, and gets the sparks or the dust that belong to it.
    static Task<> Appear(Ref<SceneObject> thing, CreateAnimKind kind);
    static Task<> Vanish(Ref<SceneObject> thing, CreateAnimKind kind);
};
