#pragma once

#include "engine/describe/Describe.h"
#include "engine/describe/JsonValue.h"

#include <concepts>

namespace engine {

// Described values as JSON text:
//     Text text = Json::Write(request, Json::Form::WithoutAbsent);
//     auto answer = Json::Read<LoginAnswer>(text);
// Fields are written in the order of the description. When reading, unknown fields are ignored, and missing ones keep
// the value that the constructor gave them. Fields that can't be null ignore a null.
namespace Json {

enum class Form {
    Full,          // null texts and containers are written as empty ones, null records as null
    WithoutAbsent, // omits fields of the outermost record that are null
    Indented,      // like Full, but readable for people
};

// Resolves the fields that refer to scene objects and assets.
class References {
public:
    virtual void Read(const TypeInfo& type, void* field, const JsonValue& value) = 0;

protected:
    ~References() = default;
};

Text Write(const TypeInfo& type, const void* value, Form form = Form::Full);
Text Write(const JsonValue& value);
// Throws with the line number if the text isn't valid JSON.
JsonValue Parse(std::string_view text);
// Throws with the name of the field if a value doesn't fit.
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
