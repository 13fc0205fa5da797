/*
 * Checks that an ObstacleVerification shows the first obstacles of its list, one more for each
 * addition. The objects start active, so SubObstacles is called first to bring them in line with
 * the count.
 */
#include "core/drawing/ObstacleVerification.h"
#include "engine/testing/GameTest.h"

namespace {

struct ObstacleVerificationTest : GameTest {};

TEST_F(ObstacleVerificationTest, ShowsAsManyAsCounted) {
    const Ref<ObstacleVerification> scene = SceneObject::Create("scene")->AddComponent<ObstacleVerification>();
    for (int i = 0; i < 3; ++i) scene->GOs.Add(SceneObject::Create("obstacle"));
    const auto shown = [&] {
        int count = 0;
        for (const Ref<SceneObject>& obstacle : scene->GOs) count += obstacle->IsActive();
        return count;
    };
    scene->SubObstacles();
    EXPECT_EQ(shown(), 0);
    scene->AddObstacles();
    scene->AddObstacles();
    EXPECT_EQ(shown(), 2);
    EXPECT_FALSE(scene->GOs[2]->IsActive());
    for (int i = 0; i < 20; ++i) scene->AddObstacles();
    // The index stops at 17 after 22 additions, far beyond the three obstacles, so it cannot be
    // used as a place in the list unchecked.
    EXPECT_EQ(scene->Index, 17);
    EXPECT_EQ(shown(), 3);
}

} // namespace
