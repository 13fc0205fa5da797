#pragma once

#include "core/Prelude.h"
#include "engine/describe/TypeInfo.h"

// How far ahead a stored time may lie stands at its field, also of a list or a map of them:
//     FIELD(LastGetVisitor, Past), FIELD(SecondTutorialEnableTime, Within(Day))
// What lies later was noted by a clock that was ahead, and would keep whatever waits for it away until then.
namespace Data {

inline constexpr int32_t Hour = 3600, Day = 24 * Hour;

// In bits that the engine doesn't use: a kind, and above it the seconds.
constexpr FieldMark Past{1 << 8};  // it has happened
constexpr FieldMark Today{2 << 8}; // it waits for the next change of day
// It may lie far ahead: the server tells it, its event ends it, or whoever reads it knows how far.
constexpr FieldMark Anytime{3 << 8};
constexpr FieldMark Within(int32_t seconds) { return FieldMark(Past | static_cast<uint32_t>(seconds) << 10); }

namespace TimeMarks {

// The next change of day. One that is seconds away counts as past: an answer may have set the clock back over it.
int64_t NextChangeOfDay();

inline bool IsMarked(const Field& field) { return field.Marks >> 8 != 0; }
// Moves the times in this value back to the latest moment that their marks allow.
void BringBack(const TypeInfo& type, void* value);

} // namespace TimeMarks
} // namespace Data
