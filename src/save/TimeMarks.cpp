#include "save/TimeMarks.h"

#include "core/DateTimeUtil.h"
#include "engine/describe/AnyValue.h"

#include <functional>
#include <limits>
#include <map>

namespace Data {
namespace {

int64_t Latest(const Field& field) {
    if ((field.Marks >> 8 & 3) == Today >> 8) return TimeMarks::NextChangeOfDay();
    return DateTimeUtil::NowSeconds() + (field.Marks >> 10);
}

constexpr int64_t StepBack = 10; // seconds by which a response may set the clock back

// Lowers a time to the latest one that is allowed. Ignores times that are only ahead because a response has just set
// the clock back: lowering them across a change of day would count that day twice.
template <class T, class Make>
void Lower(void* time, int64_t latest, Make make) {
    T& stored = *static_cast<T*>(time);
    if (stored > make(latest + StepBack)) stored = make(latest);
}

template <class Do>
void ForEach(const TypeInfo& type, void* holder, Do act) {
    if (type.Kind == TypeKind::Shared || type.Kind == TypeKind::Nullable) {
        if (void* value = HeldValue(type, holder)) act(*type.Element, value);
    } else if (type.Kind == TypeKind::List || type.Kind == TypeKind::Dict) {
        const RawList& entries = RawEntries(holder);
        for (int32_t i = 0; i < entries.Count; ++i)
            act(*type.Element, static_cast<char*>(entries.Entries) + size_t(i) * type.Stride + type.ValueOffset);
    }
}

void LowerAll(const TypeInfo& type, void* value, int64_t latest) {
    constexpr auto toInt32 = [](int64_t time) {
        return static_cast<int32_t>(std::min<int64_t>(time, std::numeric_limits<int32_t>::max()));
    };
    switch (type.Kind) {
        case TypeKind::Int32: return Lower<int32_t>(value, latest, toInt32);
        case TypeKind::Int64: return Lower<int64_t>(value, latest, std::identity());
        case TypeKind::DateTime: return Lower<DateTime>(value, latest, &DateTime::FromUnixSeconds);
        default: ForEach(type, value, [=](const TypeInfo& held, void* each) { LowerAll(held, each, latest); });
    }
}

const std::vector<Field>& FieldsWithTimes(const RecordInfo& record);

bool HasTimes(const TypeInfo& type) {
    if (type.Kind == TypeKind::Record) return !FieldsWithTimes(*type.Record).empty();
    return type.Element && type.Kind != TypeKind::Enum && HasTimes(*type.Element);
}

// Returns the fields that can contain marked times. Most records have none, and are skipped.
const std::vector<Field>& FieldsWithTimes(const RecordInfo& record) {
    static std::map<const RecordInfo*, std::vector<Field>> s_Known;
    const auto [known, isNew] = s_Known.try_emplace(&record);
    if (!isNew) return known->second;
    for (const Field& field : record.Fields()) {
        const bool mayLieAhead = (field.Marks >> 8 & 3) == Anytime >> 8;
        if (!mayLieAhead && (TimeMarks::IsMarked(field) || HasTimes(*field.Type))) known->second.push_back(field);
    }
    return known->second;
}

} // namespace

int64_t TimeMarks::NextChangeOfDay() {
    return DateTimeUtil::GetDayChangeTime(1, DateTimeUtil::Now().AddSeconds(StepBack));
}

void TimeMarks::BringBack(const TypeInfo& type, void* value) {
    if (type.Kind != TypeKind::Record) {
        if (HasTimes(type)) ForEach(type, value, BringBack);
        return;
    }
    for (const Field& field : FieldsWithTimes(*type.Record))
        if (IsMarked(field)) LowerAll(*field.Type, field.In(value), Latest(field));
        else BringBack(*field.Type, field.In(value));
}

} // namespace Data
