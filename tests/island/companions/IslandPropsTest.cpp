#include "core/hooks/IslandHooks.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/testing/GameTest.h"
#include "island/CameraAspectController.h"
#include "island/companions/CustomNavMeshObstacle.h"
#include "island/field/IslandRenderSetting.h"

namespace {

struct IslandPropsTest : GameTest {};

TEST_F(IslandPropsTest, CamerasShowAsMuchOnOtherScreens) {
    const float half = 2 * std::atan(std::tan(0.5f) / 2), twice = 2 * std::atan(std::tan(0.5f) * 2);
    constexpr float Degrees = 57.29578f; // of 1 radian, the camera's field of view
    const struct {
        int Width, Height;
        float KeepWidth, KeepBase;
    } cases[] = {{1920, 1080, 1, 1}, {3840, 1080, half, 1}, {960, 1080, twice, twice}};
    for (const auto& [width, height, keepWidth, keepBase] : cases) {
        Screen::Get().Width = width;
        Screen::Get().Height = height;
        EXPECT_NEAR(CameraAspectController::FovKeepWidth(Degrees), keepWidth * Degrees, 0.01f) << width;
        EXPECT_NEAR(CameraAspectController::FovKeepBase(Degrees), keepBase * Degrees, 0.01f) << width;
    }
}

TEST_F(IslandPropsTest, ObstaclesGoAlongWithAPerformance) {
    const Ref<SceneObject> house = SceneObject::Create("House");
    house->GetTransform()->SetPosition({5, 0, 0});
    house->AddComponent<NavigationObstacle>()->SetSize({3, 2, 1});
    const Ref<Transform> stage = SceneObject::Create("Performance")->GetTransform();
    const auto made = house->AddComponent<CustomNavMeshObstacle>()->CreateNavMeshObstacle({2, 2, 2}, stage);
    EXPECT_EQ(made->GetTransform()->Parent(), stage);
    EXPECT_EQ(made->GetTransform()->LocalScale(), Vector3(2, 2, 2));
    EXPECT_EQ(made->mNavMeshObstacle->Size(), Vector3(3, 2, 1));
}

TEST_F(IslandPropsTest, FiguresGiveWayToStories) {
    bool isStory = false;
    IslandHooks::IsStoryPlaying = [&] { return isStory; };
    const Ref<SceneObject> figure = SceneObject::Create("Figure");
    const auto body = SceneObject::Create("Body", figure->GetTransform())->AddComponent<SpriteRenderer>();
    figure->AddComponent<IslandRenderSetting>();
    for (const bool plays : {false, true, false}) {
        isStory = plays;
        Frames(2);
        EXPECT_EQ(body->IsEnabled(), !plays);
    }
}

} // namespace
