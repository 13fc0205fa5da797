#pragma once

#include "core/Language.h"

// Texts from the server that hold all languages, joined with '|' in the order of LANGUAGE.
namespace ServerText {

// In the player's language; empty when the text lacks it.
Text Localize(const Text& text);
// In this language. A text that lacks some of them has its first part for all.
Text LocalizeNotice(const Text& text, LANGUAGE language);

} // namespace ServerText
