#pragma once

#include "engine/describe/TypeInfo.h"
#include "engine/values/HashIndex.h"

// Work on values whose type is known only at run time, for codecs, content and whatever else walks over records.
namespace engine {

// The value in a Shared or a Nullable, or none.
void* HeldValue(const TypeInfo& type, const void* holder);
// Puts a fresh value into a Shared or a Nullable.
void* MakeHeldValue(const TypeInfo& type, void* holder);

// 0, false and absent, whatever the value was. A record keeps what is not stored.
void ClearValue(const TypeInfo& type, void* value);

// A date as it is stored, in UTC. The first and the last moment stand for "never" and are the same everywhere.
DateTime StoredDate(DateTime date);

// The entries of a List, Set, Dict or of Bytes. The list in front of a Set or Dict may be read only.
inline RawList& RawEntries(void* row) { return *static_cast<RawList*>(row); }
inline const RawList& RawEntries(const void* row) { return *static_cast<const RawList*>(row); }

// Fills a List, Set or Dict anew. An entry is an element, or a key with the value behind it.
class RowFiller {
public:
    // Makes it present and empty, with room for that many entries.
    RowFiller(const TypeInfo& type, void* row, size_t count);
    // Drops an entry whose key was not kept.
    ~RowFiller();
    RowFiller(const RowFiller&) = delete;

    // An empty entry; at most as many as were announced.
    void* Add();
    // For a Set or Dict, as soon as the key of the last entry is written. If the key was there before, the new entry
    // goes and the answer is false.
    bool KeepKey();
    // The value that belongs to the last key.
    void* Value() { return m_Value; }

private:
    void DropLast();

    const TypeInfo& m_Type;
    RawList& m_Entries;
    HashIndex* m_Index;
    void* m_Value = nullptr;
};

} // namespace engine
