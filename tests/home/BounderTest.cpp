/*
 * Lets a ball bounce from a place other than the origin and checks that it rises, settles exactly
 * where it began and keeps its x throughout.
 */
#include "home/Bounder.h"

#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

using BounderTest = GameTest;

TEST_F(BounderTest, JumpsAndComesToRestWhereItStood) {
    const Ref<SceneObject> ball = SceneObject::Create("Ball");
    ball->GetTransform()->SetLocalPosition({3, 5, 0});
    ball->AddComponent<Bounder>();
    // Runs the given number of frames and returns the greatest height in them, so each call moves
    // time on.
    const auto highest = [&](int frames) {
        float top = 0;
        for (int i = 0; i < frames; ++i) {
            Frames(1);
            const Vector3 place = ball->GetTransform()->LocalPosition();
            EXPECT_EQ(place.x, 3);
            top = std::max(top, place.y);
        }
        return top;
    };
    EXPECT_GT(highest(30), 15);
    // One frame at height 5 could be a touch between two jumps, so 30 frames in a row must not
    // rise above it.
    RunUntil([&] { return highest(30) == 5; }); // the ball comes to rest
    EXPECT_EQ(ball->GetTransform()->LocalScale(), Vector3::One);
    Time::SetScale(0);
    Frames(5); // must not fail while the time is stopped
}
