/*
 * Converts a list of named values to and from a record that holds each value's name, its type as a
 * string and its content. The other formats are built on that record: ToJson turns the output of
 * ToBinary into text, and ToBinary packs what ToData returns. Reading runs the same path
 * backwards, from FromJson through FromBinary to FromData. The old values are cleared before new
 * ones are read, so empty input leaves an empty list.
 */
#include "core/types/IVariable.h"

#include "core/types/Variable.h"
#include "engine/describe/Json.h"
#include "engine/describe/Lz4.h"
#include "engine/describe/MessagePack.h"

namespace Types {

using CollectionData = Variable::DeclarationsData::CollectionData;
using ContentData = CollectionData::ContentData;

// Objects and assets fail this test, so their entries keep the name and type but carry no content.
// The same test on reading leaves such fields as they were created.
static bool IsStored(const AnyField& field) {
    return field && field.Type->Kind != TypeKind::Ref && field.Type->Kind != TypeKind::Asset;
}

// A name that occurs twice is listed twice, although Find only reaches its first entry.
List<Text> IVariable::Keys() const {
    List<Text> keys = List<Text>::Empty();
    for (const TypeData& data : m_Content) keys.Add(data.m_Name);
    return keys;
}

// A missing name can't be told from a real Int by this result; IsDefined can tell them apart.
Define::Common::DefineType IVariable::GetTypeName(const Text& variable_name) const {
    const TypeData* data = Find(variable_name);
    return data ? data->m_Type : Define::Common::DefineType::Int;
}

// Don't keep the pointer across FromData or FromBinary, which clear the list.
const TypeData* IVariable::Find(const Text& variable_name) const {
    return m_Content.Find([&](const TypeData& data) { return data.m_Name == variable_name; });
}

Variable IVariable::ToData() const {
    const Shared<CollectionData> collection = New<CollectionData>();
    for (const TypeData& data : m_Content) {
        const Shared<ContentData> content = New<ContentData>();
        content->Name = data.m_Name;
        content->Value = New<ContentData::ValueData>();
        content->Value->Type = Define::Common::DefineTypeHelper::GetTypeString(data.m_Type);
        // Packing the value and reading it back as a JsonValue turns a field of any type into a
        // generic one that the record can hold.
        if (const AnyField field = data.Value(); IsStored(field))
            content->Value->Value = MessagePack::Read<JsonValue>(MessagePack::Write(*field.Type, field.Data));
        collection->Contents.Add(content);
    }
    Variable variable;
    variable.Declarations = New<Variable::DeclarationsData>();
    variable.Declarations->Collection = collection;
    return variable;
}

Bytes IVariable::ToBinary(bool zip) const {
    const Bytes plain = MessagePack::Write(ToData());
    return zip ? Lz4::Pack(plain) : plain;
}

Text IVariable::ToJson() const { return MessagePack::ToJson(ToBinary(false)); }

void IVariable::FromData(const Variable& value) {
    m_Content.Clear();
    if (!value.Declarations || !value.Declarations->Collection) return;
    for (const Shared<ContentData>& content : value.Declarations->Collection->Contents) {
        // An entry without a value part has no type either, so it is dropped.
        if (!content || !content->Value) continue;
        TypeData& data = m_Content.Add({});
        data.m_Name = content->Name;
        data.m_Type = Define::Common::DefineTypeHelper::ConvertTypeString(content->Value->Type);
        const AnyField field = data.Value();
        // A null leaves the new field untouched. The entry still counts as defined, since its name
        // and type are already set.
        if (IsStored(field) && !content->Value->Value.IsNull())
            Json::Read(*field.Type, field.Data, content->Value->Value);
    }
}

// The flag must match the zip given to ToBinary, since the bytes aren't examined to find out
// whether they are compressed.
void IVariable::FromBinary(const Bytes& bin, bool unzip) {
    m_Content.Clear();
    if (bin.IsEmpty()) return;
    FromData(MessagePack::Read<Variable>(unzip ? Lz4::Unpack(bin) : bin, PackRules::Lenient));
}

// MessagePack made from JSON isn't compressed, hence false, just as ToJson passes false to
// ToBinary.
void IVariable::FromJson(const Text& json) { FromBinary(MessagePack::FromJson(json), false); }

} // namespace Types
