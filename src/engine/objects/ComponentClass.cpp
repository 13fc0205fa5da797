/*
 * Keeps one table of the described component classes by name, filled by Register and read by Find.
 */
#include "engine/objects/ComponentClass.h"

#include "engine/values/Dict.h"
#include "engine/values/Text.h"

namespace engine {

namespace {

Dict<Text, const ComponentClass*>& Registered() {
    // Created on first use, because COMPONENT registers classes from static initializers, whose
    // order across sources is undefined.
    static Dict<Text, const ComponentClass*> classes;
    return classes;
}

} // namespace

// The table and the type keep pointers, so both arguments must outlive them.
void ComponentClass::Register(ComponentClass& type, const RecordInfo& description) {
    if (Registered().Contains(Text(type.Name)))
        ThrowError(ErrorKind::DuplicateKey, "two component classes are named " + type.Name);
    type.Description = &description;
    Registered().Add(Text(type.Name), &type);
}

TypeInfo ComponentClass::Fields() const {
    return {.Kind = TypeKind::Record, .Size = Description->Ops.Size, .Record = Description};
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    const ComponentClass* const* found = Registered().Find(Text(name));
    return found ? *found : nullptr;
}

} // namespace engine
