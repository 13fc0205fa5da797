/*
 * Checks that an animator whose controller has no states still plays whatever state it is asked
 * for. Declared events and requests stand in for the content: they make the calls on a component
 * and lead from a parameter to a state, and the tests compare the calls recorded there.
 */
#include "engine/anim/MadeUpStates.h"

#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct Thrower : Component {
    void Throw() { Calls.Add("Throw"); }
    void End() { Calls.Add("End"); }
    List<Text> Calls;
    DESCRIBED(Thrower);
};
COMPONENT(Thrower, OPERATION(Throw), OPERATION(End));

const MadeUpEvent s_Throw("Thrower", "Attack", 0.1f, "Throw");
const MadeUpEvent s_End("Thrower", "", 0.25f, "End");
const MadeUpRequest s_Request("Wanted", "Present");

struct MadeUpStatesTest : GameTest {
    // The controller stays empty, so the states below exist just because they are asked for.
    MadeUpStatesTest() { Cat->SetController(New<AnimatorController>()); }
    Ref<Thrower> Hand = SceneObject::Create("cat")->AddComponent<Thrower>();
    Ref<Animator> Cat = Hand->AddComponent<Animator>();
};

TEST_F(MadeUpStatesTest, EveryStateEndsAndMakesItsCalls) {
    Cat->Play("Attack");
    EXPECT_TRUE(Cat->CurrentState().Is("Base Layer.Attack"));
    RunUntil([&] { return Cat->HasEnded(); }, 15);
    EXPECT_EQ(Hand->Calls, (List<Text>{"Throw", "End"}));

    Cat->CrossFade("Walk", 0.1f);
    EXPECT_TRUE(Cat->CurrentState().Is("Attack")) << "until the fade ends";
    Frames(3);
    EXPECT_TRUE(Cat->NextState().Is("Walk"));
    Cat->SetFloat("Speed", 2);
    EXPECT_EQ(Cat->GetFloat("Speed"), 2);
    RunUntil([&] { return Cat->HasEnded(); }, 20);
    EXPECT_TRUE(Cat->CurrentState().Is("Walk"));
    // Throw belongs to Attack, so Walk adds a single call to the two before.
    EXPECT_EQ(Hand->Calls.Count(), 3);
}

TEST_F(MadeUpStatesTest, StatesAreKnownByTheirNumbersToo) {
    const AnimationId full = AnimationId("Base Layer.Attack").Value;
    // A bare number in a layer that was not declared either.
    Cat->Play(full, 1);
    EXPECT_TRUE(Cat->CurrentState(1).Is("Base Layer.Attack"));
    RunUntil([&] { return Cat->HasEnded(1); }, 15);
    EXPECT_EQ(Hand->Calls, (List<Text>{"Throw", "End"}));
}

TEST_F(MadeUpStatesTest, RequestsEnterTheStateOfTheirNumber) {
    // The number names the state. It moves on to Present, and Wanted returns to 0, ready for
    // another request.
    Cat->SetInteger("Wanted", 7);
    Frames(2);
    EXPECT_TRUE(Cat->CurrentState().Is("7"));
    EXPECT_EQ(Cat->GetInteger("Present"), 7);
    EXPECT_EQ(Cat->GetInteger("Wanted"), 0);
}

} // namespace
} // namespace engine
