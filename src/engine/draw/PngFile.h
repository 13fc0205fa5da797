#pragma once

#include "engine/values/List.h"

namespace engine {

class Texture;

// The picture as the content of a PNG file.
Bytes ToPng(const Texture& picture);

} // namespace engine
