#pragma once

#include "engine/describe/TypeInfo.h"

namespace engine {

// What the codecs need to know of a record, worked out from its description on first use.
struct RecordPlan {
    std::vector<Field> Fields; // the parents' ones in their place
    bool IsPositional = false;

    static const RecordPlan& Of(const RecordInfo& info) {
        const RecordPlan* plan = info.Plan.load(std::memory_order_acquire);
        return plan ? *plan : Build(info);
    }

private:
    static const RecordPlan& Build(const RecordInfo& info);
};

} // namespace engine
