/*
 * Drives an animator through a small controller and checks the states, times and poses it reports
 * and the calls it makes. The fixture gives a scene object an animator and a component that hears
 * clip events, and prepares a controller that the animator receives in Start(), so a test can
 * change states, transitions and behaviours beforehand. Frames() then lets time pass, given as a
 * number of frames and their length in seconds. Event handlers and state behaviours append words
 * to the one string s_Story, so comparing it checks the order of calls as well as their number.
 */
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Log.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

// Words end with a space, so expected texts end with one too. It outlives a single test and has to
// be cleared before the next.
std::string s_Story;

// Event times are seconds within the clip, not shares of it, and may come in any order.
Shared<AnimationClip> Clip(const Text& name, float length, List<ClipEvent> events = {}) {
    const Shared<AnimationClip> clip = New<AnimationClip>(name, length);
    for (const ClipEvent& event : events) clip->AddEvent(event);
    return clip;
}

// The clip raises an event at its very end: State("Walk", 0.5f) raises "EndWalk" at 0.5 s. The
// name must match an operation of Hearer.
ControllerState State(const Text& name, float length, bool loops = false) {
    ControllerState state;
    state.Name = name;
    state.Loops = loops;
    state.Clip = Clip(name, length, {{length, "End" + name}});
    return state;
}

// Records when a state begins (+) and ends (-).
struct Teller : StateBehaviour {
    void OnEnter(Animator&, const AnimatorState& state) override { Tell("+", state); }
    void OnExit(Animator&, const AnimatorState& state) override { Tell("-", state); }
    // Whatever is neither In nor Walk is told as Out, so this fits just the three states of the
    // fixture.
    static void Tell(const char* what, const AnimatorState& state) {
        s_Story += what + std::string(state.Is("In") ? "In " : state.Is("Walk") ? "Walk " : "Out ");
    }
};

// Records the events of the clips.
struct Hearer : Component {
    void EndIn() { s_Story += "EndIn "; }
    void EndWalk() { s_Story += "EndWalk "; }
    void EndOut() { s_Story += "EndOut "; }
    void start() { s_Story += "start "; }
    void middle() { s_Story += "middle "; }
    void end() { s_Story += "end "; }
    void blinked() { s_Story += "blinked "; }
    DESCRIBED(Hearer);
};
// Clip events name their handlers as text, so an operation must be listed here under the very name
// that the event carries.
COMPONENT(Hearer, OPERATION(EndIn), OPERATION(EndWalk), OPERATION(EndOut), OPERATION(start), OPERATION(middle),
          OPERATION(end), OPERATION(blinked));

struct AnimatorTest : GameTest {
    // The members below are complete before this body runs, so the controller and the object can
    // be filled here.
    AnimatorTest() {
        s_Story.clear();
        Body->AddComponent<Hearer>();
        Controller->SetName("Cat");
        Controller->Parameters = {{"Request"}, {"Shown", ParameterKind::Flag}, {"Jump", ParameterKind::Trigger}};
        // The first state is the one the animator begins in. In takes 1 s, so its seconds equal
        // its normalized time; Walk takes 0.5 s and loops; Out takes 0.2 s.
        Controller->Layers = {{"Base Layer", {State("In", 1), State("Walk", 0.5f, true), State("Out", 0.2f)}}};
    }
    // Starts the animator, once the test has completed the controller.
    Ref<Animator> Start() {
        Cat->SetController(Controller);
        return Cat;
    }
    ControllerLayer& Layer() { return Controller->Layers[0]; }

    Shared<AnimatorController> Controller = New<AnimatorController>();
    Ref<SceneObject> Body = SceneObject::Create("cat");
    // Needs Body, which must therefore be declared before it.
    Ref<Animator> Cat = Body->AddComponent<Animator>();
};

// States are found by short name, by name with the layer in front, and by the number of either.
// The fixed numbers pin the calculation: another one would no longer fit ids stored earlier.
TEST_F(AnimatorTest, KnowsStatesByNameAndNumber) {
    // These ids are stored in content and tables.
    EXPECT_EQ(AnimationId("AnimIdx").Value, 813962393);
    EXPECT_EQ(AnimationId("Base Layer.idle01").Value, 1087174470);
    Start();
    // The last two are made from bare numbers, so they carry no text to compare with.
    const AnimationId names[] = {"Walk", "Base Layer.Walk", AnimationId("Walk").Value,
                                 AnimationId("Base Layer.Walk").Value};
    for (const AnimationId& name : names) {
        // Back to In first, or Walk would still be current from the previous name and the check
        // would prove nothing.
        Cat->Play("In", 0, 0);
        Cat->Play(name);
        EXPECT_TRUE(Cat->CurrentState().Is(name)) << name.Value;
        EXPECT_FALSE(Cat->CurrentState().Is("In"));
    }
    EXPECT_EQ(Controller->StateName(names[3]), "Walk");
}

// Time is not cut off at 1: In lasts 1 s and does not loop, so 0.25 s and 2 s more give 2.25. Its
// end event still comes a single time.
TEST_F(AnimatorTest, TimeRunsOnPastTheEnd) {
    Start();
    Frames(1, 0.25f);
    EXPECT_FLOAT_EQ(Cat->CurrentState().NormalizedTime, 0.25f);
    Frames(1, 2);
    EXPECT_FLOAT_EQ(Cat->CurrentState().NormalizedTime, 2.25f);
    EXPECT_TRUE(Cat->HasEnded());
    EXPECT_EQ(s_Story, "EndIn ");
}

TEST_F(AnimatorTest, PlayShowsAtOnce) {
    // The last argument is a share of the clip: 0.5 of Walk is 0.25 s.
    Start()->Play("Walk", 0, 0.5f);
    EXPECT_TRUE(Cat->CurrentState().Is("Walk"));
    EXPECT_FLOAT_EQ(Cat->CurrentState().NormalizedTime, 0.5f);
    Cat->Play("Walk");
    EXPECT_FLOAT_EQ(Cat->CurrentState().NormalizedTime, 0.5f) << "a present state goes on";
    // Naming a time makes the difference: with it, even the present state jumps there.
    Cat->Play("Walk", 0, 0);
    EXPECT_FLOAT_EQ(Cat->CurrentState().NormalizedTime, 0);
}

TEST_F(AnimatorTest, AFadeLeavesTheOldStateCurrent) {
    Start();
    Frames(1, 1.5f);
    s_Story.clear();
    Cat->CrossFade("Out", 0.3f);
    EXPECT_FALSE(Cat->IsInTransition()) << "it begins in the next step";
    // In stands at 1.5, and the fade has not begun yet. Once it has, HasEnded() is false although
    // In is still past its end.
    EXPECT_TRUE(Cat->HasEnded());
    Frames(1, 0.1f);
    EXPECT_TRUE(Cat->IsInTransition());
    EXPECT_FALSE(Cat->HasEnded());
    EXPECT_TRUE(Cat->CurrentState().Is("In"));
    EXPECT_TRUE(Cat->NextState().Is("Out"));
    // Out runs from the first step of the fade: 0.1 s of its 0.2 s is 0.5.
    EXPECT_FLOAT_EQ(Cat->NextState().NormalizedTime, 0.5f);
    Frames(2, 0.11f);
    EXPECT_FALSE(Cat->IsInTransition());
    EXPECT_TRUE(Cat->CurrentState().Is("Out"));
    EXPECT_EQ(s_Story, "EndOut ");
}

// After 1.1 s In would have passed its end at 1 s, but it was being faded out, so EndIn is
// missing. Walk passes its end at 0.5 s and 1 s, both within the second frame, and tells it twice.
TEST_F(AnimatorTest, WhatIsFadedOutRaisesNoEvents) {
    Start();
    Cat->CrossFade("Walk", 0.9f);
    Frames(1, 0.2f);
    Frames(1, 0.9f);
    EXPECT_EQ(s_Story, "EndWalk EndWalk ");
}

// The length of a fade counts in frame time, not in the time of the animator. Otherwise a stopped
// animator would stay in the fade for good.
TEST_F(AnimatorTest, AFadeEndsAtSpeed0) {
    Start()->SetSpeed(0);
    Cat->CrossFade("Out", 0.1f);
    Frames(2, 0.1f);
    EXPECT_TRUE(Cat->CurrentState().Is("Out"));
    EXPECT_FLOAT_EQ(Cat->CurrentState().NormalizedTime, 0);
}

TEST_F(AnimatorTest, FadesMayBeSharesOfTheState) {
    // The fade is a share of the current state: 0.1 of In is 0.1 s, so it still runs after 0.05 s
    // and is over after 0.11 s. Walk begins at 0.5 and gains 0.05 s of its 0.5 s, which makes 0.6.
    Start()->CrossFadeShare("Walk", 0.1f, 0, 0.5f);
    Frames(1, 0.05f);
    EXPECT_TRUE(Cat->IsInTransition());
    EXPECT_FLOAT_EQ(Cat->NextState().NormalizedTime, 0.6f);
    Frames(1, 0.06f);
    EXPECT_TRUE(Cat->CurrentState().Is("Walk"));
    Cat->CrossFade("In", 0, 0, 0.25f);
    EXPECT_FLOAT_EQ(Cat->CurrentState().NormalizedTime, 0.25f) << "without a length it is there at once";
}

// From is a share of the clip and Frames holds the seconds of successive frames. The clip is 1 s
// long, so both use the same scale.
struct EventTimes {
    const char* Case;
    bool Loops;
    float From;
    List<float> Frames;
    const char* Story;
};

TEST_F(AnimatorTest, EventsComeOncePerPass) {
    // An event that a frame exactly reaches belongs to that frame: 0 to 0.5 gives start and
    // middle. In the looping case time runs to 2.5, which is two full passes and the first half of
    // a third. Starting at 0.75 leaves only end, and starting exactly at 1 still gives it. A frame
    // of no length raises nothing, not even the event at 0.
    const EventTimes cases[] = {
        {"all on the way", false, 0, {0.5f, 0.6f, 3}, "start middle end "},
        {"a long frame skips none", false, 0, {7}, "start middle end "},
        {"every loop has them", true, 0, {1, 1.5f}, "start middle end start middle end start middle "},
        {"what Play skips is silent", false, 0.75f, {0.5f}, "end "},
        {"an end is never skipped", false, 1, {0.1f}, "end "},
        {"time stands still", false, 0, {0, 0}, ""},
    };
    for (const EventTimes& each : cases) {
        ControllerState state;
        state.Name = "Move";
        state.Loops = each.Loops;
        // Not in order of time, yet they must be raised in that order.
        state.Clip = Clip("Move", 1, {{1, "end"}, {0, "start"}, {0.5f, "middle"}});
        Controller = New<AnimatorController>();
        Controller->Layers = {{"Base Layer", {state}}};
        Start()->Play("Move", 0, each.From);
        // Drops what the previous case told, so that just the frames below count.
        s_Story.clear();
        for (const float seconds : each.Frames) Frames(1, seconds);
        EXPECT_EQ(s_Story, each.Story) << each.Case;
    }
}

// Game code waits for HasEnded(), so a missing controller, clip or length has to count as ended,
// or such a wait would not finish.
TEST_F(AnimatorTest, WhatIsMissingNeverHoldsAnyoneUp) {
    EXPECT_TRUE(Cat->HasEnded()) << "no controller";
    Cat->Play("In");
    Layer().States[1].Clip = nullptr;
    // With length 0 the end event lies at 0. It is still raised, which the story below shows.
    Layer().States[2] = State("Out", 0);
    Start();
    Cat->Play("Walk");
    EXPECT_TRUE(Cat->HasEnded()) << "no clip";
    Cat->Play("Out");
    EXPECT_TRUE(Cat->HasEnded()) << "no length";
    Frames();
    EXPECT_GT(Cat->CurrentState().NormalizedTime, 1) << "some waits want more than 1";
    EXPECT_EQ(s_Story, "EndOut ");

    Cat->Play("In");
    Log::Capture log;
    // An unknown state leaves the current one running and is reported once, not at every call.
    for (int i = 0; i < 3; ++i) Cat->Play("Fly");
    EXPECT_EQ(log.Count(Log::Level::Warning, "\"Fly\""), 1);
    EXPECT_TRUE(Cat->CurrentState().Is("In"));
    RunUntil([&] { return Cat->HasEnded(); });
}

TEST_F(AnimatorTest, TransitionsFollowParameters) {
    // A transition names its target and its conditions, then the share of the clip that must have
    // run, then the length of the fade. Out thus returns to Walk by itself after one pass, and
    // Walk goes to Out over 0.1 s as soon as Jump is set.
    Layer().States[0].Transitions = {{"Walk", {{"Shown"}}}};
    Layer().States[1].Transitions = {{"Out", {{"Jump"}}, 0, 0.1f}, {"In", {{"Shown", Comparison::NotEqual}}}};
    Layer().States[2].Transitions = {{"Walk", {}, 1}};
    Start()->SetFlag("Shown", true);
    EXPECT_TRUE(Cat->CurrentState().Is("In")) << "parameters act in the step";
    Frames();
    EXPECT_TRUE(Cat->CurrentState().Is("Walk"));
    Cat->SetTrigger("Jump");
    Frames();
    EXPECT_TRUE(Cat->IsInTransition());
    EXPECT_FALSE(Cat->GetFlag("Jump")) << "a transition takes its triggers";
    RunUntil([&] { return Cat->CurrentState().Is("Out"); });
    // Walk stays current here because the trigger was used up; still set, it would lead to Out
    // again.
    RunUntil([&] { return Cat->CurrentState().Is("Walk"); });
    Cat->SetFlag("Shown", false);
    Frames();
    EXPECT_TRUE(Cat->CurrentState().Is("In"));
}

// Handles a request when the state begins: records and resets the parameter.
struct TakeRequest : StateBehaviour {
    void OnEnter(Animator& animator, const AnimatorState&) override {
        s_Story += std::to_string(animator.GetInteger("Request")) + " ";
        // Without the reset the request would still match and lead into the state again.
        animator.SetInteger("Request", 0);
    }
};

// The first 0 comes from entering In, the first 7 from In to Walk, the second from Walk to Walk.
TEST_F(AnimatorTest, RequestsLeadFromAnyStateAlsoToItself) {
    for (ControllerState& state : Layer().States) state.Behaviours.Add(TakeRequest());
    Layer().FromAny = {{"Walk", {{"Request", Comparison::Equal, 7}}}, {"Out", {{"Shown"}}}};
    Start();
    Frames();
    for (int i = 0; i < 2; ++i) {
        Cat->SetInteger("Request", 7);
        Frames(5);
    }
    EXPECT_EQ(s_Story, "0 7 7 ");
    // The flag stays set, so the condition for Out holds in the following frames too. The story
    // shows a single entry, and Out reaches its end.
    Cat->SetFlag("Shown", true);
    RunUntil([&] { return Cat->HasEnded(); }); // the state must not restart in every frame
    EXPECT_EQ(s_Story, "0 7 7 0 EndOut ");
}

// Changes the state from inside the call that announces its exit.
struct PlaysOutInstead : Teller {
    void OnExit(Animator& animator, const AnimatorState& state) override {
        Teller::OnExit(animator, state);
        animator.Play("Out", 0, 0);
    }
};

TEST_F(AnimatorTest, AnExitMayChooseWhatFollows) {
    Layer().States[0].Behaviours.Add(PlaysOutInstead());
    Layer().States[0].Transitions = {{"Walk", {}, 1}};
    // In is left out because PlaysOutInstead already tells its story.
    for (int i : {1, 2}) Layer().States[i].Behaviours.Add(Teller());
    Start();
    Frames(3, 0.6f);
    EXPECT_EQ(s_Story, "+In EndIn -In +Out EndOut ");
}

// Plays Out at its second update. Left then goes below 0, so a counter that is used up does not
// fire again.
struct Countdown : StateBehaviour {
    int Left = 2;
    void OnUpdate(Animator& animator, const AnimatorState&) override {
        if (--Left == 0) animator.Play("Out");
    }
};

// The behaviour added to the controller is a pattern, and its counter must not be shared. With one
// counter Cat would use up both updates, and the other animator would stay in In.
TEST_F(AnimatorTest, EveryAnimatorHasItsOwnBehaviours) {
    Layer().States[0].Behaviours.Add(Countdown());
    const Ref<Animator> other = SceneObject::Create("other")->AddComponent<Animator>();
    Start();
    Frames(2);
    other->SetController(Controller);
    Frames(1);
    EXPECT_TRUE(Cat->CurrentState().Is("Out"));
    EXPECT_TRUE(other->CurrentState().Is("In"));
    Frames(2);
    EXPECT_TRUE(other->CurrentState().Is("Out"));
}

TEST_F(AnimatorTest, DisablingKeepsWhatDeactivatingForgets) {
    Start()->Play("Walk", 0, 0.2f);
    Cat->SetInteger("Request", 3);
    Cat->SetEnabled(false);
    Frames(1, 0.1f);
    Cat->Play("Out"); // delayed until the animator is enabled again
    Cat->SetEnabled(true);
    EXPECT_TRUE(Cat->CurrentState().Is("Out"));
    EXPECT_EQ(Cat->GetInteger("Request"), 3);

    // An animator that is disabled and then deactivated forgets its state as well.
    Cat->SetEnabled(false);
    Body->SetActive(false);
    // What is asked for while the object is inactive is lost too: In and 0 come back, not Walk and
    // 4.
    Cat->Play("Walk");
    Cat->SetInteger("Request", 4);
    Body->SetActive(true);
    Cat->SetEnabled(true);
    EXPECT_TRUE(Cat->CurrentState().Is("In"));
    EXPECT_EQ(Cat->GetInteger("Request"), 0);

    // With this set, the state outlasts deactivation.
    Cat->SetKeepsState(true);
    Cat->Play("Walk");
    Body->SetActive(false);
    Body->SetActive(true);
    EXPECT_TRUE(Cat->CurrentState().Is("Walk"));
}

// A handler may remove the controller, set another and destroy the object while the animator is
// still in the middle of calling it.
TEST_F(AnimatorTest, HandlersMayEndEverything) {
    struct Ender : StateBehaviour {
        void OnEnter(Animator& animator, const AnimatorState&) override {
            // Holds the controller, since the animator lets go of it in the next line and its name
            // is read after that.
            const Shared<AnimatorController> controller = animator.Controller();
            animator.SetController(nullptr);
            // The fixture named its controller Cat, so an empty one follows, which has no states
            // and hence no behaviours to call.
            animator.SetController(controller->Name() == "Cat" ? New<AnimatorController>() : nullptr);
            DestroyNow(animator.GetSceneObject());
        }
    };
    Layer().States[0].Behaviours.Add(Ender());
    Start();
    Frames(2);
    EXPECT_FALSE(Cat);
}

TEST_F(AnimatorTest, ClipsMoveWhatLiesBelow) {
    const Ref<Transform> arm = SceneObject::Create("arm", Body->GetTransform())->GetTransform();
    // Makes one curve for each of x, y and z, running from the first value at 0 s to the second at
    // 1 s.
    const auto move = [](const Text& path, const Text& field, Vector3 from, Vector3 to) {
        return AnimationTrack{
            path,
            nullptr,
            field,
            {Curve::Linear(0, from.x, 1, to.x), Curve::Linear(0, from.y, 1, to.y), Curve::Linear(0, from.z, 1, to.z)}};
    };
    Layer().States[0].Clip->AddTrack(move("arm", "Position", {0, 0, 0}, {2, 4, 0}));
    // The empty path means the animator's own object.
    Layer().States[0].Clip->AddTrack(move("", "Rotation", {0, 0, 0}, {0, 90, 0}));
    Layer().States[0].Clip->AddTrack(move("tail", "Scale", {0, 0, 0}, {1, 1, 1})); // there is no such object
    Layer().States[2].Clip->AddTrack(move("arm", "Position", {10, 0, 0}, {10, 0, 0}));
    Start();
    Frames(1, 0.5f);
    // Halfway through the second: half of (2, 4, 0), and half of 90 degrees.
    EXPECT_EQ(arm->LocalPosition(), Vector3(1, 2, 0));
    EXPECT_EQ(Body->GetTransform()->LocalEulerAngles(), Vector3(0, 45, 0));
    Frames(1, 2);
    EXPECT_EQ(arm->LocalPosition(), Vector3(2, 4, 0));
    Cat->CrossFade("Out", 1);
    Frames(1, 0.25f);
    // A quarter of the fade is done: x is 2 + 0.25 * (10 - 2) = 4, y is 4 + 0.25 * (0 - 4) = 3.
    EXPECT_EQ(arm->LocalPosition(), Vector3(4, 3, 0));
    Cat->Play("Out");
    // Applies the pose without waiting for a frame.
    Cat->Evaluate();
    EXPECT_EQ(arm->LocalPosition(), Vector3(10, 0, 0));
}

TEST_F(AnimatorTest, ClipsChangeTheFieldsOfComponents) {
    const Ref<SceneObject> gauge = SceneObject::CreateRect("gauge", Body->GetTransform());
    const Ref<Image> image = gauge->AddComponent<Image>();
    const Ref<Canvas> canvas = gauge->AddComponent<Canvas>();
    // Adds one curve per value, so the length of the list decides whether the track fits its
    // field.
    const auto constant = [](const Text& component, const Text& field, List<float> values) {
        AnimationTrack track{"gauge", component, field, {}};
        for (const float value : values) track.Curves.Add(Curve::Constant(value));
        return track;
    };
    AnimationClip& clip = *Layer().States[0].Clip;
    clip.AddTrack({"gauge", "Image", "FillAmount", {Curve::Linear(0, 0, 1, 1)}});
    // Curves hold floats, but the field is a whole number, and the one below is a flag.
    clip.AddTrack(constant("Canvas", "SortingOrder", {7}));
    clip.AddTrack(constant("Canvas", "HasOwnOrder", {1}));
    clip.AddTrack(constant("Image", "Color", {1})); // invalid, since a colour has four numbers
    // This track brings no sprites to choose from, and the next names a field that Image lacks.
    // Neither may disturb the tracks that fit.
    clip.AddTrack(constant("Image", "Sprite", {1}));
    clip.AddTrack(constant("Image", "Colour", {1}));
    Layer().States[2].Clip->AddTrack(constant("Image", "Color", {1, 0, 0, 1}));
    // Changes a single part of the colour and comes after the whole, so alpha ends as 0.5 and not
    // 1.
    Layer().States[2].Clip->AddTrack(constant("Image", "Color.a", {0.5f}));
    Start();
    Frames(1, 0.25f);
    EXPECT_EQ(image->FillAmount(), 0.25f);
    EXPECT_EQ(image->GetColor(), Color::White);
    EXPECT_EQ(canvas->SortingOrder(), 7);
    EXPECT_TRUE(canvas->HasOwnOrder());

    Cat->Play("Out");
    Cat->Evaluate();
    EXPECT_EQ(image->GetColor(), Color(1, 0, 0, 0.5f));
    Destroy(image);
    // The clip still has tracks for the destroyed image; running on must do no harm.
    Frames(3);
}

// Start() is not called, so the animator has no controller and the player works alone. Two frames
// of 0.06 s pass the end at 0.1 s; the two after them must not raise the event again.
TEST_F(AnimatorTest, ClipsPlayWithoutAController) {
    const Ref<ClipPlayer> player = Body->AddComponent<ClipPlayer>();
    player->AddClip(Clip("Blink", 0.1f, {{0.1f, "blinked"}}));
    EXPECT_FALSE(player->Play("Wink"));
    EXPECT_TRUE(player->Play("Blink"));
    Frames(2, 0.06f);
    EXPECT_FALSE(player->IsPlaying());
    Frames(2, 0.06f);
    EXPECT_EQ(s_Story, "blinked ");
}

TEST_F(AnimatorTest, ClipsSwitchObjectsAndTheirSprites) {
    const Ref<SceneObject> mouth = SceneObject::CreateRect("mouth", Body->GetTransform());
    const Ref<Image> image = mouth->AddComponent<Image>();
    const Shared<Sprite> open = New<Sprite>(New<Texture2D>(1, 1)), closed = New<Sprite>(New<Texture2D>(1, 1));
    AnimationClip& clip = *Layer().States[0].Clip;
    // A curve can switch an object: 0.25 counts as off, 0.75 as on.
    clip.AddTrack({"mouth", "", "Active", {Curve::Linear(0, 0, 1, 1)}, {}});
    // The curve gives the position in the list of sprites: 0.25 picks the first, 0.75 the second.
    // The image follows even while its object is inactive.
    clip.AddTrack({"mouth", "Image", "Sprite", {Curve::Linear(0, 0, 1, 1)}, {open, closed}});
    // No object has this path. Two frames pass, but the warning may come just once.
    clip.AddTrack({"muoth", "Image", "Sprite", {Curve::Constant(0)}, {open}});
    Start();
    Log::Capture log;
    Frames(1, 0.25f);
    EXPECT_FALSE(mouth->IsActive());
    EXPECT_EQ(image->GetSprite(), open);
    Frames(1, 0.5f);
    EXPECT_TRUE(mouth->IsActive());
    EXPECT_EQ(image->GetSprite(), closed);
    EXPECT_EQ(log.Count(Log::Level::Warning, "finds nothing to change at \"muoth\", Image.Sprite"), 1);
}

} // namespace
} // namespace engine
