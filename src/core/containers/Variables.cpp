/*
 * Finds or creates the value that Set() writes to. A null result makes Set() do nothing.
 */
#include "core/containers/Variables.h"

COMPONENT(Variables, FIELD(m_Content), FIELD(m_IsReadOnly), FIELD(m_CanAddData));

Types::TypeData* Variables::Change(const Text& variable_name) {
    if (m_IsReadOnly) return nullptr;
    // Looked up before m_CanAddData is checked, so known names stay writable where new ones are
    // forbidden.
    if (const Types::TypeData* data = Find(variable_name)) return const_cast<Types::TypeData*>(data);
    if (!m_CanAddData) return nullptr;
    Types::TypeData& data = m_Content.Add({});
    data.m_Name = variable_name;
    return &data;
}
