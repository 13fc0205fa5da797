/*
 * Plays tweens in frames of fixed length and compares positions, callbacks and endings with values
 * worked out by hand. Each test starts tweens on the box of the fixture, lets time pass with
 * Quarters, and then reads the transform or the letters that handlers added to Heard. One string
 * for all handlers shows their order as well as their number. Starting a tween does not move its
 * target; that takes a frame or a call such as Complete.
 */
#include "engine/async/Task.h"
#include "engine/frame/Time.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Image.h"

#include "engine/testing/GameTest.h"

using namespace engine;

namespace {

// Has no behaviour. It serves as the owner of handlers and as a target distinct from its own
// transform.
struct Box : Component {};

struct TweenTest : GameTest {
    // Has to stay above Place, whose initialiser reads it.
    Ref<Box> Me = SceneObject::Create("box")->AddComponent<Box>();
    Ref<Transform> Place = Me->GetTransform();
    std::string Heard;

    // The handler keeps the fixture and the bare pointer, so pass string literals and do not let
    // it outlive the test.
    std::function<void()> Hears(const char* what) {
        return [this, what] { Heard += what; };
    }
    // Runs frames of a quarter of a second, since sums of these are exact.
    void Quarters(int count) { Frames(count, 0.25f); }
    float X() { return Place->LocalPosition().x; }
};

} // namespace

TEST(EaseTest, EveryEaseLeadsFromStartToEnd) {
    // The points just inside the ends catch a curve that is right at 0 and 1 but jumps next to
    // them.
    for (Ease ease : EnumValues<Ease>()) {
        EXPECT_EQ(Eased(ease, 0), 0) << EnumName(ease).View();
        EXPECT_EQ(Eased(ease, 1), 1) << EnumName(ease).View();
        EXPECT_NEAR(Eased(ease, 0.0001f), 0, 0.02f) << EnumName(ease).View();
        EXPECT_NEAR(Eased(ease, 0.9999f), 1, 0.02f) << EnumName(ease).View();
    }
    // Ties the numeric values of the enum to their curves, so renumbering it fails here. Numbers 0
    // and 99 give 0.75 at the middle, the same as number 6, so values without a curve of their own
    // still ease.
    const struct {
        int Number;
        float At, Value;
    } known[] = {{1, 0.3f, 0.3f},       {5, 0.5f, 0.25f},     {6, 0.5f, 0.75f}, {7, 0.25f, 0.125f},
                 {15, 0.5f, 0.96875f},  {17, 0.5f, 0.03125f}, {20, 0.6f, 0.2f}, {27, 0.5f, 1.0876975f},
                 {30, 0.5f, 0.765625f}, {0, 0.5f, 0.75f},     {99, 0.5f, 0.75f}};
    for (const auto& [number, at, value] : known)
        EXPECT_NEAR(Eased(static_cast<Ease>(number), at), value, 1e-5f) << number;
}

TEST_F(TweenTest, ReadsItsStartWhenItFirstMovesAndEndsExactly) {
    // The box is moved to 0.1 during the delay, and the tween must start from there. After three
    // quarters, 0.5 seconds went to the delay and 0.25 to the motion: 0.1 + 0.6 * 0.25 = 0.25.
    const Tween tween = TweenLocalX(Place, 0.7f, 1).SetEase(Ease::Linear).SetDelay(0.5f);
    Quarters(1);
    Place->SetLocalPosition({0.1f, 5, 0});
    Quarters(2);
    EXPECT_FLOAT_EQ(X(), 0.25f);
    EXPECT_EQ(Place->LocalPosition().y, 5);
    Quarters(3);
    // Compared exactly, because the last step has to set the end value itself and not a sum with
    // rounding errors.
    EXPECT_EQ(X(), 0.7f);
    EXPECT_FALSE(tween.IsRunning());
    EXPECT_TRUE(tween.IsComplete());
}

TEST_F(TweenTest, CallbacksComeInOrder) {
    TweenLocalX(Place, 1, 0.5f)
        .SetLoops(2)
        .OnStart(Me, Hears("s"))
        .OnUpdate(Me, Hears("u"))
        .OnLoop(Me, Hears("l"))
        .OnComplete(Me, Hears("c"));
    Quarters(5);
    // With one update a frame this reads as "su", "lu", "u" and "ulc". Between two loops the loop
    // handler comes before the update, at the very end after it. The fifth frame adds nothing.
    EXPECT_EQ(Heard, "suluuulc");
}

TEST_F(TweenTest, ZeroSecondsEndInTheNextStepAndNotInsideTheCall) {
    TweenLocalX(Place, 1, 0).OnComplete(Me, Hears("t"));
    CallAfter(Me, 0, Hears("a"));
    // Were the tween to end inside the call that creates it, OnComplete, which is chained
    // afterwards, would come too late.
    EXPECT_EQ(Heard, "");
    EXPECT_EQ(X(), 0);
    Quarters(1);
    EXPECT_EQ(Heard, "ta");
    EXPECT_EQ(X(), 1);
}

TEST_F(TweenTest, CompleteAndKillByHandleIdAndTarget) {
    // Nine seconds are far more than this test runs, so these tweens end just where they are told
    // to.
    TweenLocalX(Place, 1, 9).OnComplete(Me, Hears("a"));
    TweenLocalY(Place, 1, 9).SetId("fade").OnComplete(Me, Hears("b"));
    TweenLocalZ(Place, 1, 9).SetId(7).OnComplete(Me, Hears("c"));
    Tween endless = TweenScale(Place, 2, 9).SetLoops(-1, Loops::YoYo).OnComplete(Me, Hears("d"));
    CallAfter(Me, 1, Hears("later"));
    EXPECT_TRUE(IsTweening(Place));
    EXPECT_FALSE(IsTweening(Me)) << "a component and its transform are different targets";
    KillTweens(7);
    CompleteTweens("fade");
    EXPECT_EQ(Heard, "b");
    // Completes the x tween but leaves the endless one running, as that has no last loop to go to.
    // The z tween was killed before and stays at 0 without a call.
    CompleteTweens(Place);
    EXPECT_EQ(Heard, "ba");
    EXPECT_EQ(Place->LocalPosition(), Vector3(1, 1, 0));
    EXPECT_TRUE(endless.IsRunning());
    KillTweens(Place);
    EXPECT_FALSE(IsTweening(Place));
    Quarters(4);
    // The delayed action belongs to the component, so killing the tweens of the transform did not
    // touch it.
    EXPECT_EQ(Heard, "balater");
    EXPECT_EQ(Place->LocalScale(), Vector3::One);
}

TEST_F(TweenTest, LoopsGoBackOrOn) {
    const struct {
        Loops Kind;
        // Holds x after each quarter. A loop lasts two quarters, so the second value is taken
        // right at the turn: Restart is already back at 0, while the others are at 2. The fifth
        // shows that the end holds.
        float After[5];
    } cases[] = {
        {Loops::Restart, {1, 0, 1, 2, 2}}, {Loops::YoYo, {1, 2, 1, 0, 0}}, {Loops::Incremental, {1, 2, 3, 4, 4}}};
    for (const auto& [kind, after] : cases) {
        Place->SetLocalPosition({});
        TweenLocalX(Place, 2, 0.5f).SetEase(Ease::Linear).SetLoops(2, kind);
        for (int i = 0; i < 5; ++i) {
            Quarters(1);
            EXPECT_FLOAT_EQ(X(), after[i]) << EnumName(kind).View() << " " << i;
        }
    }
}

TEST_F(TweenTest, RelativeBySpeedAndWithClocks) {
    Time::SetScale(0);
    Place->SetLocalPosition({10, 0, 0});
    // By speed, the 8 means units per second. The relative 4 leads from 10 to 14 in half a second,
    // so one quarter reaches 12. The real clock keeps running at a time scale of 0, while the y
    // tween stands still.
    TweenLocalX(Place, 4, 8).SetRelative().SetBySpeed().SetClock(Clock::Real).SetEase(Ease::Linear);
    TweenLocalY(Place, 1, 1);
    Quarters(1);
    EXPECT_FLOAT_EQ(X(), 12);
    EXPECT_EQ(Place->LocalPosition().y, 0);
    Quarters(1);
    EXPECT_EQ(X(), 14);
}

TEST_F(TweenTest, EndsQuietlyWithItsTargetOrWithWhatItIsBoundTo) {
    const Ref<SceneObject> other = SceneObject::Create("other");
    const Tween onOther = TweenLocalX(other->GetTransform(), 1, 9).OnComplete(Me, Hears("x"));
    // Its target lives on, so the binding alone ends this one when the other object is destroyed.
    const Tween bound = TweenLocalX(Place, 1, 9).BindTo(other).OnComplete(Me, Hears("x"));
    Quarters(1);
    Destroy(other);
    Quarters(1);
    EXPECT_FALSE(onOther.IsRunning());
    EXPECT_FALSE(bound.IsRunning());
    EXPECT_EQ(Heard, "");
    // Ended tweens must also leave the count, not merely report that they have stopped.
    EXPECT_EQ(detail::CountTweens(), 0);
}

TEST_F(TweenTest, RunsOnWhileItsTargetIsInactiveUnlessToldToComplete) {
    TweenLocalX(Place, 1, 9);
    const Tween plain = TweenLocalY(Place, 1, 9);
    const Tween completed = TweenLocalZ(Place, 1, 9).CompleteOnDisable(Me->GetSceneObject()).OnComplete(Me, Hears("c"));
    Quarters(1);
    Me->GetSceneObject()->SetActive(false);
    // Checked before another frame runs, so the tween has to complete within SetActive itself.
    EXPECT_FALSE(completed.IsRunning()) << "whoever switches the object on again finds it at its end";
    Me->GetSceneObject()->SetActive(true);
    Quarters(1);
    EXPECT_TRUE(plain.IsRunning());
    EXPECT_EQ(Place->LocalPosition().z, 1);
    EXPECT_EQ(Heard, "c");
}

TEST_F(TweenTest, RestartsWithANewDelay) {
    Tween tween = TweenLocalX(Place, 1, 1).SetEase(Ease::Linear);
    Quarters(2);
    tween.Restart(0.5f);
    // The restart puts the value back at once, not after the new delay. Of the next three quarters
    // two are delay, which leaves 0.25 of the motion.
    EXPECT_EQ(X(), 0);
    Quarters(3);
    EXPECT_FLOAT_EQ(X(), 0.25f);
}

TEST_F(TweenTest, HandlersMayEndTheirTweenAndStartOthers) {
    Tween tween = TweenLocalX(Place, 1, 1);
    // Kills the running tween, completes what is left on the target and starts a new tween, all
    // within a step. The update must be heard once, and the new tween ends in a later step. The
    // variable is captured by reference, so it has to stay in scope while frames run.
    tween.OnUpdate(Me, [&] {
        Heard += "u";
        tween.Kill();
        CompleteTweens(Place);
        TweenLocalY(Place, 1, 0).OnComplete(Me, Hears("n"));
    });
    Quarters(3);
    EXPECT_EQ(Heard, "un");
}

TEST_F(TweenTest, AHandlerMaySendItsTweenToTheEnd) {
    Tween tween = TweenLocalX(Place, 1, 9);
    // The end is reached inside the update of the same tween, yet OnComplete must be called once
    // and not again when the step goes on.
    tween.OnUpdate(Me, [&] { tween.Complete(); }).OnComplete(Me, Hears("c"));
    Quarters(2);
    EXPECT_EQ(Heard, "c");
    EXPECT_EQ(X(), 1);
}

TEST_F(TweenTest, StandsStillWithItsClock) {
    TweenLocalX(Place, 1, 1).SetEase(Ease::Linear);
    Quarters(1);
    Time::SetScale(0);
    Place->SetLocalPosition({7, 0, 0});
    CallAfter(Me, 0, Hears("a"));
    Quarters(1);
    // A tween whose clock stands must not write at all, or it would overwrite the 7. The action
    // with no delay comes nevertheless.
    EXPECT_EQ(X(), 7);
    EXPECT_EQ(Heard, "a");
}

TEST_F(TweenTest, WaitingForATweenEndsHoweverItEnds) {
    // Takes the tween by value, so that the coroutine keeps its own copy while it is suspended.
    // The string is a reference and must outlive the task.
    const auto wait = [](Tween tween, std::string& heard) -> Task<> {
        co_await tween;
        heard += "w";
    };
    Tween killed = TweenLocalX(Place, 1, 9);
    const Ref<SceneObject> other = SceneObject::Create("other");
    StartTask(Me, wait(TweenLocalX(Place, 1, 0.25f), Heard));
    StartTask(Me, wait(killed, Heard));
    StartTask(Me, wait(TweenLocalX(other->GetTransform(), 1, 9), Heard));
    Quarters(2);
    // Just the short tween has ended. The other two waits are released below by a kill and by the
    // loss of the target, neither of which completes a tween.
    EXPECT_EQ(Heard, "w");
    killed.Kill();
    Destroy(other);
    Quarters(1);
    EXPECT_EQ(Heard, "www");
}

TEST_F(TweenTest, AFailingSetterEndsItsTweenAlone) {
    ExpectError("lamp");
    // The error in this setter must not keep the tween started after it from being stepped.
    TweenValue<float>(Me, 0, 1, 1, [](float) { ThrowKey("lamp"); });
    TweenLocalX(Place, 1, 0.25f);
    Quarters(2);
    EXPECT_EQ(X(), 1);
}

TEST_F(TweenTest, WholeNumbersAreRounded) {
    std::vector<int> seen;
    TweenValue<int>(Me, 0, 10, 1, [&](int value) { seen.push_back(value); }).SetEase(Ease::Linear);
    Quarters(4);
    // The exact values are 2.5, 5, 7.5 and 10. Halves go up here; rounding to even would give 2
    // first.
    EXPECT_EQ(seen, (std::vector<int>{3, 5, 8, 10}));
}

TEST_F(TweenTest, TurnsTheShortWayOrInFull) {
    Place->SetLocalEulerAngles({0, 0, 350});
    // From 350 to 10 the short way is 20 degrees through zero, so a quarter of it leads to 355.
    TweenLocalRotation(Place, {0, 0, 10}, 1).SetEase(Ease::Linear);
    Quarters(1);
    EXPECT_NEAR(Place->LocalEulerAngles().z, 355, 0.01f);
    KillTweens(Place);
    Place->SetLocalEulerAngles({});
    // A full turn keeps the 720 degrees, of which a quarter is 180. The short way would not move
    // at all.
    TweenLocalRotation(Place, {0, 0, 720}, 1, Turn::Full).SetEase(Ease::Linear);
    Quarters(1);
    EXPECT_NEAR(Place->LocalEulerAngles().z, 180, 0.01f);
    KillTweens(Place);
    Place->SetPosition({});
    TweenLookAt(Place, {5, 0, 0}, 0.25f);
    Quarters(1);
    EXPECT_TRUE(Same(Place->Forward(), Vector3::Right));
}

TEST_F(TweenTest, FollowsPathsAtAnEvenSpeed) {
    // The straight path checks the speed, and the Bézier path checks the shape of the curve.
    TweenPath(Place, {{1, 0}, {4, 0}}, 1).SetEase(Ease::Linear);
    Quarters(2);
    // The points divide the path into lengths of 1 and 3. An even speed has covered 2 of 4 at half
    // time, whereas equal time for each part would give 1.
    EXPECT_NEAR(X(), 2, 0.05f);
    Quarters(2);
    EXPECT_EQ(Place->Position(), Vector3(4, 0, 0));
    Place->SetPosition({});
    // Each group of three points is an end followed by its two control points. With the end at (2,
    // 0), the middle of the curve is x = (3 * 0 + 3 * 2 + 2) / 8 = 1 and y = (3 * 2 + 3 * 2 + 0) /
    // 8 = 1.5. Reading the end last would give y = 1.
    TweenPath(Place, {{2, 0}, {0, 2}, {2, 2}}, 1, PathKind::CubicBezier).SetEase(Ease::Linear);
    Quarters(2);
    EXPECT_NEAR(X(), 1, 0.01f);
    EXPECT_NEAR(Place->Position().y, 1.5f, 0.01f);
    // A single point is not a full group of three.
    EXPECT_THROW(TweenPath(Place, {{1, 0}}, 1, PathKind::CubicBezier), Error);
}

TEST_F(TweenTest, JumpsPunchesAndShakesEndWhereTheyShould) {
    TweenLocalJump(Place, {2, 0}, 3, 1, 1).SetEase(Ease::Linear);
    Quarters(2);
    // Half way through its one jump the box is at the top, 3 units up, and half way along x.
    EXPECT_EQ(Place->LocalPosition(), Vector3(1, 3, 0));
    Quarters(2);
    EXPECT_EQ(Place->LocalPosition(), Vector3(2, 0, 0));
    TweenPunchScale(Place, Vector3::One, 1);
    // One tween changes the scale and the other the position, so they can run together. The
    // strength also bounds how far the box may stray, and both must return exactly to where they
    // began.
    TweenShake(Place, 1, {0.5f, 0.5f, 0});
    Quarters(1);
    EXPECT_NE(Place->LocalScale(), Vector3::One);
    EXPECT_NE(Place->LocalPosition(), Vector3(2, 0, 0));
    EXPECT_LE(Distance(Place->LocalPosition(), {2, 0, 0}), 0.5f);
    Quarters(3);
    EXPECT_EQ(Place->LocalScale(), Vector3::One);
    EXPECT_EQ(Place->LocalPosition(), Vector3(2, 0, 0));
}

TEST_F(TweenTest, SequencesPlayTheirPartsInOrder) {
    // On the time line x runs from 0 to 1 with y beside it until 0.5. The pause lasts until 1.5,
    // where "a" comes, and the delay moves the way back to 1.75 through 2.25. InsertAction takes a
    // time from the start of the sequence, so "i" is heard first although it is added late.
    Sequence()
        .Append(TweenLocalX(Place, 4, 1).SetEase(Ease::Linear).OnComplete(Me, Hears("x")))
        .Join(TweenLocalY(Place, 1, 0.5f).OnComplete(Me, Hears("y")))
        .AppendPause(0.5f)
        .AppendAction(Me, Hears("a"))
        .Append(TweenLocalX(Place, 0, 0.5f).SetEase(Ease::Linear).SetDelay(0.25f))
        .InsertAction(0.25, Me, Hears("i"))
        .OnComplete(Me, Hears("c"));
    Quarters(1);
    EXPECT_EQ(X(), 1);
    EXPECT_EQ(Heard, "i");
    Quarters(4);
    EXPECT_EQ(Heard, "iyx");
    EXPECT_EQ(X(), 4);
    Quarters(3);
    EXPECT_EQ(Heard, "iyxa");
    EXPECT_EQ(X(), 2);
    Quarters(1);
    EXPECT_EQ(Heard, "iyxac");
    EXPECT_EQ(X(), 0);
}

TEST_F(TweenTest, SequencesRepeatWithTheirParts) {
    const Tween sequence = Sequence()
                               .Append(TweenLocalX(Place, 1, 0.5f).SetEase(Ease::Linear))
                               .AppendAction(Me, Hears("a"))
                               .Append(TweenLocalY(Place, 1, 0.5f).SetEase(Ease::Linear))
                               .SetLoops(-1);
    Quarters(3);
    EXPECT_EQ(Place->LocalPosition(), Vector3(1, 0.5f, 0));
    Quarters(2);
    // At 1.25 seconds the second loop is a quarter in. Its y part has not started again, but y is
    // already back at 0, so a new loop has to reset parts that come later.
    EXPECT_EQ(Place->LocalPosition(), Vector3(0.5f, 0, 0));
    Quarters(2);
    EXPECT_EQ(Heard, "aa");
    // Killing by target must pass over tweens that a sequence has taken in, or the sequence would
    // go on with a part missing.
    KillTweens(Place);
    EXPECT_TRUE(sequence.IsRunning()) << "its parts belong to it";
}

TEST_F(TweenTest, SequencesGoBackWhenTheyAreYoYos) {
    Sequence().Append(TweenLocalX(Place, 1, 0.5f)).Append(TweenLocalY(Place, 1, 0.5f)).SetLoops(2, Loops::YoYo);
    Quarters(4);
    EXPECT_EQ(Place->LocalPosition(), Vector3(1, 1, 0));
    // On the way back the parts run in reverse order, so y returns to 0 before x moves.
    Quarters(2);
    EXPECT_EQ(Place->LocalPosition(), Vector3(1, 0, 0));
    Quarters(2);
    EXPECT_EQ(Place->LocalPosition(), Vector3(0, 0, 0));
}

TEST_F(TweenTest, FadesWhatIsShown) {
    const Ref<Image> image = SceneObject::CreateRect("image")->AddComponent<Image>();
    const Ref<CanvasGroup> group = image->AddComponent<CanvasGroup>();
    const Shared<Material> fur = New<Material>(nullptr);
    TweenAlpha(image, 0.5f, 0.25f);
    TweenAlpha(group, 0.25f, 0.25f);
    TweenFloat(Me, fur, "_Length", 2, 0.25f);
    TweenAlpha(Me, fur, 0, 0.25f);
    Quarters(1);
    // Fading must leave the other colour channels alone. Each tween here lasts one quarter, so a
    // single frame brings it to its end.
    EXPECT_EQ(image->GetColor(), Color(1, 1, 1, 0.5f));
    EXPECT_EQ(group->Alpha(), 0.25f);
    EXPECT_EQ(fur->GetFloat("_Length"), 2);
    EXPECT_EQ(fur->GetColor(), Color(1, 1, 1, 0));
}
