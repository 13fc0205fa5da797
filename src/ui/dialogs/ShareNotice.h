#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Shares a message, and tells the player where to find it.
namespace ShareNotice {

// Returns when the player has closed the notice. The path is empty for a message without a picture.
Task<> Share(Text picturePath, Text message);

} // namespace ShareNotice
