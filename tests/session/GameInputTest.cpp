#include "session/GameInput.h"

#include "engine/input/Input.h"
#include "engine/testing/GameTest.h"

namespace {

struct GameInputTest : GameTest {
    GameInput& Now = GetGameInput();
    void Move(float x) {
        Input::Move(0, {x, 0});
        Frames();
    }
};

TEST_F(GameInputTest, TellsDragsFromTremblingFingers) {
    Input::Press(0, {100, 0});
    Frames();
    EXPECT_TRUE(Now.mTouchDownTrg && Now.mTouchCnd);
    Move(110);
    EXPECT_FALSE(Now.mTouchWasDrag);
    Move(120.5f);
    EXPECT_TRUE(Now.mTouchWasDrag);
    Move(121);
    EXPECT_TRUE(Now.mTouchWasDrag); // until the finger is lifted
    EXPECT_EQ(Now.mTouchPosOld, Vector2(120.5f, 0));
    Input::Release(0);
    Frames();
    EXPECT_TRUE(Now.mTouchUpTrg && Now.mTouchWasDrag);
    EXPECT_FALSE(Now.mTouchCnd || Now.mTouchDownTrg);
    Frames();
    EXPECT_FALSE(Now.mTouchUpTrg || Now.mTouchWasDrag);
}

// A resting thumb must not prevent taps.
TEST_F(GameInputTest, FollowsTheFingerThatCameLast) {
    constexpr Vector2 Thumb{5, 5}, Tap{400, 300};
    Input::Press(7, Thumb);
    Frames(2);
    EXPECT_EQ(Now.mTouchPos, Thumb);
    Input::Press(0, Tap);
    Frames();
    EXPECT_TRUE(Now.mTouchDownTrg && Now.mTouchCnd);
    EXPECT_EQ(Now.mTouchPos, Tap);
    Input::Release(0);
    Frames();
    EXPECT_TRUE(Now.mTouchUpTrg);
    Input::Move(7, Thumb * 20);
    Frames();
    EXPECT_FALSE(Now.mTouchCnd || Now.mTouchWasDrag) << "it trembles";
    EXPECT_EQ(Now.mTouchPos, Tap);
}

TEST_F(GameInputTest, ForgetsWhatWasPressedWhileItWasOff) {
    const auto press = [this] {
        Input::PressKey(Key::Back);
        Frames();
    };
    press();
    EXPECT_TRUE(Now.BackKeyTrg());
    Now.mBackKeyEnable = false;
    press();
    EXPECT_FALSE(Now.BackKeyTrg());
    EXPECT_TRUE(Now.BackKeyTrgStoryDemo());
    Now.mBackKeyEnable = true;
    Now.mInputEnable = false;
    Input::Press(0, {100, 0});
    press();
    EXPECT_FALSE(Now.BackKeyTrg() || Now.mTouchCnd || Now.mTouchDownTrg);
    Now.mInputEnable = true;
    Frames();
    EXPECT_FALSE(Now.BackKeyTrg() || Now.mTouchDownTrg);
}

} // namespace
