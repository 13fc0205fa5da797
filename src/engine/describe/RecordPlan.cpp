#include "engine/describe/RecordPlan.h"

#include <mutex>

namespace engine {

namespace {

void AddFields(RecordPlan& plan, const RecordInfo& info, uint32_t offset) {
    // Any address will do to learn how far the parent lies behind the start of the record.
    alignas(64) static char somewhere[64];
    for (const Field& field : info.List) {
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
    if (const RecordPlan* plan = info.Plan.load(std::memory_order_acquire)) return *plan;
    auto* plan = new RecordPlan; // lives as long as the program
    AddFields(*plan, info, 0);
    info.Plan.store(plan, std::memory_order_release);
    return *plan;
}

} // namespace engine
