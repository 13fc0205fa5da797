#pragma once

#include "core/Language.h"
#include "core/hooks/Hook.h"

// Localized texts and the current language, for code that can't include the assets. Tests can connect texts of their
// own.
namespace TextHooks {

inline Hook<LANGUAGE()> Language{[] { return LANGUAGE::ENGLISH; }};
// Returns the text of a key in the player's language, or an empty text if there is no such key.
inline Hook<Text(const Text& key)> GetWording{[](const Text&) { return Text(""); }};

} // namespace TextHooks
