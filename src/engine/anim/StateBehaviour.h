#pragma once

#include "engine/anim/AnimatorState.h"
#include "engine/describe/Describe.h"

namespace engine {

class Animator;

// Reacts to a state of an animator. Its controller holds it with the fields that content gives; every animator works
// with a copy of its own.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;

    // When the state begins, also at the start of a fade to it.
    virtual void OnEnter(Animator& /*animator*/, const AnimatorState& /*state*/) {}
    // In every later frame.
    virtual void OnUpdate(Animator& /*animator*/, const AnimatorState& /*state*/) {}
    // When it has ended. Playing another state here replaces the one that was to follow.
    virtual void OnExit(Animator& /*animator*/, const AnimatorState& /*state*/) {}
};

// A behaviour as its controller holds it:
//     state.Behaviours.Add(TimerNextSMB());
class AuthoredBehaviour {
public:
    template <std::derived_from<StateBehaviour> T>
    AuthoredBehaviour(T behaviour)
        : m_Authored(New<T>(std::move(behaviour))), m_Copy([](const StateBehaviour& from) -> Shared<StateBehaviour> {
              return New<T>(static_cast<const T&>(from));
          }) {}

    Shared<StateBehaviour> Copy() const { return m_Copy(*m_Authored); }
    StateBehaviour& Authored() const { return *m_Authored; }

private:
    Shared<StateBehaviour> m_Authored;
    Shared<StateBehaviour> (*m_Copy)(const StateBehaviour&);
};

// A class of behaviours that content may name.
struct BehaviourClass {
    std::string Name;
    const TypeInfo* Type;
    AuthoredBehaviour (*Make)();
    void* (*ToRecord)(StateBehaviour& behaviour);

    // None for an unknown name.
    static const BehaviourClass* Find(std::string_view name);
    static bool Register(BehaviourClass type);
};

// In the source of such a class, with its fields:
//     STATE_BEHAVIOUR(TimerNextSMB, FIELD(nextState), FIELD(time));
#define STATE_BEHAVIOUR(Class, ...)                                                                 \
    DESCRIBE(Class, __VA_ARGS__);                                                                   \
    [[maybe_unused]] static const bool s_##Class##Registered = ::engine::BehaviourClass::Register(  \
        {#Class, &::engine::TypeOf<Class>, []() -> ::engine::AuthoredBehaviour { return Class(); }, \
         [](::engine::StateBehaviour& behaviour) -> void* { return static_cast<Class*>(&behaviour); }})

} // namespace engine
