#include "core/types/IVariable.h"

namespace Types {

List<Text> IVariable::Keys() const {
    List<Text> keys = List<Text>::Empty();
    for (const TypeData& data : m_Content) keys.Add(data.m_Name);
    return keys;
}

Define::Common::DefineType IVariable::GetTypeName(const Text& variable_name) const {
    const TypeData* data = Find(variable_name);
    return data ? data->m_Type : Define::Common::DefineType::Int;
}

const TypeData* IVariable::Find(const Text& variable_name) const {
    return m_Content.Find([&](const TypeData& data) { return data.m_Name == variable_name; });
}

} // namespace Types
