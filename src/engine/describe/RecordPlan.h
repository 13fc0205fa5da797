#pragma once

#include "engine/describe/TypeInfo.h"

#include <vector>

namespace engine {

// A field as MessagePack writes it.
struct PackedField : Field {
    size_t KeySize;
    const uint8_t* PackedKey; // with its header; may be copied in steps of 16 bytes
    size_t PackedSize;
};

// What the codecs need to know of a record, worked out from its description on first use.
struct RecordPlan {
    std::vector<Field> Fields;     // the parents' ones in their place
    std::vector<Field> Operations; // a class's own before those of its parents
    bool IsPositional = false;
    std::vector<PackedField> Packed;

    static constexpr size_t MostFields = 256;

    static const RecordPlan& Of(const RecordInfo& info) {
        const RecordPlan* plan = info.Plan.load(std::memory_order_acquire);
        return plan ? *plan : Build(info);
    }
    // The position in Packed or -1. Records mostly come in their own order, so the search begins at the expected place.
    int FindPacked(std::string_view key, size_t expected) const;

private:
    static const RecordPlan& Build(const RecordInfo& info);
    void Pack(const char* name);

    std::vector<uint8_t> m_Keys;
};

// Records may hold records to this depth; a record that holds itself ends there.
constexpr int MostNesting = 200;

// Passes the error on with the name of the field in front.
[[noreturn]] void RethrowInField(const Error& error, const RecordInfo& info, const char* key);

} // namespace engine
