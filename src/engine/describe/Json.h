#pragma once

#include "engine/describe/Describe.h"
#include "engine/describe/JsonValue.h"

#include <concepts>

namespace engine {

// Described values as JSON text:
//     Text text = Json::Write(request, Json::Form::WithoutAbsent);
//     auto answer = Json::Read<LoginAnswer>(text);
// Fields stand in the order of the description. On reading unknown ones are ignored, and missing ones keep the value
// that the constructor gave them.
namespace Json {

enum class Form {
    Full,          // absent texts and containers are written as empty ones, absent records as null
    WithoutAbsent, // the fields of the record itself are left out when they are absent
    Indented,      // Full, for people to read
};

// Fills the fields that lead to scene objects and assets.
class References {
public:
    virtual void Read(const TypeInfo& type, void* field, const JsonValue& value) = 0;

protected:
    ~References() = default;
};

Text Write(const TypeInfo& type, const void* value, Form form = Form::Full);
Text Write(const JsonValue& value);
// Throws for text that is no JSON, with the line.
JsonValue Parse(std::string_view text);
// Throws for a value that does not fit, with the field.
void Read(const TypeInfo& type, void* value, const JsonValue& from, References* references = nullptr);

template <class T>
Text Write(const T& value, Form form = Form::Full) {
    return Write(TypeOf<T>, &value, form);
}
template <class T, std::same_as<JsonValue> Value>
T Read(const Value& from) {
    T value{};
    Read(TypeOf<T>, &value, from);
    return value;
}
template <class T>
T Read(std::string_view text) {
    return Read<T>(Parse(text));
}

} // namespace Json

} // namespace engine
