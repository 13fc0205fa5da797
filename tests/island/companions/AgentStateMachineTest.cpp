/*
 * Checks the order in which a state machine calls the handlers of its states. Each handler appends
 * its state's name and a sign to Log, so one string shows the whole sequence. The tests cover
 * changes from outside and from within a running handler.
 */
#include "island/companions/AgentStateMachine.h"

#include "engine/objects/SceneObject.h"
#include "engine/testing/GameTest.h"

#include <gtest/gtest.h>

ENUM(Doing, int32_t, Wait, Walk);

struct AgentStateMachineTest : GameTest {
    using Machine = AgentStateMachine<Doing>;

    void SetUp() override {
        GameTest::SetUp();
        for (const Doing each : {Doing::Wait, Doing::Walk}) {
            const Text name = EnumName(each);
            // The signs stand for entering (+), updating (.) and leaving (-). Name and phase are
            // captured by value, because the handlers run long after this loop.
            const auto note = [&](const char* phase) {
                return Callback<>(Process, [this, name, phase] { Log = Log + name + phase + " "; });
            };
            Agent.mStateTable.Add(each, New<Machine::State>(note("+"), note("."), note("-")));
        }
    }

    Machine Agent;
    Text Log = "";
};

TEST_F(AgentStateMachineTest, LeavesAndEntersAtOnce) {
    Agent.Update(); // no state yet
    Agent.SetState(Doing::Wait);
    Agent.SetState(Doing::Wait); // entering the current state again also leaves it first
    Agent.Update();
    Agent.SetState(Doing::Walk, Machine::StateRoutine::Update); // continues an interrupted state without entering it
    // The last entry, Walk., comes from SetState itself, since Update isn't called again after it.
    EXPECT_EQ(Log, "Wait+ Wait- Wait+ Wait. Wait- Walk. ");
    EXPECT_EQ(Agent.mCurrentState->mStateRoutine, Machine::StateRoutine::Update);
}

TEST_F(AgentStateMachineTest, ChangesInsideAHandler) {
    // The action joins the handler that is already there, so Wait. is still logged first.
    Agent.mStateTable[Doing::Wait]->AddAction({},
                                              Callback<>(Process,
                                                         [this] {
                                                             Agent.SetState(Doing::Walk);
                                                             Log = Log + "after ";
                                                         }),
                                              {});
    Agent.SetState(Doing::Wait);
    Agent.Update();
    // The change happens inside SetState: Wait is left and Walk entered before the handler goes on
    // to log its last word. Walk isn't updated in the same round.
    EXPECT_EQ(Log, "Wait+ Wait. Wait- Walk+ after ");
}
