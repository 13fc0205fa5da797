#pragma once

#include "engine/describe/JsonValue.h"

#include <string>

namespace engine {

// Variants of JSON text, which differ in how plain values are written.
enum class JsonText {
    Records, // strict JSON, numbers in the shortest form that reads back the same
    Packed,  // as converted from MessagePack: 15 digits, and control characters such as 0x01 stay as they are
};

void AppendString(std::string& text, std::string_view value, JsonText form);
void AppendJson(std::string& text, int64_t value);
void AppendJson(std::string& text, uint64_t value);
void AppendJson(std::string& text, float value);
void AppendJson(std::string& text, double value, JsonText form);
// Appends the value and everything in it.
void AppendJson(std::string& text, const JsonValue& value, JsonText form);

// Formats a date for JSON, always in UTC.
std::string DateToJson(DateTime date);
Nullable<DateTime> DateFromJson(std::string_view text);

} // namespace engine
