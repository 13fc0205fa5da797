/*
 * Checks how a camera turns world points into pixels and back again. The fixture puts the eye at
 * (10, 2, -5) and gives it a target of 200 by 100 pixels, so its picture is twice as wide as high.
 * Lifecycle is reset after each test, which keeps scene objects from reaching the next one.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct CameraTest : testing::Test {
    void SetUp() override {
        Eye = SceneObject::Create("eye")->AddComponent<Camera>();
        Eye->SetTarget(New<RenderTexture>(200, 100));
        Eye->GetTransform()->SetPosition({10, 2, -5});
    }
    void TearDown() override { Lifecycle::Reset(); }

    Ref<Camera> Eye;
};

TEST_F(CameraTest, SeesPointsWhereTheyAre) {
    Eye->SetFieldOfView(90); // shows a height of 10 units at a distance of 5
    EXPECT_TRUE(Same(Eye->WorldToScreen({10, 2, 0}), {100, 50, 5}));
    // The view is 20 by 10 units at this distance, so a point 5 units to the right and 5 up lies
    // at 0.5 + 5 / 20 and 0.5 + 5 / 10.
    EXPECT_TRUE(Same(Eye->WorldToViewport({15, 7, 0}), {0.75f, 1, 5}));
    Eye->SetOrthographic(true);
    // The size is half of the visible height: 20 units fill 100 pixels, so 5 units make 25.
    Eye->SetOrthographicSize(10);
    EXPECT_TRUE(Same(Eye->WorldToScreen({15, 7, 0}), {125, 75, 5}));
    EXPECT_TRUE(Same(Eye->WorldToScreen({15, 7, 95}), {125, 75, 100})) << "distance changes no size";
}

TEST_F(CameraTest, LeadsBackFromTheScreen) {
    Eye->GetTransform()->SetEulerAngles({20, 130, 5});
    for (const bool flat : {false, true}) {
        Eye->SetOrthographic(flat);
        const Vector3 there = Eye->ScreenToWorld({30, 80, 7});
        EXPECT_LT(Distance(Eye->WorldToScreen(there), {30, 80, 7}), 1e-3f);
        const Ray ray = Eye->ScreenRay({30, 80});
        // For a direction of length one, the length of the cross product is the distance between
        // the point and the line of the ray.
        EXPECT_LT(Cross(there - ray.origin, ray.direction).Length(), 1e-4f) << "the ray meets every point below it";
    }
}

TEST_F(CameraTest, StaysFiniteAtItsOwnPlace) {
    // This point lies beside the eye at a depth of 0, where a plain division by the depth would
    // give no finite number.
    const Vector3 seen = Eye->WorldToScreen({11, 2, -5});
    EXPECT_TRUE(std::isfinite(seen.x) && std::isfinite(seen.y));
    EXPECT_EQ(Eye->ScreenToWorld({30, 80, 0}), Vector3(10, 2, -5));
}

} // namespace
} // namespace engine
