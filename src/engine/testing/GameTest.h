#pragma once

#include "engine/async/Task.h"
#include "engine/frame/Time.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/testing/Driver.h"

#include <gtest/gtest.h>

namespace engine {

// The base class of all tests that run frames:
//     struct DoorTest : GameTest {};
//     TEST_F(DoorTest, Opens) {
//         const Ref<Door> door = SceneObject::Create("door")->AddComponent<Door>();
//         door->Open();
//         RunUntil([&] { return door->IsOpen(); });
//     }
// Any error in the log fails the test, unless ExpectError names it.
class GameTest : public testing::Test, public Driver {
protected:
    // Ends the game before the test's members are destroyed, since routines may still use them.
    void TearDown() final {
        for (const Text& fault : Finish()) ADD_FAILURE() << fault.View();
    }
};

} // namespace engine
