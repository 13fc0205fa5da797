#pragma once

#include "core/Prelude.h"

#include <source_location>

// What all hooks have in common. They are without an answer again at the start of the game and of every test.
class AnyHook : Statics {
public:
    // Somebody has connected an answer.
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

// A question to a feature that the asker can't include. Until app/ConnectSubsystems.cpp connects the answer, another
// one does no harm: 0, none or nothing, unless the hook has its own.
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
