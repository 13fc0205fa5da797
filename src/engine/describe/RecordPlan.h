#pragma once

#include "engine/describe/TypeInfo.h"

#include <vector>

namespace engine {

// A field with its MessagePack key.
struct PackedField : Field {
    size_t KeySize;
    const uint8_t* PackedKey; // with its header; padded, so that it can be copied in steps of 16 bytes
    size_t PackedSize;
};

// What the codecs need to know about a record. Derived from its description on first use.
struct RecordPlan {
    std::vector<Field> Fields;     // includes the parents' fields, at their place
    std::vector<Field> Operations; // the class's own before those of its parents
    bool IsPositional = false;
    std::vector<PackedField> Packed;

    static constexpr size_t MostFields = 256;

    static const RecordPlan& Of(const RecordInfo& info) {
        const RecordPlan* plan = info.Plan.load(std::memory_order_acquire);
        return plan ? *plan : Build(info);
    }
    // Returns the index in Packed, or -1. The search starts at "expected", since most records are stored in their own
    // order.
    int FindPacked(std::string_view key, size_t expected) const;

private:
    static const RecordPlan& Build(const RecordInfo& info);
    void Pack(const char* name);

    std::vector<uint8_t> m_Keys;
};

// The deepest nesting of records. Deeper ones are refused, such as a record that contains itself.
constexpr int MostNesting = 200;

// Rethrows the error with the name of the field in front.
[[noreturn]] void RethrowInField(const Error& error, const RecordInfo& info, const char* key);

} // namespace engine
