#pragma once

#include "engine/values/Dict.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

namespace engine {

// Any value of JSON or MessagePack, for data that has no record. It never changes, so copies cost nothing.
//     for (const JsonValue& user : Json::Parse(answer)["data"].Items()) names.Add(user["name"].ToText());
class JsonValue {
public:
    enum class Kind : uint8_t { Null, Bool, Int, UInt, Double, Text, List, Dict }; // UInt beyond the largest Int

    JsonValue() = default;
    JsonValue(std::nullptr_t) {}
    JsonValue(bool value) : m_Kind(Kind::Bool), m_Int(value) {}
    template <class T>
    requires std::is_integral_v<T> JsonValue(T value)
        : m_Kind(std::is_unsigned_v<T> && static_cast<int64_t>(value) < 0 ? Kind::UInt : Kind::Int),
          m_Int(static_cast<int64_t>(value)) {}
    JsonValue(double value) : m_Kind(Kind::Double), m_Double(value) {}
    JsonValue(const char* value) : JsonValue(Text(value)) {}
    // An absent text, list or dictionary is Null.
    JsonValue(Text value);
    JsonValue(List<JsonValue> items);
    JsonValue(Dict<Text, JsonValue> members);

    Kind GetKind() const { return m_Kind; }
    bool IsNull() const { return m_Kind == Kind::Null; }

    // A member or an item. What is missing is Null, and so is all that is asked of Null.
    const JsonValue& operator[](std::string_view key) const;
    const JsonValue& operator[](int index) const;
    // Empty for other kinds.
    const List<JsonValue>& Items() const;
    const Dict<Text, JsonValue>& Members() const;

    // The value as a number or flag, or the other one when it is none of that kind.
    int64_t ToInt(int64_t otherwise = 0) const;
    uint64_t ToUInt(uint64_t otherwise = 0) const;
    double ToDouble(double otherwise = 0) const;
    bool ToBool(bool otherwise = false) const;
    // A text as it is, numbers and flags written out, and "" for the rest.
    Text ToText() const;

    friend bool operator==(const JsonValue& a, const JsonValue& b);

private:
    Kind m_Kind = Kind::Null;
    union {
        int64_t m_Int = 0;
        double m_Double;
    };
    detail::SharedOwner m_Content; // of a text, list or dictionary
};

} // namespace engine
