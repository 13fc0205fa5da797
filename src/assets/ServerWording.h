#pragma once

#include "core/Prelude.h"

// Texts of what players can do on other devices, by means of the game's server.
namespace ServerWording {

// Returns the text of that key. No other device reaches a server on this machine, so the text with "_HERE" after its
// key is taken then.
Text Get(const Text& key);

} // namespace ServerWording
