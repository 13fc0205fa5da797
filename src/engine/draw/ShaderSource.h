#pragma once

#include <string>
#include <string_view>

namespace engine {

// What the graphics card runs for a shader. All of them share the code before and after their own part, which is
//     vec4 Paint()    the colour at this place, not multiplied with its opacity
struct ShaderSource {
    const char* Name;
    const char* Paint;
    bool IsSolid = false; // hides what lies behind it

    // The plain one, which stands in for all that have no source, comes first.
    static const ShaderSource& Find(std::string_view name);

    static std::string VertexCode();
    std::string FragmentCode() const;
};

} // namespace engine
