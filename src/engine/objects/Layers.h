#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

// The names of the layers 0 to 31.
class Layers {
public:
    // Sets all names, beginning with layer 0.
    static void SetNames(List<Text> names);
    // Returns the number of a layer. An unknown name is logged and returns 0.
    static int Find(std::string_view name);
};

} // namespace engine
