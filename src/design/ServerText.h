#pragma once

#include "core/Language.h"

// Texts from the server that contain all languages, separated by '|' in the order of LANGUAGE.
namespace ServerText {

// Returns the part for the player's language, or an empty text if it is missing.
Text Localize(const Text& text);
// Returns the part for this language. If the text doesn't contain all languages, returns its first part.
Text LocalizeNotice(const Text& text, LANGUAGE language);

} // namespace ServerText
