#pragma once

#include "engine/values/Text.h"

#include <concepts>
#include <cstdint>
#include <initializer_list>

namespace engine {

class DateTime;

// An argument of Format: a whole or real number, bool, text or date. It refers to texts without copying them.
// Enumerations must be passed as EnumName() or as a number.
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
    // The bits of the number; a negative one is sign-extended to 64 bits.
    uint64_t Integer() const { return m_Integer; }
    // The size of the integer type in bytes.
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

// Replaces numbered placeholders: Format("{0:D3} of {1,5}", 7, total). Braces are written as {{ and }}. Throws if a
// placeholder is malformed or has no argument.
//     D5      whole numbers, filled with zeros          X4, x4  hexadecimal
//     F2, N2  decimals, without and with grouping       G7      so many digits at most
//     "00", "#,0", "0.0#"                               digits as drawn
//     "yyyy/MM/dd HH:mm:ss"                             dates, also ddd, MMM, fff, tt and 'quoted' letters
// Without a format, real numbers get the fewest digits that read back as the same number. Rounding is half to even.
template <class... Arguments>
Text Format(std::string_view format, const Arguments&... arguments) {
    return FormatAll(format, {FormatArgument(arguments)...});
}

// Formats a single value: ToText(id, "D5").
Text ToText(const FormatArgument& value, std::string_view format = {});

} // namespace engine
