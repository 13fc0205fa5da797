#include "engine/describe/AnyValue.h"

#include "engine/describe/Describe.h"

#include <cstring>

namespace engine {

namespace {

// The common layout of all Sets and Dicts.
struct RawIndexed {
    RawList Entries;
    HashIndex Index;
};
static_assert(sizeof(RawIndexed) == sizeof(Dict<Text, Text>) && sizeof(RawIndexed) == sizeof(Set<int>));
static_assert(std::is_standard_layout_v<List<Text>> && std::is_standard_layout_v<Shared<Text>>);

RawIndexed& Indexed(void* row) { return *static_cast<RawIndexed*>(row); }
std::shared_ptr<void>& Owner(void* shared) { return *static_cast<std::shared_ptr<void>*>(shared); }

void Construct(const TypeInfo& type, void* memory) {
    if (type.Kind == TypeKind::Text) new (memory) Text();
    else if (type.Kind == TypeKind::Record) type.Record->Construct(memory);
    else std::memset(memory, 0, type.Size); // all other types are zero-initialised
}

void DestroyEntries(const TypeInfo& type, RawList& entries, int32_t from);

void Destroy(const TypeInfo& type, void* value) {
    switch (type.Kind) {
        case TypeKind::Text: static_cast<Text*>(value)->~Text(); break;
        case TypeKind::Value: static_cast<JsonValue*>(value)->~JsonValue(); break;
        case TypeKind::Record: type.Record->Ops.Destroy(value); break;
        case TypeKind::Nullable: type.ResetHeld(value); break;
        case TypeKind::Shared:
        case TypeKind::Asset: Owner(value).~shared_ptr(); break;
        case TypeKind::Set:
        case TypeKind::Dict: Indexed(value).Index.~HashIndex(); [[fallthrough]];
        case TypeKind::List:
        case TypeKind::Bytes:
            DestroyEntries(type, RawEntries(value), 0);
            ::operator delete(RawEntries(value).Entries);
            break;
        default: break;
    }
}

void DestroyEntries(const TypeInfo& type, RawList& entries, int32_t from) {
    while (entries.Count > from) {
        --entries.Count;
        if (type.Kind == TypeKind::Bytes) continue;
        char* entry = static_cast<char*>(entries.Entries) + static_cast<size_t>(entries.Count) * type.Stride;
        if (type.Key) Destroy(*type.Key, entry);
        Destroy(*type.Element, entry + type.ValueOffset);
    }
}

} // namespace

void RecordInfo::Construct(void* memory) const {
    if (!Ops.Construct) ThrowError(ErrorKind::NotSupported, std::string(Name) + " can't be made without arguments");
    Ops.Construct(memory);
}

std::shared_ptr<void> RecordInfo::Make() const {
    char* block = static_cast<char*>(::operator new(detail::SharedHeader + Ops.Size));
    try {
        Construct(block + detail::SharedHeader);
    } catch (...) {
        ::operator delete(block);
        throw;
    }
    return detail::ShareObject(block, Ops.Destroy);
}

void* HeldValue(const TypeInfo& type, const void* holder) {
    return type.GetHeld ? type.GetHeld(holder) : Owner(const_cast<void*>(holder)).get();
}

void* MakeHeldValue(const TypeInfo& type, void* holder) {
    if (type.MakeHeld) return type.MakeHeld(holder);
    return (Owner(holder) = type.Element->Record->Make()).get();
}

void ClearValue(const TypeInfo& type, void* value) {
    switch (type.Kind) {
        case TypeKind::Text: *static_cast<Text*>(value) = nullptr; break;
        case TypeKind::Record:
            for (const Field& field : type.Record->Fields())
                if (!(field.Marks & NotStored)) ClearValue(*field.Type, field.In(value));
            break;
        default: Destroy(type, value); std::memset(value, 0, type.Size);
    }
}

DateTime StoredDate(DateTime date) { return date == DateTime::Min || date == DateTime::Max ? date : date.ToUtc(); }

RowFiller::RowFiller(const TypeInfo& type, void* row, size_t count)
    : m_Type(type), m_Entries(RawEntries(row)), m_Index(type.Hash ? &Indexed(row).Index : nullptr) {
    DestroyEntries(type, m_Entries, 0);
    if (m_Index) {
        m_Index->Clear();
        m_Index->Reserve(count);
    }
    if (count > m_Entries.Capacity) {
        const uint32_t capacity = detail::GrownCapacity(RawList(), count);
        ::operator delete(m_Entries.Entries);
        m_Entries = RawList();
        m_Entries.Entries = ::operator new(capacity* static_cast<size_t>(type.Stride));
        m_Entries.Capacity = capacity;
    }
    m_Entries.IsPresent = true;
}

RowFiller::~RowFiller() {
    if (m_Index && m_Index->Count() < static_cast<size_t>(m_Entries.Count)) DropLast();
}

void RowFiller::DropLast() { DestroyEntries(m_Type, m_Entries, m_Entries.Count - 1); }

void* RowFiller::Add() {
    char* entry = static_cast<char*>(m_Entries.Entries) + static_cast<size_t>(m_Entries.Count) * m_Type.Stride;
    if (m_Type.Key) Construct(*m_Type.Key, entry);
    Construct(*m_Type.Element, entry + m_Type.ValueOffset);
    ++m_Entries.Count;
    m_Value = entry + m_Type.ValueOffset;
    return entry;
}

bool RowFiller::KeepKey() {
    const TypeInfo& keyType = m_Type.Key ? *m_Type.Key : *m_Type.Element;
    const auto entry = [&](size_t i) { return static_cast<char*>(m_Entries.Entries) + i * m_Type.Stride; };
    const char* key = entry(m_Entries.Count - 1);
    const size_t hash = m_Type.Hash(key);
    const size_t found = m_Index->Find(hash, [&](size_t i) { return EqualFields(keyType, entry(i), key); });
    if (found == HashIndex::None) {
        m_Index->Append(hash);
        return true;
    }
    m_Value = entry(found) + m_Type.ValueOffset;
    DropLast();
    return false;
}

} // namespace engine
