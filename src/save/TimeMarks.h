#pragma once

#include "core/Prelude.h"
#include "engine/describe/TypeInfo.h"

// Marks for stored times, which tell how far in the future the time in a field may lie. They also apply to lists and
// maps of times:
//     FIELD(LastGetVisitor, Past), FIELD(SecondTutorialEnableTime, Within(Day))
// Later times were stored while the device's clock was ahead, and would block whatever waits for them. BringBack
// corrects them.
namespace Data {

inline constexpr int32_t Hour = 3600, Day = 24 * Hour;

// The marks use bits that the engine ignores: two for the kind, and the seconds above them.
constexpr FieldMark Past{1 << 8};  // the time has passed
constexpr FieldMark Today{2 << 8}; // the time is at most the next change of day
// Not limited: the time comes from the server, ends with its event, or is checked by the code that reads it.
constexpr FieldMark Anytime{3 << 8};
constexpr FieldMark Within(int32_t seconds) { return FieldMark(Past | static_cast<uint32_t>(seconds) << 10); }

namespace TimeMarks {

// Returns the next change of day. One that is only seconds away counts as past, since the server may have just set the
// clock back across it.
int64_t NextChangeOfDay();

inline bool IsMarked(const Field& field) { return field.Marks >> 8 != 0; }
// Reduces all marked times in this value to the latest time that their marks allow.
void BringBack(const TypeInfo& type, void* value);

} // namespace TimeMarks
} // namespace Data
