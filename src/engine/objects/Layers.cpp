/*
 * Holds the layer names in one list whose positions are the layer numbers, so of two equal names
 * Find returns the lower number.
 */
#include "engine/objects/Layers.h"

#include "engine/files/Log.h"

namespace engine {

namespace {
List<Text> s_Names;
}

void Layers::SetNames(List<Text> names) {
    if (names.Count() > 32) ThrowError(ErrorKind::Argument, "there are 32 layers at most");
    s_Names = std::move(names);
}

int Layers::Find(std::string_view name) {
    for (int layer = 0; layer < s_Names.Count(); ++layer)
        if (s_Names[layer] == name) return layer;
    Log::Error("no layer is named " + std::string(name));
    return 0;
}

} // namespace engine
