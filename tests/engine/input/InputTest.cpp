/*
 * Checks how touches and keys that arrive between frames are handed to the program. Events wait in
 * a queue, and a frame takes from it at most one phase per finger, so that code which looks once
 * per frame misses none. Input actions are the other way to listen: they call their handlers for
 * every single event of one finger. The tests post events, run frames and compare what was seen as
 * text.
 */
#include "engine/input/Input.h"
#include "engine/input/InputAction.h"
#include "engine/objects/SceneObject.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct InputTest : GameTest {
    // Returns the touches of the current frame, such as "0 Began 10,20".
    std::string Seen() {
        std::string seen;
        // A touch is written as finger, phase and the whole part of x, such as "0Began 10 ".
        for (const Touch& touch : Input::Touches())
            seen += std::to_string(touch.Finger) + EnumName(touch.Phase).Str() + " " +
                    std::to_string(static_cast<int>(touch.Position.x)) + " ";
        return seen;
    }
    std::string Next() {
        Frames();
        return Seen();
    }
};

TEST_F(InputTest, EveryTouchRunsThroughItsPhases) {
    Input::Press(0, {10, 0});
    Input::Move(0, {11, 0});
    // The move was posted in the same frame, but waits for the next one, or the starting point
    // would be lost.
    EXPECT_EQ(Next(), "0Began 10 ") << "where the finger came down";
    EXPECT_EQ(Next(), "0Moved 11 ");
    EXPECT_EQ(Next(), "0Stationary 11 ");
    Input::Press(1, {50, 0});
    Input::Move(0, {12, 0});
    EXPECT_EQ(Next(), "0Moved 12 1Began 50 ") << "the oldest comes first";
    Input::Release(0);
    Input::Cancel(1);
    // Both touches end in the same frame, as the limit of one phase holds for each finger
    // separately.
    EXPECT_EQ(Next(), "0Ended 12 1Canceled 50 ");
    EXPECT_EQ(Next(), "");
}

TEST_F(InputTest, QuickTapsAreNotLost) {
    for (const float x : {1.0f, 2.0f}) {
        Input::Press(0, {x, 0});
        Input::Release(0);
    }
    // A tap takes two frames, one for each phase, so the second tap begins in the third.
    EXPECT_EQ(Next(), "0Began 1 ");
    EXPECT_EQ(Next(), "0Ended 1 ");
    EXPECT_EQ(Next(), "0Began 2 ");
    EXPECT_EQ(Next(), "0Ended 2 ");
    EXPECT_EQ(Next(), "");
}

// Taps during a standstill must not press what the first ones have opened.
TEST_F(InputTest, OnlyOneMoreTapWaitsForAStandstillToEnd) {
    for (int i = 0; i < 5; ++i) {
        Input::Press(0, {1, 0});
        Input::Release(0);
    }
    int taps = 0;
    // Twenty frames would be enough for all five taps, which need two each. Three of them have
    // been dropped.
    for (int i = 0; i < 20; ++i) taps += Next().starts_with("0Began");
    EXPECT_EQ(taps, 2);
    Input::Press(0, {2, 0});
    // The new tap comes at once, so nothing old was left in the queue.
    EXPECT_EQ(Next(), "0Began 2 ");
}

TEST_F(InputTest, AFingerThatIsDownAfterAStandstillCanDrag) {
    for (int i = 1; i <= 4; ++i) {
        Input::Press(0, {static_cast<float>(i), 0});
        // The last finger stays down. The taps between the first and the last are dropped: the
        // first takes two frames, and the press at 4 begins in the third.
        if (i < 4) Input::Release(0);
    }
    Frames(3);
    EXPECT_EQ(Seen(), "0Began 4 ");
    Input::Move(0, {9, 0});
    EXPECT_EQ(Next(), "0Moved 9 ");
    Input::Release(0);
    EXPECT_EQ(Next(), "0Ended 9 ");
}

TEST_F(InputTest, NoTouchOutlivesTheWindow) {
    Input::Press(0, {1, 0});
    Frames();
    // This press hasn't reached a frame yet when everything is cancelled, while finger 0 is
    // already known to be down.
    Input::Press(1, {2, 0});
    Input::CancelAll();
    Frames(3);
    EXPECT_EQ(Seen(), "");
}

TEST_F(InputTest, KeysCountForOneFrame) {
    Input::PressKey(Key::Back);
    // A key becomes visible with the next frame and is gone one frame later.
    EXPECT_FALSE(Input::BackPressed());
    Frames();
    EXPECT_TRUE(Input::BackPressed());
    Frames();
    EXPECT_FALSE(Input::BackPressed());
}

TEST_F(InputTest, ActionsTellEveryEventOfTheirFinger) {
    const Ref<SceneObject> owner = SceneObject::Create("owner");
    std::string story;
    InputAction action(1);
    const auto note = [&](const char* what) {
        // The pointer is copied, since the parameter is gone when the handler runs. The story
        // outlives the handlers and is captured by reference.
        return [&story, what](Vector2 at) { story += what + std::to_string(static_cast<int>(at.x)) + " "; };
    };
    action.OnStarted.Append(owner, note("start"));
    action.OnPerformed.Append(owner, note("at"));
    action.OnCancelled.Append(owner, note("end"));

    Input::Press(1, {1, 0});
    Frames();
    EXPECT_EQ(story, "") << "it is not enabled yet";
    action.SetEnabled(true);
    // Enabling calls the handlers at once, without waiting for a frame.
    EXPECT_EQ(std::exchange(story, ""), "start1 at1 ") << "the finger is down already";
    // This action has no handlers, so any word in the story would mean that the first action had
    // started again.
    InputAction later(1);
    later.SetEnabled(true);
    EXPECT_EQ(story, "") << "only the new action starts";
    Input::Press(0, {9, 0});
    Input::Move(1, {2, 0});
    Input::Move(1, {3, 0});
    Input::Release(1);
    Frames();
    // Both moves and the release arrive within one frame, each with its own position. Finger 0
    // belongs to no enabled action and leaves no trace.
    EXPECT_EQ(std::exchange(story, ""), "at2 at3 end3 ");
}

} // namespace
} // namespace engine
