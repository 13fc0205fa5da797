#pragma once

#include "engine/describe/TypeInfo.h"
#include "engine/values/HashIndex.h"

// Functions for values whose type is only known at run time. Codecs and content use them to walk over records.
namespace engine {

// Returns the value in a Shared or a Nullable, or null.
void* HeldValue(const TypeInfo& type, const void* holder);
// Creates a new value in a Shared or a Nullable.
void* MakeHeldValue(const TypeInfo& type, void* holder);

// Sets a value to 0, false or null. Fields of a record that aren't stored keep their values.
void ClearValue(const TypeInfo& type, void* value);

// Returns a date as it is stored, in UTC. The first and the last moment mean "never" and aren't converted.
DateTime StoredDate(DateTime date);

// The entries of a List, Set, Dict or Bytes. Those of a Set or Dict must not be changed this way.
inline RawList& RawEntries(void* row) { return *static_cast<RawList*>(row); }
inline const RawList& RawEntries(const void* row) { return *static_cast<const RawList*>(row); }

// Fills a List, Set or Dict from scratch. An entry is an element, or a key with its value.
class RowFiller {
public:
    // Empties the container and reserves room for this many entries.
    RowFiller(const TypeInfo& type, void* row, size_t count);
    // For a Set or Dict: removes the last entry if KeepKey wasn't called for it.
    ~RowFiller();
    RowFiller(const RowFiller&) = delete;

    // Adds an empty entry. At most "count" entries may be added.
    void* Add();
    // For a Set or Dict: call this once the key of the last entry is written. If the key exists already, removes the
    // new entry and returns false.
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
