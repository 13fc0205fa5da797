#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"

// Cats with hammers, who come where something is built and go when it stands. None of them is there for long.
//     const Ref<SceneObject> builders = ...; // a copy of the template with this address
//     co_await HouseBuilders::Work(builders);
//     co_await HouseBuilders::Leave(builders);
namespace HouseBuilders {

inline constexpr const char* Address = "BuildingMewkinTimeline";

// They appear, and strike as often as it takes.
Task<> Work(Ref<SceneObject> builders);
// They are glad, and vanish.
Task<> Leave(Ref<SceneObject> builders);

} // namespace HouseBuilders
