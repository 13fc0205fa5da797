#pragma once

#include "engine/draw/DrawList.h"
#include "engine/values/Text.h"

#include <vector>

namespace engine {

struct ShaderSource;

// A shader as the graphics card has it, until the connection to the card ends.
class GlProgram {
public:
    GlProgram(const ShaderSource& source, bool isMask, bool isMesh);
    GlProgram(const GlProgram&) = delete;

    // Without values, for those who have their own. Throws where the card does without.
    static unsigned Build(const std::string& vertices, const std::string& pixels, const char* name);

    bool IsSolid() const { return m_IsSolid; }

    void Use() const;
    // The values and textures that the brush has for it.
    void Set(const Brush& brush, const MaterialValues* own) const;
    // What comes from the picture as a whole.
    void Set(const DrawList& list, const DrawList::Batch& batch) const;

private:
    struct Value {
        Text Name;
        unsigned Type;
        int Place;
        int Unit; // of a texture
    };

    unsigned m_Program;
    bool m_IsSolid;
    // -1 where it does not need them.
    int m_View, m_Seconds, m_Places, m_FirstPlace, m_SunDirection, m_Sun, m_Daylight, m_Ambient, m_Lamps;
    std::vector<Value> m_Values;
};

} // namespace engine
