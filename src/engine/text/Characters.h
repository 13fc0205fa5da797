#pragma once

#include "engine/values/Text.h"

#include <cstdint>

namespace engine {

// The category of a UTF-16 code unit by the Unicode standard. Halves of surrogate pairs count as surrogates.
enum class CharCategory : uint8_t {
    Unassigned,
    UppercaseLetter,
    LowercaseLetter,
    TitlecaseLetter,
    ModifierLetter,
    OtherLetter,
    NonSpacingMark,
    EnclosingMark,
    SpacingMark,
    DecimalDigit,
    LetterNumber,
    OtherNumber,
    SpaceSeparator,
    LineSeparator,
    ParagraphSeparator,
    Control,
    Format,
    PrivateUse,
    Surrogate,
    DashPunctuation,
    OpenPunctuation,
    ClosePunctuation,
    ConnectorPunctuation,
    OtherPunctuation,
    MathSymbol,
    CurrencySymbol,
    ModifierSymbol,
    OtherSymbol,
    InitialQuote,
    FinalQuote,
};
CharCategory Category(char16_t unit);

bool IsWhiteSpace(char16_t unit);
bool IsLetter(char16_t unit);

// Converts one code unit to lower case, independently of the language.
char16_t ToLower(char16_t unit);
char16_t ToUpper(char16_t unit);
Text ToLower(const Text& text);
Text ToUpper(const Text& text);

} // namespace engine
