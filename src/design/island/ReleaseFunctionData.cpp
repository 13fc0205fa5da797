/*
 * Builds two indexes over the unlock conditions, one by feature and one by type of condition, and
 * answers lookups from the first. Initialize must run again whenever functionlist changes.
 */
#include "design/island/ReleaseFunctionData.h"

#include "engine/files/Log.h"
#include "engine/text/Format.h"

DESCRIBE(ReleaseFunctionData::FunctionData, FIELD(id), FIELD(releasetype), FIELD(param1), FIELD(param2));
DESCRIBE(ReleaseFunctionData, FIELD(version), FIELD(functionlist));

void ReleaseFunctionData::Initialize() {
    FunctionReleaseIdDict.Clear();
    FunctionReleaseTypeDict.Clear();
    for (const Shared<FunctionData>& function : functionlist) {
        // A repeated id is skipped before the second index is filled, so both indexes hold the
        // same rows.
        if (!FunctionReleaseIdDict.TryAdd(function->id, function)) {
            Log::Warning(Format("Feature {0} has more than one row; the first counts.", function->id));
            continue;
        }
        FunctionReleaseTypeDict.GetOrAdd(function->releasetype).Add(function);
    }
}

Shared<ReleaseFunctionData::FunctionData> ReleaseFunctionData::GetFunctionData_Id(int32_t id) const {
    return FunctionReleaseIdDict.Get(id);
}

Shared<ReleaseFunctionData::FunctionData> ReleaseFunctionData::GetFunctionData_Type_Id(int32_t releasetype,
                                                                                       int32_t id) const {
    const Shared<FunctionData> function = GetFunctionData_Id(id);
    // A feature that exists under another type gives null, just like an unknown one.
    return function && function->releasetype == releasetype ? function : nullptr;
}
