#pragma once

#include <string>
#include <string_view>

namespace engine {

// The GLSL source of a shader. All shaders share the code before and after their own part, which is a function:
//     vec4 Paint()    the colour at this place
// Textures, tints and results have premultiplied alpha, so that transparent pixels don't bleed into their neighbours.
struct ShaderSource {
    const char* Name;
    const char* Paint;
    bool IsSolid = false; // hides what is behind it

    // Returns the plain shader, which is the first one, if the name is unknown.
    static const ShaderSource& Find(std::string_view name);

    static std::string VertexCode(bool isMesh);
    // For a mask, transparent pixels are discarded.
    std::string FragmentCode(bool isMask) const;
};

} // namespace engine
