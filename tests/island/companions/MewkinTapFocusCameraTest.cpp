#include "island/companions/MewkinTapFocusCameraController.h"

#include "../IslandSceneTest.h"
#include "engine/cameras/CameraBrain.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"

namespace {

struct MewkinTapFocusCameraTest : IslandSceneTest {
    Ref<MewkinTapFocusCameraController> Focus;

    MewkinTapFocusCameraTest() {
        const auto make = [&](const Shared<Template>& original) {
            Focus = Instantiate(original->Get<MewkinTapFocusCameraController>(), Island->GetTransform());
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("MewkinTapFocusCamera", {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Focus); });
    }
    bool IsSeen() const {
        const Ref<VirtualCamera> active = Island->CameraController->Brain()->Active();
        return active && active->GetSceneObject()->Name() == "View";
    }
};

TEST_F(MewkinTapFocusCameraTest, GoesToACatAndBack) {
    const Ref<SceneObject> cat = SceneObject::Create("Cat");
    bool isThere = false;
    Focus->StartStoryEvent(cat, {}, {Process, [&] { isThere = true; }});
    Frames(4, 0.1f);
    EXPECT_FALSE(IsSeen());
    Frames(4, 0.1f);
    EXPECT_TRUE(IsSeen());
    EXPECT_FALSE(isThere);
    Frames(4, 0.1f);
    EXPECT_TRUE(isThere);
    Destroy(Focus->GetSceneObject());
    Frames(3);
    EXPECT_FALSE(IsSeen());
}

// If the focus is destroyed before its camera has started, the camera must not start later.
TEST_F(MewkinTapFocusCameraTest, ComesNoMoreOnceItIsGone) {
    Focus->StartStoryEvent(SceneObject::Create("Cat"), {}, {});
    Frames(2);
    Destroy(Focus->GetSceneObject());
    Frames(10, 0.1f);
    EXPECT_FALSE(IsSeen());
}

} // namespace
