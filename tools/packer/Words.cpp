/*
 * Splits the line once and then hands out its words through a position that only moves forward;
 * runs of spaces count as one.
 */
#include "Words.h"

#include "engine/text/Split.h"

using namespace engine;

Words::Words(std::string_view line, std::string place) : m_Place(std::move(place)) {
    for (const Text& word : Split(line, " "))
        if (!word.IsEmpty()) m_Words.Add(word);
}

bool Words::Skip(const char* word) {
    const bool isNext = !IsAtEnd() && m_Words[m_Next] == word;
    m_Next += isNext;
    return isNext;
}

Text Words::Next(const char* what) {
    if (IsAtEnd()) Refuse(std::string(what) + " is missing");
    return m_Words[m_Next++];
}

int32_t Words::Number(const char* what) {
    const Nullable<int32_t> number = Parse<int32_t>(Next(what));
    if (!number.HasValue()) RefuseLast(what);
    return number.Value();
}

void Words::Refuse(const std::string& why) const { ThrowError(ErrorKind::Format, m_Place + ": " + why); }
// Names the word before the position, so it may only be called after Next has returned one: "abc"
// read as a "count" gives "abc is no count".
void Words::RefuseLast(const char* what) const { Refuse(m_Words[m_Next - 1].Str() + " is no " + what); }
