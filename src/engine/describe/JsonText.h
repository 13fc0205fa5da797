#pragma once

#include "engine/describe/JsonValue.h"

#include <string>

namespace engine {

// How plain values stand in JSON text.
enum class JsonText {
    Records, // strict JSON, numbers in the shortest form that reads back the same
    Packed,  // the form that converted MessagePack has: 15 digits, and control characters as they are
};

void AppendString(std::string& text, std::string_view value, JsonText form);
void AppendJson(std::string& text, int64_t value);
void AppendJson(std::string& text, uint64_t value);
void AppendJson(std::string& text, float value);
void AppendJson(std::string& text, double value, JsonText form);
// With all that it holds.
void AppendJson(std::string& text, const JsonValue& value, JsonText form);

// The form of a date in JSON, always in UTC.
std::string DateToJson(DateTime date);
Nullable<DateTime> DateFromJson(std::string_view text);

} // namespace engine
