#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace engine {
class Texture2D;
}

// The picture at this address of the web, in PNG or JPEG. None when it can't be fetched or read; the log tells why.
Task<Shared<Texture2D>> FetchPicture(Text address);
