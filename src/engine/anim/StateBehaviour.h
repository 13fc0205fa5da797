#pragma once

#include "engine/anim/AnimatorState.h"
#include "engine/describe/Describe.h"

namespace engine {

class Animator;

// Reacts to a state of an animator. The controller contains it with its fields, and every animator uses its own copy.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;

    // Called when the state begins, also at the start of a fade to it.
    virtual void OnEnter(Animator& /*animator*/, const AnimatorState& /*state*/) {}
    // Called in every later frame.
    virtual void OnUpdate(Animator& /*animator*/, const AnimatorState& /*state*/) {}
    // Called when the state has ended. If it plays another state, that one replaces the next state.
    virtual void OnExit(Animator& /*animator*/, const AnimatorState& /*state*/) {}
};

// A behaviour as part of a controller:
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

// A class of behaviours that animator controllers can name.
struct BehaviourClass {
    std::string Name;
    const TypeInfo* Type;
    AuthoredBehaviour (*Make)();
    void* (*ToRecord)(StateBehaviour& behaviour);

    // Returns null for an unknown name.
    static const BehaviourClass* Find(std::string_view name);
    static bool Register(BehaviourClass type);
};

// Registers such a class with its fields. Belongs in its source:
//     STATE_BEHAVIOUR(TimerNextSMB, FIELD(nextState), FIELD(time));
#define STATE_BEHAVIOUR(Class, ...)                                                                 \
    DESCRIBE(Class, __VA_ARGS__);                                                                   \
    [[maybe_unused]] static const bool s_##Class##Registered = ::engine::BehaviourClass::Register(  \
        {#Class, &::engine::TypeOf<Class>, []() -> ::engine::AuthoredBehaviour { return Class(); }, \
         [](::engine::StateBehaviour& behaviour) -> void* { return static_cast<Class*>(&behaviour); }})

} // namespace engine
