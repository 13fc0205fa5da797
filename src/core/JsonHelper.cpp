/*
 * Implements the non-template array writers and the conversions between dates and text.
 */
#include "core/JsonHelper.h"

#include "engine/text/DateFormat.h"
#include "engine/text/Dates.h"

namespace JsonHelper {

// The explicit template argument matters: a plain call would pick this overload again and recurse
// forever.
Text GetArrayJson(const List<int32_t>& dataList) { return GetArrayJson<int32_t>(dataList); }
Text GetArrayJson(const List<Text>& dataList) { return Json::Write(dataList); }

Text DateTimeToString(DateTime dt) { return FormatDate(dt.ToUtc(), ""); }
DateTime StringToDateTime(const Text& str) { return ParseDate(str).ValueOr(DateTime::Min); }

} // namespace JsonHelper
