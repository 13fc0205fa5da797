#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace engine {
class Texture2D;
}

// Downloads a PNG or JPEG image. Returns null, and logs the reason, if it can't be downloaded or decoded.
Task<Shared<Texture2D>> FetchPicture(Text address);
