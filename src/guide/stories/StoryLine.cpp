/*
 * Reads the words of a script command as typed values. The readers for numbers, vectors and places
 * all go through At, so a missing parameter reaches the parsers as an empty text.
 */
#include "guide/stories/StoryLine.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/hooks/PlayerHooks.h"

using Define::Story::POSKIND;

Text StoryLine::At(int i) const {
    // Indices start at 0: with two parameters, At(2) is already past the end and gives an empty
    // text. Only the upper end is checked, so i must not be negative.
    return m_Data && i < m_Data->parameters.Count() ? StringUtils::NullTest(m_Data->parameters[i]) : Text("");
}

int32_t StoryLine::Int(int i, int32_t otherwise) const { return StringUtils::TryParse_Int(At(i), otherwise); }
float StoryLine::Float(int i, float otherwise) const { return StringUtils::TryParse_Float(At(i), otherwise); }
Vector3 StoryLine::Vector(int i) const { return StringUtils::TryParse_Vector3(At(i)); }
POSKIND StoryLine::Place(int i) const { return ParseEnum<POSKIND>(At(i)).ValueOr(POSKIND::L1); }

// The name is inserted after the lookup, so the placeholder belongs in the localized wording and
// not in the key.
Text StoryLine::Words(const Text& key) {
    return LocalizeManager::GetWording(key).Replace(Define::Story::REPLACE_PLAYER_NAME_KEY, PlayerHooks::UserName());
}
