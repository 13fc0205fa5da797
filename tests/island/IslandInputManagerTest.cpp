#include "island/IslandInputManager.h"

#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace {

struct IslandInputManagerTest : GameTest {
    Ref<IslandInputManager> Manager = IslandInputManager::Instance();

    // Runs a frame, and returns the state of a touch.
    const IslandInputManager::TouchInfo& Look(int finger = 0, float seconds = 0.02f) {
        Frames(1, seconds);
        return *Manager->GetTouchInfo(finger);
    }
    bool IsTap(float seconds) {
        Input::Press(0, {400, 300});
        Look();
        Look(0, seconds);
        Input::Release(0);
        return Look().mIsTouch;
    }
};

TEST_F(IslandInputManagerTest, TellsTapsFromLongTouches) {
    EXPECT_TRUE(IsTap(0.5f));
    EXPECT_FALSE(Look().mIsTouch) << "for one frame";
    EXPECT_FALSE(IsTap(1.2f));
    Manager->DisableInput();
    EXPECT_FALSE(IsTap(0.5f));
    Manager->EnableInput();
    EXPECT_TRUE(IsTap(0.5f));
    EXPECT_EQ(Manager->GetTouchInfo(-1), nullptr);
    EXPECT_EQ(Manager->GetTouchInfo(10), nullptr);
}

TEST_F(IslandInputManagerTest, AFingerTapsOnceWhileAnotherOneStays) {
    Input::Press(1, {900, 300});
    Look();
    EXPECT_TRUE(IsTap(0.1f));
    for (int i = 0; i < 5; ++i) EXPECT_FALSE(Look().mIsTouch);
}

TEST_F(IslandInputManagerTest, TapsNothingWhileItZooms) {
    Input::Press(0, {400, 300}); // the thumb doesn't move
    Input::Press(1, {500, 300});
    Look();
    for (int i = 1; i < 5; ++i) {
        Input::Move(1, {500.0f + 20 * i, 300});
        Look();
    }
    Input::Release(1);
    EXPECT_FALSE(Look(1).mIsTouch);
    Input::Release(0);
    EXPECT_FALSE(Look().mIsTouch);
}

TEST_F(IslandInputManagerTest, FollowsDragsAndPinches) {
    Input::Press(0, {400, 300});
    Look();
    Input::Move(0, {410, 280});
    EXPECT_EQ(Look().mMoveDistance, Vector3(10, -20));
    EXPECT_EQ(Look().mMoveDistance, Vector3());
    Input::Press(1, {510, 280});
    Look();
    EXPECT_EQ(Manager->mPinchMoveDistance, 0) << "it has just begun";
    Input::Move(1, {540, 280});
    Look();
    EXPECT_EQ(Manager->mPinchMoveDistance, 30);
    Input::Move(1, {530, 280});
    Look();
    EXPECT_EQ(Manager->mPinchMoveDistanceTotal, 20);
    Input::Release(0);
    Look();
    EXPECT_EQ(Manager->mPinchMoveDistanceTotal, 0);
}

TEST_F(IslandInputManagerTest, LeavesWidgetsAlone) {
    const Ref<SceneObject> canvas = SceneObject::CreateRect("Canvas");
    canvas->AddComponent<Canvas>();
    const Ref<SceneObject> button = SceneObject::CreateRect("Button", canvas->GetTransform());
    button->AddComponent<Image>();
    button->GetRect()->SetSizeDelta({4000, 4000});
    Frames(2);
    EXPECT_FALSE(IsTap(0.5f));
}

} // namespace
