#include "core/CharUtil.h"

#include "core/Prelude.h"
#include "engine/text/Characters.h"

namespace CharUtil {

static bool Between(char16_t c, char16_t first, char16_t last) { return c >= first && c <= last; }

bool IsHiragana(char16_t c) { return Between(c, 0x3041, 0x30A0) || c == 0x30FC; }
bool IsFullwidthKatakana(char16_t c) {
    return Between(c, 0x30A0, 0x30FF) || Between(c, 0x31F0, 0x31FF) || Between(c, 0x3099, 0x309C);
}
bool IsHalfwidthKatakana(char16_t c) { return Between(c, 0xFF61, 0xFF9F); }
bool IsKatakana(char16_t c) { return IsFullwidthKatakana(c) || IsHalfwidthKatakana(c); }
bool IsKanji(char16_t c) {
    return Between(c, 0x4E00, 0x9FCF) || Between(c, 0xF900, 0xFAFF) || Between(c, 0x3400, 0x4DBF);
}
bool IsHangul(char16_t c) {
    return Between(c, 0x1100, 0x11FF) || Between(c, 0x302E, 0x302F) || Between(c, 0x3130, 0x318F) ||
           Between(c, 0x3200, 0x321E) || Between(c, 0xA960, 0xA97F) || Between(c, 0xAC00, 0xD7FF) ||
           Between(c, 0xFFA0, 0xFFDF);
}
bool IsDigit(char16_t c) { return Category(c) == CharCategory::DecimalDigit; }
bool IsNumber(char16_t c) {
    const CharCategory category = Category(c);
    return category == CharCategory::DecimalDigit || category == CharCategory::LetterNumber ||
           category == CharCategory::OtherNumber;
}
bool IsLatinLetter(char16_t c) {
    const CharCategory category = Category(c);
    return category == CharCategory::UppercaseLetter || category == CharCategory::LowercaseLetter;
}
bool IsLetterlikeSymbol(char16_t c) { return Between(c, 0x2100, 0x214F); }
bool IsAsciiPrintable(char16_t c) { return Between(c, 0x20, 0x7E); }
bool IsHalfwidth(char16_t c) { return c <= 0x80 || IsLatinLetter(c) || IsHalfwidthKatakana(c); }
bool IsOtherPermission(char16_t c) { return c == 0x3005; } // the iteration mark, which repeats a kanji

} // namespace CharUtil
