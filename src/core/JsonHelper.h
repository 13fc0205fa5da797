#pragma once

#include "core/Prelude.h"
#include "engine/describe/Json.h"

namespace JsonHelper {

Text GetArrayJson(const List<int32_t>& dataList); // with a blank behind each comma
Text GetArrayJson(const List<Text>& dataList);
template <class T>
Text GetArrayJson(const List<T>& dataList) {
    Text json = "[";
    for (const T& data : dataList) json += (json.Size() > 1 ? ", " : "") + Json::Write(data);
    return json + "]";
}

// Throws for text that is no array of such values.
template <class T>
List<T> GetJsonArray(const Text& json) {
    return Json::Read<List<T>>(json.View());
}
template <class T>
List<T> GetJsonList(const Text& json) {
    return GetJsonArray<T>(json);
}

// In UTC, as the current language writes dates.
Text DateTimeToString(DateTime dt);
// The first moment of the calendar for a text that is no date.
DateTime StringToDateTime(const Text& str);

} // namespace JsonHelper
