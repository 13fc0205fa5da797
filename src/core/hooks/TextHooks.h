#pragma once

#include "core/Language.h"
#include "core/hooks/Hook.h"

// Texts and their language, for whoever stands below the assets or makes up texts in tests.
namespace TextHooks {

inline Hook<LANGUAGE()> Language{[] { return LANGUAGE::ENGLISH; }};
// The text of a key in the player's language; empty when it is unknown.
inline Hook<Text(const Text& key)> GetWording{[](const Text&) { return Text(""); }};

} // namespace TextHooks
