#include "engine/describe/Describe.h"

#include "engine/describe/AnyValue.h"
#include "engine/describe/RecordPlan.h"

#include <cstring>

namespace engine {

bool RecordInfo::IsPositional() const { return RecordPlan::Of(*this).IsPositional; }
std::span<const Field> RecordInfo::Fields() const { return RecordPlan::Of(*this).Fields; }
const Field* RecordInfo::Find(std::string_view key) const {
    for (const Field& field : Fields())
        if (field.Key == key) return &field;
    return nullptr;
}

bool RecordInfo::HasOperation(std::string_view operation) const {
    for (const Field& method : RecordPlan::Of(*this).Operations)
        if (method.Key == operation) return true;
    return false;
}

bool RecordInfo::Call(void* object, std::string_view operation, const OperationValue& value) const {
    for (const Field& method : RecordPlan::Of(*this).Operations) {
        if (method.Key != operation) continue;
        method.Type->Call(method.In(object), value);
        return true;
    }
    return false;
}

AnyField GetField(const RecordInfo& info, void* record, std::string_view key) {
    const Field* field = info.Find(key);
    return field ? AnyField{field->Type, field->In(record)} : AnyField();
}

namespace {

template <class T>
const T& As(const void* value) {
    return *static_cast<const T*>(value);
}

template <class T>
bool Equal(const void* a, const void* b) {
    return As<T>(a) == As<T>(b);
}

bool EqualRows(const TypeInfo& type, const void* a, const void* b) {
    const RawList &first = RawEntries(a), &second = RawEntries(b);
    if (first.IsPresent != second.IsPresent || first.Count != second.Count) return false;
    for (int32_t i = 0; i < first.Count; ++i) {
        const char* left = static_cast<char*>(first.Entries) + static_cast<size_t>(i) * type.Stride;
        const char* right = static_cast<char*>(second.Entries) + static_cast<size_t>(i) * type.Stride;
        if (type.Key && !EqualFields(*type.Key, left, right)) return false;
        if (!EqualFields(*type.Element, left + type.ValueOffset, right + type.ValueOffset)) return false;
    }
    return true;
}

void CopyRow(const TypeInfo& type, const void* from, void* to, const CopiedRefs* refs) {
    const RawList& source = RawEntries(from);
    if (!source.IsPresent) return ClearValue(type, to);
    RowFiller copies(type, to, source.Count);
    for (int32_t i = 0; i < source.Count; ++i) {
        const char* entry = static_cast<char*>(source.Entries) + static_cast<size_t>(i) * type.Stride;
        void* copy = copies.Add();
        if (type.Key) CopyFields(*type.Key, entry, copy, refs);
        CopyFields(*type.Element, entry + type.ValueOffset, copies.Value(), refs);
        if (type.Hash) copies.KeepKey();
    }
}

} // namespace

bool EqualFields(const TypeInfo& type, const void* a, const void* b) {
    if (a == b) return true;
    switch (type.Kind) {
        case TypeKind::Float: return Equal<float>(a, b);
        case TypeKind::Double: return Equal<double>(a, b);
        case TypeKind::Text: return Equal<Text>(a, b);
        case TypeKind::DateTime: return Equal<DateTime>(a, b);
        case TypeKind::Bytes: return Equal<Bytes>(a, b);
        case TypeKind::Value: return Equal<JsonValue>(a, b);
        case TypeKind::Record:
            for (const Field& field : type.Record->Fields())
                if (!EqualFields(*field.Type, field.In(a), field.In(b))) return false;
            return true;
        case TypeKind::Shared:
        case TypeKind::Nullable: {
            const void* first = HeldValue(type, a);
            const void* second = HeldValue(type, b);
            return first && second ? EqualFields(*type.Element, first, second) : first == second;
        }
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Dict: return EqualRows(type, a, b);
        case TypeKind::Ref: return type.GetRef(a) == type.GetRef(b);
        case TypeKind::Asset: return HeldValue(type, a) == HeldValue(type, b);
        default: return std::memcmp(a, b, type.Size) == 0; // integers
    }
}

void CopyFields(const TypeInfo& type, const void* from, void* to, const CopiedRefs* refs) {
    if (from == to) return;
    switch (type.Kind) {
        case TypeKind::Text: *static_cast<Text*>(to) = As<Text>(from); break;
        case TypeKind::Bytes: *static_cast<Bytes*>(to) = As<Bytes>(from); break;
        case TypeKind::Value: *static_cast<JsonValue*>(to) = As<JsonValue>(from); break;
        case TypeKind::Record:
            for (const Field& field : type.Record->Fields())
                CopyFields(*field.Type, field.In(from), field.In(to), refs);
            break;
        case TypeKind::Shared:
        case TypeKind::Nullable:
            if (const void* value = HeldValue(type, from))
                CopyFields(*type.Element, value, MakeHeldValue(type, to), refs);
            else ClearValue(type, to);
            break;
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Dict: CopyRow(type, from, to, refs); break;
        case TypeKind::Ref: type.SetRef(to, refs ? refs->CopyOf(type.GetRef(from)) : type.GetRef(from)); break;
        case TypeKind::Asset: *static_cast<std::shared_ptr<void>*>(to) = As<std::shared_ptr<void>>(from); break;
        default: std::memcpy(to, from, type.Size); // numbers and dates
    }
}

} // namespace engine
