/*
 * Appends single values and whole JsonValue trees to a string as JSON, and converts dates from and
 * to their JSON text. The writer of described records and JsonValue::ToText build on these
 * functions. The overload for JsonValue calls the others and itself for nested values, and passes
 * the form down to texts and doubles, the only kinds it affects.
 */
#include "engine/describe/JsonText.h"

#include "engine/describe/AnyValue.h"
#include "engine/text/DateFormat.h"
#include "engine/text/Dates.h"

#include <charconv>
#include <cmath>

namespace engine {

namespace {

constexpr std::string_view DatePattern = "yyyy-MM-dd'T'HH:mm:ss'Z'";
constexpr std::string_view ExactDatePattern = "yyyy-MM-dd'T'HH:mm:ss.fffffff'Z'";

template <class T, class... Form>
void AppendNumber(std::string& text, T value, Form... form) {
    // The result of to_chars isn't checked for errors, so the buffer must hold the longest number:
    // 20 characters for an integer, 24 for a double in its shortest form.
    char digits[40];
    text.append(digits, std::to_chars(digits, digits + sizeof(digits), value, form...).ptr);
}

} // namespace

void AppendString(std::string& text, std::string_view value, JsonText form) {
    text += '"';
    size_t plain = 0;
    for (size_t i = 0; i < value.size(); ++i) {
        // Without the cast, bytes of UTF-8 characters could be negative and be taken for control
        // characters.
        const auto sign = static_cast<unsigned char>(value[i]);
        if (sign >= 0x20 && sign != '"' && sign != '\\') continue;
        const char* names = "btn\0fr"; // the letters for characters 8 to 13
        // A tab is 9, so names[1] gives t. Character 11 has no letter and gets 0, like the control
        // characters outside of 8 to 13.
        const char name = sign == '"' || sign == '\\' ? sign : sign >= 8 && sign <= 13 ? names[sign - 8] : 0;
        // Leaves "plain" where it is, so the character is copied with the run around it.
        if (!name && form == JsonText::Packed) continue;
        text.append(value, plain, i - plain);
        plain = i + 1;
        text += '\\';
        if (name) {
            text += name;
        } else {
            text += sign < 16 ? "u000" : "u001";
            text += "0123456789abcdef"[sign & 15];
        }
    }
    text.append(value, plain);
    text += '"';
}

void AppendJson(std::string& text, int64_t value) { AppendNumber(text, value); }
void AppendJson(std::string& text, uint64_t value) { AppendNumber(text, value); }
// Floats have their own overload because the shortest form depends on the type: 0.1f gives 0.1,
// but 0.10000000149011612 as a double.
void AppendJson(std::string& text, float value) {
    if (std::isfinite(value)) AppendNumber(text, value);
    else text += "null";
}

void AppendJson(std::string& text, double value, JsonText form) {
    // JSON has no notation for infinity and NaN.
    if (!std::isfinite(value)) {
        text += "null";
    } else if (form == JsonText::Records) {
        AppendNumber(text, value);
    } else {
        const size_t start = text.size();
        // 0.1 + 0.2 gives 0.3 here, and 0.30000000000000004 as Records. 1e20 becomes 1E+20.
        AppendNumber(text, value, std::chars_format::general, 15);
        // Searches from the start of the number, as the text before it may contain an e.
        const size_t exponent = text.find('e', start);
        if (exponent != text.npos) text[exponent] = 'E';
    }
}

void AppendJson(std::string& text, const JsonValue& value, JsonText form) {
    switch (value.GetKind()) {
        case JsonValue::Kind::Null: text += "null"; break;
        case JsonValue::Kind::Bool: text += value.ToBool() ? "true" : "false"; break;
        case JsonValue::Kind::Int: AppendJson(text, value.ToInt()); break;
        case JsonValue::Kind::UInt: AppendJson(text, value.ToUInt()); break;
        case JsonValue::Kind::Double: AppendJson(text, value.ToDouble(), form); break;
        case JsonValue::Kind::Text: AppendString(text, value.ToText(), form); break;
        case JsonValue::Kind::List: {
            // The first item brings the opening bracket and later ones a comma, so an empty list
            // has to add both brackets at the end.
            char before = '[';
            for (const JsonValue& item : value.Items()) {
                text += before;
                AppendJson(text, item, form);
                before = ',';
            }
            text += value.Items().IsEmpty() ? "[]" : "]";
            break;
        }
        case JsonValue::Kind::Dict: {
            char before = '{';
            for (const auto& member : value.Members()) {
                text += before;
                AppendString(text, member.Key, form);
                text += ':';
                AppendJson(text, member.Value, form);
                before = ',';
            }
            text += value.Members().IsEmpty() ? "{}" : "}";
            break;
        }
    }
}

std::string DateToJson(DateTime date) {
    date = StoredDate(date);
    // The fraction is only written if there is one: half a second past 12:30:00 ends in
    // 12:30:00.5000000Z.
    return FormatDate(date, date.Ticks() % TimeSpan::TicksPerSecond ? ExactDatePattern : DatePattern);
}

Nullable<DateTime> DateFromJson(std::string_view text) {
    Nullable<DateTime> date = ParseDate(text, DatePattern);
    if (!date.HasValue()) date = ParseDate(text, ExactDatePattern);
    // The Z is only a literal in the patterns, so the kind has to be set separately.
    if (date.HasValue()) date = date.Value().WithKind(DateKind::Utc);
    return date;
}

} // namespace engine
