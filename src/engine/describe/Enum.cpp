#include "engine/describe/Enum.h"

#include <charconv>
#include <mutex>

namespace engine {

namespace {

// Parses the list of an enumeration as written in the source: "Up = 0, Down, Left = Up + 10".
class ListReader {
public:
    ListReader(const char* name, std::string_view list) : m_Name(name), m_Rest(list) {}

    std::vector<EnumEntry> Read() {
        uint64_t next = 0;
        while (SkipBlanks(), !m_Rest.empty()) {
            const std::string_view name = Word();
            if (name.empty()) Fail();
            if (Take("=")) next = Or();
            m_Entries.push_back({name, static_cast<int64_t>(next++)});
            if (!Take(",") && !m_Rest.empty()) Fail();
        }
        return std::move(m_Entries);
    }

private:
    [[noreturn]] void Fail() {
        throw Error(ErrorKind::Format, "enumeration " + std::string(m_Name) + ": can't read the value at \"" +
                                           std::string(m_Rest.substr(0, 40)) + "\"");
    }
    void SkipBlanks() {
        while (!m_Rest.empty() && (m_Rest[0] == ' ' || m_Rest[0] == '\t' || m_Rest[0] == '\n')) m_Rest.remove_prefix(1);
    }
    bool Take(std::string_view sign) {
        SkipBlanks();
        if (!m_Rest.starts_with(sign)) return false;
        m_Rest.remove_prefix(sign.size());
        return true;
    }
    std::string_view Word() {
        SkipBlanks();
        size_t length = 0;
        const auto belongs = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '\'' || c >= 0x80; };
        while (length < m_Rest.size() && belongs(m_Rest[length])) ++length;
        const std::string_view word = m_Rest.substr(0, length);
        m_Rest.remove_prefix(length);
        return word;
    }

    uint64_t Or() {
        uint64_t value = And();
        while (Take("|")) value |= And();
        return value;
    }
    uint64_t And() {
        uint64_t value = Shift();
        while (Take("&")) value &= Shift();
        return value;
    }
    uint64_t Shift() {
        uint64_t value = Sum();
        while (Take("<<")) value <<= Sum() & 63;
        return value;
    }
    uint64_t Sum() {
        uint64_t value = Product();
        for (;;) {
            if (Take("+")) value += Product();
            else if (Take("-")) value -= Product();
            else return value;
        }
    }
    uint64_t Product() {
        uint64_t value = Single();
        while (Take("*")) value *= Single();
        return value;
    }
    uint64_t Single() {
        if (Take("-")) return -Single();
        if (Take("~")) return ~Single();
        if (Take("(")) {
            const uint64_t value = Or();
            if (!Take(")")) Fail();
            return value;
        }
        const std::string_view word = Word();
        if (!word.empty() && std::isdigit(static_cast<unsigned char>(word[0]))) return Number(word);
        for (const EnumEntry& entry : m_Entries)
            if (entry.Name.View() == word) return static_cast<uint64_t>(entry.Value);
        m_Rest = {word.data(), m_Rest.data() + m_Rest.size()};
        Fail();
    }
    uint64_t Number(std::string_view word) {
        std::string digits;
        for (const char c : word)
            if (c != '\'') digits += c;
        int base = 10;
        size_t start = 0;
        if (digits.size() > 1 && digits[0] == '0') {
            const char mark = digits[1] | 0x20;
            base = mark == 'x' ? 16 : mark == 'b' ? 2 : 8;
            start = base == 8 ? 1 : 2;
        }
        uint64_t value = 0;
        std::from_chars(digits.data() + start, digits.data() + digits.size(), value, base);
        return value;
    }

    const char* m_Name;
    std::string_view m_Rest;
    std::vector<EnumEntry> m_Entries;
};

} // namespace

const List<EnumEntry>& EnumInfo::Build() const {
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
    if (const List<EnumEntry>* entries = m_Entries.load(std::memory_order_acquire)) return *entries;

    auto* entries = new List<EnumEntry>(List<EnumEntry>::Empty()); // lives as long as the program
    for (EnumEntry& entry : ListReader(m_Source.Name, m_Source.List).Read()) {
        if (entry.Name.EndsWith("_")) entry.Name = entry.Name.View().substr(0, entry.Name.Size() - 1);
        // Truncates the value to the enumeration's own type: ~0 is 4294967295 for an unsigned type of 32 bits.
        const int unused = 64 - 8 * m_Size;
        const uint64_t bits = static_cast<uint64_t>(entry.Value) << unused;
        entry.Value = m_Signed ? static_cast<int64_t>(bits) >> unused : static_cast<int64_t>(bits >> unused);
        entries->Add(std::move(entry));
    }
    entries->Sort([](const EnumEntry& a, const EnumEntry& b) {
        return static_cast<uint64_t>(a.Value) < static_cast<uint64_t>(b.Value);
    });
    m_Entries.store(entries, std::memory_order_release);
    return *entries;
}

Text EnumInfo::NameOf(int64_t value) const {
    const List<EnumEntry>& entries = Entries();
    const EnumEntry* end = entries.Data() + entries.Count();
    const EnumEntry* found = std::lower_bound(entries.Data(), end, value, [](const EnumEntry& entry, int64_t wanted) {
        return static_cast<uint64_t>(entry.Value) < static_cast<uint64_t>(wanted);
    });
    if (found != end && found->Value == value) return found->Name;
    return m_Signed ? std::to_string(value) : std::to_string(static_cast<uint64_t>(value));
}

Nullable<int64_t> EnumInfo::Parse(std::string_view text) const {
    for (const EnumEntry& entry : Entries())
        if (entry.Name.View() == text) return entry.Value;
    const auto number = [&]<class T>(T value) -> Nullable<int64_t> {
        const char* end = text.data() + text.size();
        const auto [stop, error] = std::from_chars(text.data(), end, value);
        if (error != std::errc() || stop != end) return nullptr;
        const int unused = 64 - 8 * m_Size;
        if (static_cast<T>(static_cast<T>(static_cast<uint64_t>(value) << unused) >> unused) != value) return nullptr;
        return static_cast<int64_t>(value);
    };
    return m_Signed ? number(int64_t()) : number(uint64_t());
}

} // namespace engine
