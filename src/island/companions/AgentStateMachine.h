#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"

ENUM(AgentRoutine, int32_t, Enter, Update, Exit);

// The state machine of a character on the island, with the owner's own enumeration of states. The owner's handlers make
// all decisions. They are called at once, also when one of them changes the state.
//     m_States.mStateTable.Add(State::Wait, New<Machine::State>(Callback<>(this, &Cat::EnterWait), {}, {}));
//     m_States.SetState(State::Wait, Machine::StateRoutine::Enter);
template <class Key>
class AgentStateMachine {
public:
    using StateRoutine = AgentRoutine;

    class State {
    public:
        State(const Callback<>& enter, const Callback<>& update, const Callback<>& exit) {
            AddAction(enter, update, exit);
        }
        // Adds handlers after those that the state has. Any of them may be empty.
        void AddAction(const Callback<>& enter, const Callback<>& update, const Callback<>& exit) {
            mEnterAct.Append(enter);
            mUpdateAct.Append(update);
            mExitAct.Append(exit);
        }
        void Run(StateRoutine routine) {
            const Callback<>* const acts[] = {&mEnterAct, &mUpdateAct, &mExitAct};
            const auto index = static_cast<size_t>(routine);
            if (index >= std::size(acts)) return;
            mStateRoutine = routine;
            (*acts[index])();
        }
        void Enter() { Run(StateRoutine::Enter); }
        void Update() { Run(StateRoutine::Update); }
        void Exit() { Run(StateRoutine::Exit); }

        StateRoutine mStateRoutine = StateRoutine::Enter; // the last one that ran
        Callback<> mEnterAct, mUpdateAct, mExitAct;
    };
    using MyDictionary = Dict<Key, Shared<State>>;

    MyDictionary mStateTable = MyDictionary::Empty(); // filled by the owner
    Shared<State> mCurrentState;                      // null before the first change
    Key CurrentKey{};

    // Leaves the current state, even if it is the same one, and runs this part of the new one. Update goes on with a
    // state that was interrupted.
    void SetState(Key key, StateRoutine routine = StateRoutine::Enter) {
        if (const Shared<State> left = mCurrentState) left->Exit();
        CurrentKey = key;
        mCurrentState = mStateTable[key];
        const Shared<State> entered = mCurrentState;
        entered->Run(routine);
    }
    void Update() {
        if (const Shared<State> current = mCurrentState) current->Update();
    }
    // Forgets all states, without leaving the current one.
    void Clear() {
        mStateTable.Clear();
        mCurrentState = {};
    }
};
