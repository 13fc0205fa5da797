#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "engine/async/Task.h"
#include "engine/frame/Time.h"

#include <limits>
#include <memory>
#include <optional>

namespace engine {

// Lets a coroutine wait for a callback:
//     const Reply<bool> agreed;
//     Terms::Show(agreed);
//     const bool plays = co_await agreed.Get();
// Only the first answer counts. If all copies of the callback are destroyed without an answer, the result is T().
template <class T = bool>
class Reply {
    struct State {
        std::optional<T> Answer;
        int Tellers = 0;
    };
    using SharedState = std::shared_ptr<State>;

    // The state that the callbacks share. Its destruction ends the wait.
    class Teller {
    public:
        explicit Teller(const SharedState& state) : m_State(state) { ++m_State->Tellers; }
        Teller(const Teller& other) : Teller(other.m_State) {}
        ~Teller() { --m_State->Tellers; }
        Teller& operator=(const Teller&) = delete;

        void operator()(const T& answer) const {
            if (!m_State->Answer) m_State->Answer.emplace(answer);
        }

    private:
        SharedState m_State;
    };

public:
    template <class Argument>
    operator Callback<Argument>() const {
        return {Process, Teller(m_State)};
    }
    // Returns a callback that gives this answer and ignores its arguments.
    template <class... Arguments>
    Callback<Arguments...> Tells(T answer) const {
        return {Process, [teller = Teller(m_State), answer] { teller(answer); }};
    }

    Task<T> Get() const { return Wait(m_State, std::numeric_limits<double>::infinity()); }
    // Like Get(), but also returns T() after this many real seconds. For answers from outside of the game.
    Task<T> GetWithin(double seconds) const { return Wait(m_State, Time::RealSeconds() + seconds); }

private:
    static Task<T> Wait(SharedState state, double end) {
        co_await Until([&] { return state->Answer || state->Tellers == 0 || Time::RealSeconds() >= end; });
        co_return state->Answer ? *state->Answer : T();
    }

    SharedState m_State = std::make_shared<State>();
};

} // namespace engine
