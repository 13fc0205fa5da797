#include "core/Decimal.h"

namespace {

constexpr int MostDecimals = 28;
constexpr std::string_view Largest = "79228162514264337593543950335"; // 2^96 - 1

// These functions calculate with texts of digits, the highest digit first. Texts of equal length compare like their
// numbers.
std::string WithoutZeros(const std::string& digits) {
    return digits.substr(std::min(digits.find_first_not_of('0'), digits.size()));
}

void MakeEquallyLong(std::string& a, std::string& b) {
    const size_t length = std::max(a.size(), b.size());
    a.insert(0, length - a.size(), '0');
    b.insert(0, length - b.size(), '0');
}

std::string Sum(std::string a, std::string b) {
    MakeEquallyLong(a, b);
    int carry = 0;
    for (size_t i = a.size(); i-- > 0;) {
        const int sum = a[i] - '0' + b[i] - '0' + carry;
        a[i] = static_cast<char>('0' + sum % 10);
        carry = sum / 10;
    }
    return carry ? "1" + a : a;
}

// Subtracts b from a, which must not be smaller.
std::string Difference(std::string a, std::string b) {
    MakeEquallyLong(a, b);
    int borrowed = 0;
    for (size_t i = a.size(); i-- > 0;) {
        const int difference = a[i] - b[i] - borrowed;
        borrowed = difference < 0;
        a[i] = static_cast<char>('0' + difference + 10 * borrowed);
    }
    return a;
}

std::string Rounded(const std::string& digits, size_t dropped) {
    if (dropped == 0) return digits;
    if (dropped > digits.size()) return "0";
    std::string kept = "0" + digits.substr(0, digits.size() - dropped);
    const std::string rest = digits.substr(digits.size() - dropped), half = "5" + std::string(dropped - 1, '0');
    const bool odd = (kept.back() - '0') % 2 != 0;
    return rest > half || (rest == half && odd) ? Sum(kept, "1") : kept;
}

} // namespace

Decimal Decimal::FromDigits(bool negative, std::string digits, int decimals) {
    digits = WithoutZeros(digits);
    for (int dropped = std::max(0, decimals - MostDecimals); dropped <= decimals; ++dropped) {
        const std::string rounded = WithoutZeros(Rounded(digits, dropped));
        if (rounded.size() > Largest.size() || (rounded.size() == Largest.size() && rounded > Largest)) continue;
        Decimal number;
        number.m_Negative = negative && !rounded.empty();
        number.m_Decimals = static_cast<uint8_t>(decimals - dropped);
        for (const char digit : rounded) number.m_Digits = number.m_Digits * 10 + (digit - '0');
        return number;
    }
    ThrowError(ErrorKind::Overflow, "a decimal number that is too large");
}

std::string Decimal::DigitsWith(int decimals) const {
    std::string digits;
    for (unsigned __int128 rest = m_Digits; rest > 0; rest /= 10)
        digits += static_cast<char>('0' + static_cast<int>(rest % 10));
    std::reverse(digits.begin(), digits.end());
    return digits.append(decimals - m_Decimals, '0');
}

Nullable<Decimal> Decimal::Parse(std::string_view text) {
    const auto isBlank = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
    while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);

    std::string digits;
    int decimals = -1; // -1 before the point
    for (const char c : text) {
        if (c >= '0' && c <= '9') {
            digits += c;
            if (decimals >= 0) ++decimals;
        } else if (c == '.' && decimals < 0) {
            decimals = 0;
        } else if (c != ',' || decimals >= 0 || digits.empty()) {
            return {};
        }
    }
    if (digits.empty()) return {};
    try {
        return FromDigits(negative, digits, std::max(decimals, 0));
    } catch (const Error&) {
        return {};
    }
}

Text Decimal::ToString() const {
    std::string digits = DigitsWith(m_Decimals);
    if (digits.size() <= m_Decimals) digits.insert(0, m_Decimals + 1 - digits.size(), '0');
    if (m_Decimals > 0) digits.insert(digits.size() - m_Decimals, ".");
    return (m_Negative ? "-" : "") + digits;
}

Decimal Decimal::Truncated() const {
    Decimal whole = *this;
    for (; whole.m_Decimals > 0; --whole.m_Decimals) whole.m_Digits /= 10;
    whole.m_Negative = m_Negative && whole.m_Digits > 0;
    return whole;
}

Decimal Decimal::operator-() const {
    Decimal negated = *this;
    negated.m_Negative = !m_Negative && m_Digits > 0;
    return negated;
}

Decimal operator+(const Decimal& a, const Decimal& b) {
    const int decimals = std::max(a.m_Decimals, b.m_Decimals);
    std::string first = a.DigitsWith(decimals), second = b.DigitsWith(decimals);
    if (a.m_Negative == b.m_Negative) return Decimal::FromDigits(a.m_Negative, Sum(first, second), decimals);
    MakeEquallyLong(first, second);
    return first >= second ? Decimal::FromDigits(a.m_Negative, Difference(first, second), decimals)
                           : Decimal::FromDigits(b.m_Negative, Difference(second, first), decimals);
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
    if (a.m_Negative != b.m_Negative) return b.m_Negative <=> a.m_Negative;
    const int decimals = std::max(a.m_Decimals, b.m_Decimals);
    std::string first = a.DigitsWith(decimals), second = b.DigitsWith(decimals);
    MakeEquallyLong(first, second);
    return a.m_Negative ? second <=> first : first <=> second;
}
