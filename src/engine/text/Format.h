#pragma once

#include "engine/values/Text.h"

#include <concepts>
#include <cstdint>
#include <initializer_list>

namespace engine {

class DateTime;

// A value that can be written into a text: whole and real numbers, flags, texts and dates. It borrows texts.
// Enumerations are written by EnumName() or as a number, so that the call says which.
class FormatArgument {
public:
    enum class Type : uint8_t { Absent, Signed, Unsigned, Flag, Float, Double, Text, Date };

    FormatArgument(std::nullptr_t) {}
    template <std::integral T>
    FormatArgument(T value)
        : m_Type(std::is_same_v<T, bool> ? Type::Flag
                 : std::is_signed_v<T>   ? Type::Signed
                                         : Type::Unsigned),
          m_Size(sizeof(T)),
          m_Integer(static_cast<uint64_t>(value)) {}
    FormatArgument(char) = delete;
    FormatArgument(float value) : m_Type(Type::Float), m_Real(value) {}
    FormatArgument(double value) : m_Type(Type::Double), m_Real(value) {}
    FormatArgument(std::string_view value) : m_Type(Type::Text), m_Text(value) {}
    FormatArgument(const Text& value) : FormatArgument(value.View()) {}
    FormatArgument(const std::string& value) : FormatArgument(std::string_view(value)) {}
    FormatArgument(const char* value) : FormatArgument(std::string_view(value ? value : "")) {}
    FormatArgument(const DateTime& value);

    Type Kind() const { return m_Type; }
    // A negative number fills all 64 bits with its sign.
    uint64_t Integer() const { return m_Integer; }
    // Bytes of a whole number.
    int Size() const { return m_Size; }
    double Real() const { return m_Real; }
    std::string_view View() const { return m_Text; }
    DateTime Date() const;

private:
    Type m_Type = Type::Absent;
    uint8_t m_Size = 0;
    union {
        uint64_t m_Integer = 0;
        double m_Real;
        std::string_view m_Text;
    };
};

Text FormatAll(std::string_view format, std::initializer_list<FormatArgument> arguments);

// Fills in numbered places: Format("{0:D3} of {1,5}", 7, total). A doubled brace stands for itself.
// A malformed place or a missing argument throws.
//     D5      whole numbers, filled with zeros          X4, x4  hexadecimal
//     F2, N2  decimals, without and with grouping       G7      so many digits at most
//     "00", "#,0", "0.0#"                               digits as drawn
//     "yyyy/MM/dd HH:mm:ss"                             dates, also ddd, MMM, fff, tt and 'quoted' letters
// Without a format real numbers take the fewest digits that give them back. Halves go to the even neighbour.
template <class... Arguments>
Text Format(std::string_view format, const Arguments&... arguments) {
    return FormatAll(format, {FormatArgument(arguments)...});
}

// One value by one format: ToText(id, "D5").
Text ToText(const FormatArgument& value, std::string_view format = {});

} // namespace engine
