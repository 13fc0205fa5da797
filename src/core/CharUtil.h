#pragma once

// Classifies the UTF-16 units of names that players enter.
namespace CharUtil {

bool IsHiragana(char16_t c);
bool IsFullwidthKatakana(char16_t c);
bool IsHalfwidthKatakana(char16_t c);
bool IsKatakana(char16_t c);
bool IsKanji(char16_t c);
bool IsHangul(char16_t c);
bool IsDigit(char16_t c);
bool IsNumber(char16_t c);
// True for upper- and lower-case letters of any script that has capitals.
bool IsLatinLetter(char16_t c);
bool IsLetterlikeSymbol(char16_t c);
bool IsAsciiPrintable(char16_t c);
bool IsHalfwidth(char16_t c);
bool IsOtherPermission(char16_t c);

} // namespace CharUtil
