#pragma once

#include "core/Prelude.h"

#include <source_location>

// The common base of all hooks. At the start of the game and of every test, no hook is connected.
class AnyHook : Statics {
public:
    // True if a function has been connected.
    explicit operator bool() const { return m_IsConnected; }
    const std::source_location& Place() const { return m_Place; }

    static const AnyHook* First();
    const AnyHook* Next() const { return m_Next; }

protected:
    explicit AnyHook(std::source_location place);
    void Restart() override { m_IsConnected = false; }

    bool m_IsConnected = false;

private:
    const std::source_location m_Place;
    const AnyHook* const m_Next;
};

// Calls a function of a feature that the caller can't include. app/ConnectSubsystems.cpp connects the functions. An
// unconnected hook does nothing and returns 0, null or an empty value, unless the hook declares another default:
//     inline Hook<int32_t()> Lives;
//     inline Hook<bool(const Text& name)> IsOnSale;
//     inline Hook<void(Callback<> closed)> ShowAdvert{[](Callback<> closed) { closed(); }};
template <class Signature>
class Hook;

template <class Result, class... Arguments>
class Hook<Result(Arguments...)> final : public AnyHook {
public:
    using Plain = Result (*)(Arguments...);

    explicit Hook(Plain harmless = Nothing, std::source_location place = std::source_location::current())
        : AnyHook(place), m_Harmless(harmless) {}

    void operator=(std::function<Result(Arguments...)> answer) {
        m_Answer = std::move(answer);
        m_IsConnected = true;
    }
    Result operator()(Arguments... arguments) const {
        if (!m_IsConnected) return m_Harmless(std::forward<Arguments>(arguments)...);
        return m_Answer(std::forward<Arguments>(arguments)...);
    }

private:
    static Result Nothing(Arguments...) { return Result(); }

    const Plain m_Harmless;
    std::function<Result(Arguments...)> m_Answer;
};
