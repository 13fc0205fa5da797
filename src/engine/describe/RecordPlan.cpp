/*
 * Flattens a record's description, with those of its parents, into a plan that codecs can use
 * without walking the parents again. Build publishes at most one plan per description: AddFields
 * collects the fields, then Pack encodes the keys of the stored ones for MessagePack. FindPacked
 * searches the result.
 */
#include "engine/describe/RecordPlan.h"

#include <cstring>
#include <mutex>

namespace engine {

namespace {

void AddFields(RecordPlan& plan, const RecordInfo& info, uint32_t offset) {
    // Any address will do to measure the offset of the parent within the record.
    alignas(64) static char somewhere[64];
    // Operations go first, in a loop of their own, so that they precede those that the recursion
    // below adds for parents.
    for (const Field& field : info.List) {
        if (field.Type && field.Type->Kind == TypeKind::Operation) {
            plan.Operations.push_back(field);
            // The offset of the declaring class replaces the field's own: 8 for the operations of
            // a parent that lies 8 bytes in.
            plan.Operations.back().Offset = offset;
        }
    }
    for (const Field& field : info.List) {
        if (field.Type && field.Type->Kind == TypeKind::Operation) continue;
        if (field.Key) {
            plan.Fields.push_back(field);
            plan.Fields.back().Offset += offset;
        } else if (field.Type) {
            const char* parent = static_cast<const char*>(field.Type->GetHeld(somewhere));
            AddFields(plan, *field.Type->Record, offset + static_cast<uint32_t>(parent - somewhere));
        } else {
            plan.IsPositional = true;
        }
    }
}

} // namespace

const RecordPlan& RecordPlan::Build(const RecordInfo& info) {
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
    // Another thread may have stored the plan while this one waited for the lock.
    if (const RecordPlan* plan = info.Plan.load(std::memory_order_acquire)) return *plan;
    auto* plan = new RecordPlan; // lives as long as the program
    AddFields(*plan, info, 0);
    plan->Pack(info.Name);
    info.Plan.store(plan, std::memory_order_release);
    return *plan;
}

void RecordPlan::Pack(const char* name) {
    std::vector<size_t> keys;
    for (const Field& field : Fields) {
        if (field.Marks & NotStored) continue;
        const size_t size = std::strlen(field.Key);
        keys.push_back(m_Keys.size());
        if (size <= 31) {
            m_Keys.push_back(static_cast<uint8_t>(0xA0 | size));
        } else {
            m_Keys.push_back(0xD9);
            m_Keys.push_back(static_cast<uint8_t>(size));
        }
        m_Keys.insert(m_Keys.end(), field.Key, field.Key + size);
        Packed.push_back({field, size, nullptr, m_Keys.size() - keys.back()});
        // Rounds up to a multiple of 16, so that copying a key in steps of 16 stays within m_Keys:
        // a key of 4 letters takes 5 bytes with its header and fills 16.
        m_Keys.resize((m_Keys.size() + 15) / 16 * 16);
        if (size > 0xFF) ThrowError(ErrorKind::Argument, std::string(name) + ": too long a key");
    }
    // Set only now, since m_Keys may have moved while it grew.
    for (size_t i = 0; i < keys.size(); ++i) Packed[i].PackedKey = m_Keys.data() + keys[i];
    if (keys.size() > MostFields) ThrowError(ErrorKind::Argument, std::string(name) + ": too many fields");
}

int RecordPlan::FindPacked(std::string_view key, size_t expected) const {
    // With three fields and expected at 2, this tries 2, 0 and 1; an expected index behind the end
    // starts at 0.
    for (size_t i = 0, at = expected; i < Packed.size(); ++i, ++at) {
        if (at >= Packed.size()) at = 0;
        const PackedField& field = Packed[at];
        if (field.KeySize == key.size() && std::memcmp(field.Key, key.data(), key.size()) == 0)
            return static_cast<int>(at);
    }
    return -1;
}

void RethrowInField(const Error& error, const RecordInfo& info, const char* key) {
    const std::string place = key ? std::string(info.Name) + "." + key : info.Name;
    throw Error(error.Kind(), place + ": " + error.what(), error.Cause());
}

} // namespace engine
