#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"

// Cats with hammers that appear where something is built, and leave when it is finished. Null stands for cats that
// couldn't be loaded, for which nothing happens.
//     const Ref<SceneObject> builders = ...; // a copy of the template with this address
//     co_await HouseBuilders::Work(builders);
//     co_await HouseBuilders::Leave(builders);
namespace HouseBuilders {

inline constexpr const char* Address = "BuildingMewkinTimeline";

// Lets the cats appear and hammer. When this ends, the building can rise.
Task<> Work(Ref<SceneObject> builders);
// Lets the cats cheer and vanish, and destroys them.
Task<> Leave(Ref<SceneObject> builders);

} // namespace HouseBuilders
