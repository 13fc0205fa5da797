#pragma once

#include "core/Prelude.h"

// Finds forbidden words in players' names.
class NGWordManager {
public:
    // True if a name contains a forbidden word. In mostly Latin or Korean names, only whole words count, so that
    // harmless words may contain a forbidden one. Other names have no spaces, so every occurrence counts.
    static bool Contains(const Text& word);

private:
    friend class NGWordManagerTest;

    static bool Contains(const Text& word, const List<Text>& forbidden);
    static std::u16string convertComparisonWord(const Text& word);
    static std::u16string convert(std::u16string str);
    static bool isSingleMode(std::u16string_view word);

    static bool UnicodeInSarrogate(char16_t c) { return c >= 0xD800 && c <= 0xDBFF; }
    static bool UnicodeInWideAlpa(char16_t c) { return c >= 0xFF01 && c <= 0xFF5A; }
    static bool UnicodeInHalfKatakana(char16_t c) { return c >= 0xFF66 && c <= 0xFF9F; }
    static bool UnicodeInHiragana(char16_t c) { return c >= 0x3041 && c <= 0x3094; }
};
