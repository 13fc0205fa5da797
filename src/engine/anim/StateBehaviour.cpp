/*
 * Keeps behaviour classes in a table by name, created inside a function so that it exists
 * whichever source's static initialiser registers first.
 */
#include "engine/anim/StateBehaviour.h"

namespace engine {

static Dict<Text, BehaviourClass>& Registered() {
    static Dict<Text, BehaviourClass> classes;
    return classes;
}

const BehaviourClass* BehaviourClass::Find(std::string_view name) { return Registered().Find(name); }

bool BehaviourClass::Register(BehaviourClass type) {
    const Text name = type.Name;
    Registered().Add(name, std::move(type));
    return true;
}

} // namespace engine
