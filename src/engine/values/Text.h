#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// UTF-8 text that may be null. Null and empty differ under ==, but IsEmpty() is true for both; concatenation treats
// null as empty.
class Text {
public:
    // Copying and similar functions aren't inline: inlined at every use, they would bloat the program.
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* value);
    Text(std::string value);
    Text(std::string_view value);
    Text(const Text& other);
    Text(Text&& other) noexcept;
    Text& operator=(const Text& other);
    Text& operator=(Text&& other) noexcept;
    ~Text();

    bool IsAbsent() const { return !m_Present; }
    bool IsEmpty() const { return m_Value.empty(); }

    // Bytes, not characters.
    size_t Size() const { return m_Value.size(); }
    const std::string& Str() const { return m_Value; }
    std::string_view View() const { return m_Value; }
    operator std::string_view() const { return m_Value; }

    // Returns the text as UTF-16 code units, for the few rules that count them.
    std::u16string Units() const;
    size_t Length16() const;
    // Returns a part by code units. Half a surrogate pair at its ends is left out. Throws if it starts beyond the end.
    Text Slice16(size_t start, size_t count = std::string::npos) const;
    // Half a surrogate pair becomes U+FFFD.
    static Text FromUnits(std::u16string_view units);

    bool Contains(std::string_view part) const { return View().find(part) != std::string_view::npos; }
    bool StartsWith(std::string_view part) const { return View().starts_with(part); }
    bool EndsWith(std::string_view part) const { return View().ends_with(part); }
    Text Replace(std::string_view part, std::string_view with) const;

    void Assign(std::string_view value) {
        m_Value = value;
        m_Present = true;
    }
    Text& operator+=(std::string_view more) {
        m_Value += more;
        m_Present = true;
        return *this;
    }

    // Compares bytes; null comes before empty.
    friend bool operator==(const Text& a, const Text& b) { return a.m_Present == b.m_Present && a.m_Value == b.m_Value; }
    friend std::strong_ordering operator<=>(const Text& a, const Text& b) {
        if (a.m_Present != b.m_Present) return a.m_Present <=> b.m_Present;
        return a.m_Value <=> b.m_Value;
    }
    friend bool operator==(const Text& a, std::string_view b) { return a.m_Present && a.m_Value == b; }
    friend bool operator==(const Text& a, const std::string& b) { return a == std::string_view(b); }
    friend bool operator==(const Text& a, const char* b) { return b ? a.m_Present && a.m_Value == b : !a.m_Present; }

private:
    std::string m_Value;
    bool m_Present = false;
};

inline Text operator+(const Text& a, const Text& b) {
    std::string joined;
    joined.reserve(a.Size() + b.Size());
    joined.append(a.Str()).append(b.Str());
    return Text(std::move(joined));
}
inline Text operator+(const Text& a, const char* b) { return a + Text(b); }
inline Text operator+(const char* a, const Text& b) { return Text(a) + b; }

} // namespace engine

template <>
struct std::hash<engine::Text> {
    size_t operator()(const engine::Text& text) const noexcept { return std::hash<std::string_view>()(text.View()); }
};
