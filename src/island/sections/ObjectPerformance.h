#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "island/IslandObjectController.h"

#include <functional>

namespace engine {
class VirtualCamera;
}

// Shows a change on the island: the camera comes, the change plays with its sound, and the camera leaves. If several
// play at the same time, each waits until no other one is moving the camera.
//     const ObjectPerformance show{.View = PerformanceVirtualCamera, .Sound = RC_SE_069};
//     co_await show.Play([=] { return ObjectPerformance::Appear(fire, CreateAnimKind::NORMAL); });
struct ObjectPerformance {
    using CreateAnimKind = IslandObjectController::CreateAnimKind;

    Ref<VirtualCamera> View; // null leaves the camera where it is
    float DelayTimeIn = 0.3f, DelayTimeOut = 2;
    int32_t Sound = -1; // repeated until the change is over; -1 for none

    std::function<void()> Begin = nullptr; // called as soon as the camera is there

    Task<> Play(std::function<Task<>()> change) const;

    // Lets a thing appear or vanish in this way, with the sparks or the dust that belong to it.
    static Task<> Appear(Ref<SceneObject> thing, CreateAnimKind kind);
    static Task<> Vanish(Ref<SceneObject> thing, CreateAnimKind kind);
};
