/*
 * Maps the type tag of a TypeData to the member that holds its value, and back, by using the tag
 * as an index into the described fields. The value fields in DESCRIBE must therefore follow the
 * order of DefineType, after the name and the type.
 */
#include "core/types/TypeData.h"

namespace Types {

using Define::Common::DefineType;

DESCRIBE(TypeData, FIELD(m_Name), FIELD(m_Type), FIELD(m_Int), FIELD(m_Float), FIELD(m_Bool), FIELD(m_String),
         FIELD(m_Vector2), FIELD(m_Vector3), FIELD(m_Vector4), FIELD(m_Rect), FIELD(m_Bounds), FIELD(m_Color),
         FIELD(m_Curve), FIELD(m_Object), FIELD(m_SceneObjectData), FIELD(m_Component), FIELD(m_DataAsset));

// Returns the fields after the name and the type.
static std::span<const Field> ValueFields() { return DescriptionOf<TypeData>().Fields().subspan(2); }

AnyField TypeData::Value() const {
    const auto place = static_cast<uint32_t>(m_Type);
    const std::span<const Field> fields = ValueFields();
    if (place >= fields.size()) return {};
    return {fields[place].Type, const_cast<void*>(fields[place].In(this))};
}

// The first field of the type wins. Both m_Object and m_DataAsset are shared assets, so an asset
// gets index 11, m_Object.
void TypeData::SetKindFor(const TypeInfo& type) {
    const std::span<const Field> fields = ValueFields();
    for (size_t i = 0; i < fields.size(); ++i) {
        if (fields[i].Type != &type) continue;
        m_Type = static_cast<DefineType>(i);
        return;
    }
    throw Error(ErrorKind::Argument, "\"" + m_Name.Str() + "\" can't take a value of this type");
}

} // namespace Types
