#include "text/NGWordManager.h"

#include "engine/text/Characters.h"
#include "text/NGWordList.h"
#include "text/ShiftJis.h"

namespace {

// The full-width katakana for the half-width ones from U+FF66 to U+FF9F.
constexpr std::u16string_view kana_tbl =
    u"ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン"
    u"゛゜";
static_assert(kana_tbl.size() == 58);

// Splits a text at normal spaces only.
std::vector<std::u16string_view> WordsOf(std::u16string_view text) {
    std::vector<std::u16string_view> words;
    for (size_t start = 0; (start = text.find_first_not_of(u' ', start)) != text.npos;) {
        const size_t end = std::min(text.find(u' ', start), text.size());
        words.push_back(text.substr(start, end - start));
        start = end;
    }
    return words;
}

// True if the name contains the entry's words in a row. Searches in one pass: a word that ends a partial match isn't
// tried as the beginning of another one.
bool ContainsWords(const std::vector<std::u16string_view>& name, const std::vector<std::u16string_view>& entry) {
    if (entry.empty()) return false;
    size_t matched = 0;
    for (const std::u16string_view word : name) {
        matched = word == entry[matched] ? matched + 1 : 0;
        if (matched == entry.size()) return true;
    }
    return false;
}

} // namespace

bool NGWordManager::Contains(const Text& word) { return Contains(word, NGWordList()); }

bool NGWordManager::Contains(const Text& word, const List<Text>& forbidden) {
    const std::u16string name = convertComparisonWord(word);
    if (!isSingleMode(name)) {
        for (const Text& entry : forbidden)
            if (name.find(convertComparisonWord(entry)) != name.npos) return true;
        return false;
    }
    const std::vector<std::u16string_view> words = WordsOf(name);
    for (const Text& entry : forbidden)
        if (ContainsWords(words, WordsOf(convertComparisonWord(entry)))) return true;
    return false;
}

std::u16string NGWordManager::convertComparisonWord(const Text& word) {
    std::u16string units = word.Units();
    for (char16_t& unit : units) unit = ToLower(unit);
    return convert(std::move(units));
}

// Converts full-width letters to ASCII, and half-width katakana and hiragana to full-width katakana. The length stays
// the same.
std::u16string NGWordManager::convert(std::u16string str) {
    for (size_t i = 0; i < str.size(); ++i) {
        char16_t& c = str[i];
        if (UnicodeInSarrogate(c)) ++i;
        else if (UnicodeInWideAlpa(c)) c -= 0xFEE0;
        else if (UnicodeInHalfKatakana(c)) c = kana_tbl[c - 0xFF66];
        else if (UnicodeInHiragana(c)) c += 0x60;
    }
    return str;
}

// True if more than half of the characters take a single byte in Shift_JIS.
bool NGWordManager::isSingleMode(std::u16string_view word) {
    const size_t single =
        std::count_if(word.begin(), word.end(), [](char16_t unit) { return ShiftJisBytes(unit) == 1; });
    return 2 * single > word.size();
}
