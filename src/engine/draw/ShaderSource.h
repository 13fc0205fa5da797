#pragma once

#include <string>
#include <string_view>

namespace engine {

// What the graphics card runs for a shader. All of them share the code before and after their own part, which is
//     vec4 Paint()    the colour at this place
// The colours of textures, tints and pictures are multiplied with their opacity, so that clear places shine into no
// others.
struct ShaderSource {
    const char* Name;
    const char* Paint;
    bool IsSolid = false; // hides what lies behind it

    // The plain one, which stands in for all that have no source, comes first.
    static const ShaderSource& Find(std::string_view name);

    static std::string VertexCode(bool isMesh);
    // Of a mask the clear places do not count.
    std::string FragmentCode(bool isMask) const;
};

} // namespace engine
