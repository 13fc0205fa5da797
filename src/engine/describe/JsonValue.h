#pragma once

#include "engine/values/Dict.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

namespace engine {

// Any value of JSON or MessagePack, for data without a record. It is immutable, so copies are cheap.
//     for (const JsonValue& user : Json::Parse(answer)["data"].Items()) names.Add(user["name"].ToText());
class JsonValue {
public:
    // UInt is only used for numbers beyond the largest Int
    enum class Kind : uint8_t { Null, Bool, Int, UInt, Double, Text, List, Dict };

    JsonValue() = default;
    JsonValue(std::nullptr_t) {}
    JsonValue(bool value) : m_Kind(Kind::Bool), m_Int(value) {}
    template <class T>
    requires std::is_integral_v<T> JsonValue(T value)
        : m_Kind(std::is_unsigned_v<T> && static_cast<int64_t>(value) < 0 ? Kind::UInt : Kind::Int),
          m_Int(static_cast<int64_t>(value)) {}
    JsonValue(double value) : m_Kind(Kind::Double), m_Double(value) {}
    JsonValue(const char* value) : JsonValue(Text(value)) {}
    // A null text, list or dictionary becomes Null.
    JsonValue(Text value);
    JsonValue(List<JsonValue> items);
    JsonValue(Dict<Text, JsonValue> members);

    Kind GetKind() const { return m_Kind; }
    bool IsNull() const { return m_Kind == Kind::Null; }

    // Returns a member or an item. If it is missing, returns Null, whose members are Null, too.
    const JsonValue& operator[](std::string_view key) const;
    const JsonValue& operator[](int index) const;
    // Returns the items of a list; empty for other kinds.
    const List<JsonValue>& Items() const;
    const Dict<Text, JsonValue>& Members() const;

    // Returns the value as a number or flag, or "otherwise" if it is of another kind or doesn't fit.
    int64_t ToInt(int64_t otherwise = 0) const;
    uint64_t ToUInt(uint64_t otherwise = 0) const;
    double ToDouble(double otherwise = 0) const;
    bool ToBool(bool otherwise = false) const;
    // Returns a text as it is, numbers and flags as text, and "" for other kinds.
    Text ToText() const;

    friend bool operator==(const JsonValue& a, const JsonValue& b);

private:
    Kind m_Kind = Kind::Null;
    union {
        int64_t m_Int = 0;
        double m_Double;
    };
    detail::SharedOwner m_Content; // the text, list or dictionary
};

} // namespace engine
