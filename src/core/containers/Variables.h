#pragma once

#include "core/types/IVariable.h"
#include "engine/objects/Component.h"

// Named values on a scene object.
class Variables : public Component, public Types::IVariable {
public:
    // Sets a value. Does nothing if the content makes the values read-only, or if the name is new and the content
    // forbids new names.
    template <class T>
    void Set(const Text& variable_name, const T& value) {
        if (Types::TypeData* data = Change(variable_name)) data->Set(value);
    }

private:
    Types::TypeData* Change(const Text& variable_name);

    bool m_IsReadOnly = false;
    bool m_CanAddData = false;

    DESCRIBED(Variables);
};
