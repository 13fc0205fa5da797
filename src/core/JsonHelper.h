#pragma once

#include "core/Prelude.h"
#include "engine/describe/Json.h"

namespace JsonHelper {

Text GetArrayJson(const List<int32_t>& dataList); // with a space after each comma
Text GetArrayJson(const List<Text>& dataList);
template <class T>
Text GetArrayJson(const List<T>& dataList) {
    Text json = "[";
    for (const T& data : dataList) json += (json.Size() > 1 ? ", " : "") + Json::Write(data);
    return json + "]";
}

// Throws if the text isn't an array of such values.
template <class T>
List<T> GetJsonArray(const Text& json) {
    return Json::Read<List<T>>(json.View());
}
template <class T>
List<T> GetJsonList(const Text& json) {
    return GetJsonArray<T>(json);
}

// Writes the date in UTC, in the format of the current language.
Text DateTimeToString(DateTime dt);
// Returns the default DateTime if the text isn't a date.
DateTime StringToDateTime(const Text& str);

} // namespace JsonHelper
