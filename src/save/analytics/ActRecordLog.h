#pragma once

#include "save/analytics/ActRecord.h"

// Helpers for the logs of the activity record.
namespace Data::User {

constexpr int32_t AllTime = -1;

// Adds an entry, and drops the oldest ones beyond the limit.
template <class Record>
void AppendTo(List<Record>& log, Record record, int32_t limit) {
    log.Add(std::move(record));
    while (log.Count() > limit) log.RemoveAt(0);
}

// Drops entries that are older than this number of days.
template <class Record>
void DropOlder(List<Record>& log, int32_t days) {
    const int64_t limit = ActRecord::GetLogLimit(days);
    while (!log.IsEmpty() && log.First().mTime < limit) log.RemoveAt(0);
}

// Visits the entries of the last days, the newest first.
template <class Record, class Visit>
void ForRecent(const List<Record>& log, int32_t days, Visit visit) {
    const int64_t limit = days == AllTime ? INT64_MIN : ActRecord::GetLogLimit(days);
    for (int i = log.Count() - 1; i >= 0; --i) {
        const Record& record = log[i];
        int64_t time;
        if constexpr (requires { record.mDay; }) time = record.mDay;
        else time = record.mTime;
        if (time < limit) return;
        visit(record);
    }
}

// Adds to a counter, which stops at its largest value.
template <class Count>
void AddCapped(Count& count, int64_t more) {
    count = static_cast<Count>(std::min<int64_t>(int64_t(count) + more, std::numeric_limits<Count>::max()));
}

} // namespace Data::User
