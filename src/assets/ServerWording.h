#pragma once

#include "core/Prelude.h"

// Texts about playing on other devices, which need to reach the same game server.
namespace ServerWording {

// Returns the text of this key. If the server runs on this machine, where other devices can't reach it, returns the
// text whose key ends with "_HERE".
Text Get(const Text& key);

} // namespace ServerWording
