#pragma once

#include "core/types/IVariable.h"
#include "engine/objects/Component.h"

// Named values on a scene object.
class Variables : public Component, public Types::IVariable {
public:
    // Nothing happens when the content forbids it, or a name is new and it forbids those.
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
