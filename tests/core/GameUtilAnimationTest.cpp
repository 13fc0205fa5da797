/*
 * Checks the waits and playing calls for animators by driving time by hand. The fixture puts an
 * animator on a box, Listen turns what an observable says into marks in Heard, and Frames moves
 * the clock between the checks. The step lengths are chosen against the clip lengths, so changing
 * a clip in the constructor changes what the tests should hear. The last two tests run EffectAsync
 * as a task and look at the state it leaves behind.
 */
#include "core/GameUtilAnimation.h"

#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/testing/GameTest.h"

namespace {

struct GameUtilAnimationTest : GameTest {
    GameUtilAnimationTest() {
        // Idle loops over one second and is the state that the box starts in, Open runs once for
        // half a second, and Empty has no clip at all.
        const Shared<AnimatorController> controller = New<AnimatorController>();
        controller->Layers = {{"Base Layer",
                               {{"Idle", New<AnimationClip>("Idle", 1), true},
                                {"Open", New<AnimationClip>("Open", 0.5f)},
                                {"Empty", nullptr}}}};
        Box->SetController(controller);
    }

    // Records "!" for each item, "." for the end, and "x" for an error.
    void Listen(const Observable<>& wait) {
        // One callback serves both outcomes: a null error is a plain end.
        wait.Subscribe(
            Process, [this] { Heard += "!"; }, [this](std::exception_ptr error) { Heard += error ? "x" : "."; });
    }

    Ref<Animator> Box = SceneObject::Create("box")->AddComponent<Animator>();
    CancelSource Cancel;
    std::string Heard;
};

TEST_F(GameUtilAnimationTest, FramesOfAClip) {
    // The result is a share of the clip. A quarter of 2 s is 0.5 s, so frame 30 is counted at 60
    // frames per second.
    EXPECT_EQ(GameUtil::GetAnimationClipTime(AnimationClip("Walk", 2), 30), 0.25f);
    // A clip without length gives 0 / 0, which is passed on as NaN and not replaced by zero.
    EXPECT_TRUE(std::isnan(GameUtil::GetAnimationClipTime(AnimationClip("Walk", 0), 0)));
}

TEST_F(GameUtilAnimationTest, WaitsForAFrame) {
    Listen(GameUtil::OnAnimationFrame(Box, 0, 0, {}));
    EXPECT_EQ(Heard, "!.") << "what has come already is told at once";
    Heard.clear();
    Listen(GameUtil::OnAnimationFrame(Box, 30, 0, {}));
    // Frame 30 of the one-second clip lies at 0.5. Two steps reach 0.48, and the next two go past
    // it to 0.56.
    Frames(2, 0.24f);
    EXPECT_EQ(Heard, "");
    Frames(2, 0.04f);
    EXPECT_EQ(Heard, "!.");
}

TEST_F(GameUtilAnimationTest, WaitsForAPointOfTheState) {
    Listen(GameUtil::OnAnimationNormalizeTime(Box, 2, 0, {}));
    // Four steps of 0.6 s come to 2.4 s of the one-second loop, yet the wait answers only in the
    // frame after them. A test of this wait has to allow for that extra frame.
    Frames(4, 0.6f);
    EXPECT_EQ(Heard, "");
    Frames();
    EXPECT_EQ(Heard, "!.") << "loops count on";
}

TEST_F(GameUtilAnimationTest, PlaysAndWaitsForTheEnd) {
    // The call has to get a disabled animator moving too, or its end would never be heard.
    Box->SetEnabled(false);
    Listen(GameUtil::PlayAndCallOnceFinish(Box, "Open", 2, 0, {}));
    EXPECT_TRUE(Box->CurrentState().Is("Open"));
    // At speed 2 the half-second clip needs 0.25 s. These steps pass that, and the answer follows
    // one frame later.
    Frames(2, 0.2f);
    EXPECT_EQ(Heard, "");
    Frames();
    EXPECT_EQ(Heard, "!.");
    Heard.clear();
    // Started at its very end, the clip has nothing left to play, but the answer still comes in a
    // later frame, so a caller can finish its own set-up first.
    Listen(GameUtil::PlayAndCallOnceFinish(Box, "Open", 1, 1, {}));
    EXPECT_EQ(Heard, "") << "never in the same frame";
    Frames(2);
    EXPECT_EQ(Heard, "!.");
}

TEST_F(GameUtilAnimationTest, EveryWaitEnds) {
    Box->Play("Empty");
    // A state without a clip has no frame to reach, so the wait ends without an item. A null
    // animator is an error instead, as the three calls below show.
    Listen(GameUtil::OnAnimationFrame(Box, 5, 0, {}));
    EXPECT_EQ(Heard, ".") << "no clip";
    Listen(GameUtil::OnAnimationFrame(nullptr, 5, 0, {}));
    Listen(GameUtil::OnAnimationNormalizeTime(nullptr, 1, 0, {}));
    Listen(GameUtil::PlayAndCallOnceFinish(nullptr, "Open", 1, 0, {}));
    EXPECT_EQ(Heard, ".xxx");

    Heard.clear();
    Box->Play("Idle");
    Listen(GameUtil::OnAnimationNormalizeTime(Box, 100, 0, {}));
    // The hundredth loop is far away, but losing the animator answers the wait as if it had been
    // reached, so nobody is left waiting.
    Destroy(Box);
    Frames(2);
    EXPECT_EQ(Heard, "!.");
}

TEST_F(GameUtilAnimationTest, ACancelledWaitIsSilent) {
    Listen(GameUtil::OnAnimationNormalizeTime(Box, 0.5f, 0, Cancel.Token()));
    // Cancelling gives neither an item nor an end, even though time then runs well past the
    // awaited point.
    Cancel.Cancel();
    Frames(5, 1);
    EXPECT_EQ(Heard, "");
}

TEST_F(GameUtilAnimationTest, PlaysAPartAndRestsAtItsEnd) {
    List<float> frames = List<float>::Empty();
    Box->Play("Open");
    const auto played = StartProcessTask(
        GameUtil::EffectAsync(Box, "Open", 0, 6, 15, 1, {Process, [&](float frame) { frames.Add(frame); }}, {}));
    // The loop is bounded, so a task that does not end fails the next check instead of hanging the
    // test.
    for (int i = 0; i < 20 && played.IsRunning(); ++i) Frames(1, 0.05f);
    EXPECT_FALSE(played.IsRunning());
    // The first report is a marker sent ahead of the real frame numbers, so a listener must be
    // ready for it.
    EXPECT_EQ(frames[0], GameUtil::EFFECT_ANIM_FRAME_PRE_UPDATE);
    EXPECT_GE(frames.Last(), 15);
    // Frame 15 is 0.25 s, half of the clip. The animator rests there because its speed is left at
    // 0.
    EXPECT_NEAR(Box->CurrentState().NormalizedTime, 0.5f, 0.01f);
    EXPECT_EQ(Box->Speed(), 0);
}

TEST_F(GameUtilAnimationTest, RestsWhenAPartIsCancelled) {
    const auto played = StartProcessTask(GameUtil::EffectAsync(Box, "Idle", 0, 0, -1, 1, {}, Cancel.Token()));
    Frames(2, 0.05f);
    Cancel.Cancel();
    Frames(2, 0.05f);
    EXPECT_FALSE(played.IsRunning());
    // Cancelling stops the animator as well: whoever plays something next has to set the speed
    // again.
    EXPECT_EQ(Box->Speed(), 0);
}

} // namespace
