/*
 * Converts between the stored UTF-8 bytes and UTF-16 code units, and replaces parts of a text.
 * Units and Length16 decode through NextPoint, FromUnits encodes through AppendPoint, and Slice16
 * goes through both. Malformed input doesn't fail in either direction but becomes U+FFFD. Replace
 * works on the bytes alone and needs no decoding.
 */
#include "engine/values/Text.h"

#include "engine/values/Error.h"
#include "engine/values/Utf8.h"

namespace engine {

// A null pointer gives a null text, while "" gives one that is present but empty.
Text::Text(const char* value) : m_Present(value != nullptr) {
    if (value) m_Value = value;
}
Text::Text(std::string value) : m_Value(std::move(value)), m_Present(true) {}
Text::Text(std::string_view value) : m_Value(value), m_Present(true) {}
Text::Text(const Text&) = default;
Text::Text(Text&&) noexcept = default;
Text& Text::operator=(const Text&) = default;
Text& Text::operator=(Text&&) noexcept = default;
Text::~Text() = default;

namespace {

// Reads one code point and advances. Each invalid byte counts as U+FFFD.
char32_t NextPoint(std::string_view bytes, size_t& at) {
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(bytes[i]); };
    const unsigned char lead = byte(at++);
    if (lead < 0x80) return lead;
    // The number of bytes that follow the lead. 0x80 to 0xC1 and those from 0xF5 can't start a
    // valid sequence, so they get 0 and are rejected below.
    const int more = lead >= 0xF0 && lead < 0xF5   ? 3
                     : lead >= 0xE0 && lead < 0xF0 ? 2
                     : lead >= 0xC2 && lead < 0xE0 ? 1
                                                   : 0;
    if (more == 0 || at + more > bytes.size()) return 0xFFFD;
    // Keeps the payload bits of the lead: 5, 4 or 3 of them for 1, 2 or 3 more bytes. For E2 82
    // AC, the lead gives 2, then the loop makes 0x82 and 0x20AC.
    char32_t point = lead & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        // On failure only the lead has been consumed, so the next call reads the following byte as
        // a new lead, and a valid character there isn't lost.
        if ((byte(at + i) & 0xC0) != 0x80) return 0xFFFD;
        point = point << 6 | (byte(at + i) & 0x3F);
    }
    // Rejects points written with more bytes than they need and those above the Unicode limit; the
    // next line also rejects surrogates.
    const bool tooLong = (more == 2 && point < 0x800) || (more == 3 && (point < 0x10000 || point > 0x10FFFF));
    if (tooLong || (point >= 0xD800 && point < 0xE000)) return 0xFFFD;
    at += more;
    return point;
}

bool IsHigh(char16_t unit) { return unit >= 0xD800 && unit < 0xDC00; }
bool IsLow(char16_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

} // namespace

void AppendPoint(std::string& bytes, char32_t point) {
    if (point < 0x80) {
        bytes += static_cast<char>(point);
        return;
    }
    const int more = point < 0x800 ? 1 : point < 0x10000 ? 2 : 3;
    static constexpr unsigned char Leads[] = {0, 0xC0, 0xE0, 0xF0};
    // The lead holds the topmost bits, and each following byte takes 6 more. 0x20AC has more = 2
    // and becomes E2 82 AC.
    bytes += static_cast<char>(Leads[more] | point >> (6 * more));
    for (int i = more - 1; i >= 0; --i) bytes += static_cast<char>(0x80 | (point >> (6 * i) & 0x3F));
}

std::u16string Text::Units() const {
    std::u16string units;
    units.reserve(m_Value.size());
    for (size_t at = 0; at < m_Value.size();) {
        const char32_t point = NextPoint(m_Value, at);
        if (point < 0x10000) {
            units += static_cast<char16_t>(point);
        } else {
            // 0xD7C0 is 0xD800 less 0x40, which subtracts the 0x10000 offset after the shift.
            // U+1F600 becomes D83D DE00.
            units += static_cast<char16_t>(0xD7C0 + (point >> 10));
            units += static_cast<char16_t>(0xDC00 + (point & 0x3FF));
        }
    }
    return units;
}

size_t Text::Length16() const {
    size_t length = 0;
    // Counts as Units would, but without building the string.
    for (size_t at = 0; at < m_Value.size();) length += NextPoint(m_Value, at) < 0x10000 ? 1 : 2;
    return length;
}

Text Text::Slice16(size_t start, size_t count) const {
    const std::u16string units = Units();
    // A start equal to the length is allowed and gives an empty text.
    if (start > units.size()) ThrowIndex(static_cast<long long>(start), units.size());
    std::u16string_view part = std::u16string_view(units).substr(start, count);
    if (!part.empty() && IsLow(part.front())) part.remove_prefix(1);
    if (!part.empty() && IsHigh(part.back())) part.remove_suffix(1);
    return FromUnits(part);
}

Text Text::FromUnits(std::u16string_view units) {
    std::string bytes;
    bytes.reserve(units.size());
    for (size_t i = 0; i < units.size(); ++i) {
        const char16_t unit = units[i];
        if (IsHigh(unit) && i + 1 < units.size() && IsLow(units[i + 1])) {
            AppendPoint(bytes, 0x10000 + ((unit - 0xD800) << 10) + (units[++i] - 0xDC00));
        } else {
            AppendPoint(bytes, IsHigh(unit) || IsLow(unit) ? 0xFFFD : unit);
        }
    }
    return Text(std::move(bytes));
}

Text Text::Replace(std::string_view part, std::string_view with) const {
    // An empty part would be found at the same position again and again, so the loop would never
    // end.
    if (part.empty()) return *this;
    std::string result;
    size_t from = 0;
    for (size_t at; (at = m_Value.find(part, from)) != std::string::npos; from = at + part.size())
        result.append(m_Value, from, at - from).append(with);
    // The part isn't empty, so from is still 0 only if nothing was found. Returning the text
    // itself keeps a null text null.
    if (from == 0) return *this;
    return Text(result.append(m_Value, from));
}

} // namespace engine
