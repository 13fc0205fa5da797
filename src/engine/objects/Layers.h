#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

// The game's names for the layers 0 to 31 of objects.
class Layers {
public:
    // The first is layer 0.
    static void SetNames(List<Text> names);
    // An unknown name is logged and gives 0.
    static int Find(std::string_view name);
};

} // namespace engine
