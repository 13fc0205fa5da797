/*
 * Turns JSON text into a tree of JsonValue in a single pass, without a separate list of tokens.
 * Json::Parse makes a Parser for one call, and Whole reads one value and insists that only blanks
 * follow it. Value looks at the next character and hands over to String, Number, Members or Items,
 * and the last two call Value again for what they contain. They share the position m_At, which
 * only moves forward and is left just behind what was read. The first error throws, so there is no
 * partial result.
 */
#include "engine/describe/Json.h"
#include "engine/values/Utf8.h"

#include <charconv>

namespace engine {

namespace {

class Parser {
public:
    explicit Parser(std::string_view text) : m_Begin(text.data()), m_At(m_Begin), m_End(m_Begin + text.size()) {
        // A UTF-8 byte order mark is skipped here, as Value would reject it.
        if (text.starts_with("\xEF\xBB\xBF")) m_At += 3;
    }

    JsonValue Whole() {
        JsonValue value = Value();
        SkipBlanks();
        if (m_At != m_End) Fail("there is more behind the value");
        return value;
    }

private:
    [[noreturn]] void Fail(std::string_view what) const {
        const auto line = std::count(m_Begin, m_At, '\n') + 1;
        throw Error(ErrorKind::Format, "JSON, line " + std::to_string(line) + ": " + std::string(what));
    }
    void SkipBlanks() {
        while (m_At != m_End && (*m_At == ' ' || *m_At == '\n' || *m_At == '\r' || *m_At == '\t')) ++m_At;
    }
    bool Take(char sign) {
        SkipBlanks();
        if (m_At == m_End || *m_At != sign) return false;
        ++m_At;
        return true;
    }
    void Need(char sign) {
        if (!Take(sign)) Fail(std::string("\"") + sign + "\" is missing");
    }
    bool TakeWord(std::string_view word) {
        if (!std::string_view(m_At, m_End - m_At).starts_with(word)) return false;
        m_At += word.size();
        return true;
    }

    JsonValue Value() {
        constexpr int mostNesting = 200;
        SkipBlanks();
        if (m_At == m_End) Fail("a value is missing");
        if (*m_At == '"') return String();
        if (*m_At == '-' || (*m_At >= '0' && *m_At <= '9')) return Number();
        if (TakeWord("null")) return nullptr;
        if (TakeWord("true")) return true;
        if (TakeWord("false")) return false;
        if (*m_At != '{' && *m_At != '[') Fail("this is no value");
        // Nested values use up the stack, so their depth is limited: 200 open brackets are
        // accepted, the 201st fails.
        if (++m_Depth > mostNesting) Fail("too deep a nesting");
        JsonValue value = *m_At++ == '{' ? Members() : Items();
        --m_Depth;
        return value;
    }

    JsonValue Members() {
        auto members = Dict<Text, JsonValue>::Empty();
        if (Take('}')) return members;
        do {
            SkipBlanks();
            if (m_At == m_End || *m_At != '"') Fail("a name is missing");
            Text name = String();
            Need(':');
            members.Put(std::move(name), Value());
        } while (Take(','));
        Need('}');
        return members;
    }

    JsonValue Items() {
        auto items = List<JsonValue>::Empty();
        if (Take(']')) return items;
        do items.Add(Value());
        while (Take(','));
        Need(']');
        return items;
    }

    JsonValue Number() {
        const char* start = m_At;
        const auto digits = [&] {
            const char* first = m_At;
            while (m_At != m_End && *m_At >= '0' && *m_At <= '9') ++m_At;
            if (m_At == first) Fail("a digit is missing");
        };
        const auto at = [&](char a, char b) { return m_At != m_End && (*m_At == a || *m_At == b); };
        if (*m_At == '-') ++m_At;
        // In "01", the number ends after the 0, and the caller then fails at the 1.
        if (at('0', '0')) ++m_At; // no digits may follow a leading 0
        else digits();
        bool isWhole = true;
        if (at('.', '.')) {
            isWhole = false;
            ++m_At;
            digits();
        }
        if (at('e', 'E')) {
            isWhole = false;
            ++m_At;
            if (at('+', '-')) ++m_At;
            digits();
        }
        int64_t number;
        uint64_t large;
        // Tries the integers first: 9223372036854775807 becomes an Int, 9223372036854775808 only
        // fits a UInt, and 18446744073709551616 goes on to become a Double.
        if (isWhole && std::from_chars(start, m_At, number).ec == std::errc()) return number;
        if (isWhole && std::from_chars(start, m_At, large).ec == std::errc()) return large;
        double real = 0;
        // A number that is too small becomes 0.
        if (std::from_chars(start, m_At, real).ec != std::errc() && !IsSmall({start, m_At})) Fail("too large a number");
        return real;
    }

    // from_chars reports the same error for numbers that are too large and too small, so the
    // spelling decides: 1e-400 has a minus behind the e and is small, 1e400 is not. Number has
    // already made sure that a character follows the e.
    static bool IsSmall(std::string_view number) {
        const size_t exponent = number.find_first_of("eE");
        if (exponent != number.npos) return number[exponent + 1] == '-';
        return number.starts_with("0") || number.starts_with("-0");
    }

    Text String() {
        std::string text;
        for (++m_At;;) {
            const char* plain = m_At;
            while (m_At != m_End && *m_At != '"' && *m_At != '\\') ++m_At;
            text.append(plain, m_At);
            if (m_At == m_End) Fail("a text does not end");
            // Steps over the sign in either case: a quote ends the text, a backslash leaves m_At
            // at the character that Escape expects.
            if (*m_At++ == '"') return text;
            if (m_At == m_End) Fail("a text does not end");
            Escape(text);
        }
    }

    void Escape(std::string& text) {
        const char sign = *m_At++;
        switch (sign) {
            case '"':
            case '\\':
            case '/': text += sign; break;
            case 'b': text += '\b'; break;
            case 'f': text += '\f'; break;
            case 'n': text += '\n'; break;
            case 'r': text += '\r'; break;
            case 't': text += '\t'; break;
            case 'u': {
                uint32_t unit = Unit();
                // Characters beyond 0xFFFF come as two escapes: D83D and DE00 give 0x10000 + (0x3D
                // << 10) + 0x200 = 0x1F600.
                if (unit >= 0xD800 && unit <= 0xDBFF && TakeWord("\\u")) {
                    const uint32_t second = Unit();
                    if (second >= 0xDC00 && second <= 0xDFFF) {
                        AppendCharacter(text, 0x10000 + ((unit - 0xD800) << 10) + (second - 0xDC00));
                        break;
                    }
                    // The second escape is already consumed, so its unit must be kept and appended
                    // after the unpaired first one.
                    AppendCharacter(text, unit);
                    unit = second;
                }
                AppendCharacter(text, unit);
                break;
            }
            default: Fail("an unknown escape");
        }
    }

    uint32_t Unit() {
        uint32_t unit = 0;
        // Comparing the end pointer demands four hexadecimal digits: 12G4 stops after two and
        // fails.
        if (m_End - m_At < 4 || std::from_chars(m_At, m_At + 4, unit, 16).ptr != m_At + 4) Fail("an unknown escape");
        m_At += 4;
        return unit;
    }

    static void AppendCharacter(std::string& text, uint32_t character) {
        const bool isHalf = character >= 0xD800 && character <= 0xDFFF; // half of a surrogate pair
        // UTF-8 has no form for half a pair, so the replacement character takes its place.
        AppendPoint(text, isHalf ? 0xFFFD : character);
    }

    // Must stay declared before m_At, whose initializer reads it.
    const char* m_Begin;
    const char* m_At;
    const char* m_End;
    int m_Depth = 0;
};

} // namespace

JsonValue Json::Parse(std::string_view text) { return Parser(text).Whole(); }

} // namespace engine
