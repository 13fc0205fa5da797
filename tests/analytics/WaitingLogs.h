#pragma once

#include "engine/describe/Json.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

// One field of all analytics records of a kind that wait to be sent.
inline List<int32_t> WaitingLogs(const char* kind, const char* field) {
    List<int32_t> values = List<int32_t>::Empty();
    for (const auto& log : Data::UserData::Instance()->mActionLogSaves->mActionLogList)
        if (log->flag_name == kind) values.Add(static_cast<int32_t>(Json::Parse(log->flag_body)[field].ToInt()));
    return values;
}
