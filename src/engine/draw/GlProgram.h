#pragma once

#include "engine/draw/DrawList.h"
#include "engine/values/Text.h"

#include <vector>

namespace engine {

struct ShaderSource;

// A compiled shader. Valid until the end of the OpenGL context.
class GlProgram {
public:
    GlProgram(const ShaderSource& source, bool isMask, bool isMesh);
    GlProgram(const GlProgram&) = delete;

    // Returns a program without setting any values. Throws if the driver doesn't support the shader.
    static unsigned Build(const std::string& vertices, const std::string& pixels, const char* name);

    bool IsSolid() const { return m_IsSolid; }

    void Use() const;
    // Sets the values and textures of the brush.
    void Set(const Brush& brush, const MaterialValues* own) const;
    // Sets the values that apply to the whole image.
    void Set(const DrawList& list, const DrawList::Batch& batch) const;

private:
    struct Value {
        Text Name;
        unsigned Type;
        int Place;
        int Unit; // the texture unit
    };

    unsigned m_Program;
    bool m_IsSolid;
    // The locations of the uniforms; -1 for those that the shader doesn't use.
    int m_View, m_Seconds, m_Places, m_FirstPlace, m_SunDirection, m_Sun, m_Daylight, m_Ambient, m_Lamps;
    std::vector<Value> m_Values;
};

} // namespace engine
