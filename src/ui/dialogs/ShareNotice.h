#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Shares a message, and tells the player where it is now.
namespace ShareNotice {

// Ends when the player has read that. Without a picture its path is empty.
Task<> Share(Text picturePath, Text message);

} // namespace ShareNotice
