#pragma once

#include "engine/describe/Json.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

// Returns one field of all queued analytics records of a kind.
inline List<int32_t> WaitingLogs(const char* kind, const char* field) {
    List<int32_t> values = List<int32_t>::Empty();
    for (const auto& log : Data::UserData::Instance()->mActionLogSaves->mActionLogList)
        if (log->flag_name == kind) values.Add(static_cast<int32_t>(Json::Parse(log->flag_body)[field].ToInt()));
    return values;
}

// Empties the queue, and returns the records whose kind contains this text, one per line. Leaves out the fields that
// all records have. For records of items, returns the kind only.
//     EXPECT_EQ(TakeLogs("river"), R"(
//     attend_river {"attend_id":1,"e_level":0,"start_time":5,"finish_time":9})");
inline std::string TakeLogs(std::string_view kinds = "") {
    auto& waiting = Data::UserData::Instance()->mActionLogSaves->mActionLogList;
    std::string lines;
    for (const auto& log : waiting) {
        if (!log->flag_name.Contains(kinds)) continue;
        lines += "\n" + log->flag_name.Str();
        if (log->flag_name.StartsWith("item_")) continue;
        const std::string body = log->flag_body.Str();
        lines += " " + body.substr(0, body.find(",\"version\":")) + "}";
    }
    waiting.Clear();
    return lines;
}
