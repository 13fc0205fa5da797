/*
 * Classifies and converts single UTF-16 code units with ICU, and converts whole texts by applying
 * the same functions to unit after unit.
 */
#include "engine/text/Characters.h"

#include <unicode/uchar.h>

namespace engine {

// Category casts ICU's number directly, so both enumerations must have the same order. Samples at
// three positions, the last one included, reveal a shift.
static_assert(static_cast<int>(CharCategory::DecimalDigit) == U_DECIMAL_DIGIT_NUMBER &&
              static_cast<int>(CharCategory::Surrogate) == U_SURROGATE &&
              static_cast<int>(CharCategory::FinalQuote) == U_FINAL_PUNCTUATION);

CharCategory Category(char16_t unit) { return static_cast<CharCategory>(u_charType(unit)); }

bool IsWhiteSpace(char16_t unit) { return u_isUWhiteSpace(unit); }
bool IsLetter(char16_t unit) { return u_isalpha(unit); }

char16_t ToLower(char16_t unit) { return static_cast<char16_t>(u_tolower(unit)); }
char16_t ToUpper(char16_t unit) { return static_cast<char16_t>(u_toupper(unit)); }

// Replaces unit by unit, so the length never changes: "ß" stays "ß" in upper case.
static Text Mapped(const Text& text, char16_t (*map)(char16_t)) {
    if (text.IsEmpty()) return text;
    std::u16string units = text.Units();
    for (char16_t& unit : units) unit = map(unit);
    return Text::FromUnits(units);
}

Text ToLower(const Text& text) { return Mapped(text, ToLower); }
Text ToUpper(const Text& text) { return Mapped(text, ToUpper); }

} // namespace engine
