/*
 * Builds shader programs and fills their uniforms. The constructor compiles and links, looks up
 * the engine's own uniforms by name, and gathers those that begin with an underscore as material
 * values. For drawing, Use must come before both Set methods, because glUniform calls write to the
 * program in use. One Set writes the values of a brush, the other the view, time and lights.
 */
#include "engine/draw/GlProgram.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/GlPlaces.h"
#include "engine/draw/GlTexture.h"
#include "engine/draw/Material.h"
#include "engine/draw/ShaderSource.h"
#include "engine/draw/Texture2D.h"
#include "engine/frame/Time.h"

#include <epoxy/gl.h>
#include <cmath>

namespace engine {

namespace {

void Compile(unsigned program, GLenum kind, const std::string& code, const char* name) {
    const unsigned shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint done;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (!done) {
        char message[1024];
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        ThrowError(ErrorKind::NotSupported, "shader " + std::string(name) + ": " + message);
    }
    glAttachShader(program, shader);
    // This only marks the shader for deletion. It lives on while it is attached to the program.
    glDeleteShader(shader);
}

} // namespace

unsigned GlProgram::Build(const std::string& vertices, const std::string& pixels, const char* name) {
    const unsigned program = glCreateProgram();
    Compile(program, GL_VERTEX_SHADER, vertices, name);
    Compile(program, GL_FRAGMENT_SHADER, pixels, name);
    glLinkProgram(program);
    GLint done;
    glGetProgramiv(program, GL_LINK_STATUS, &done);
    if (!done) ThrowError(ErrorKind::NotSupported, "shader " + std::string(name) + " does not link");
    return program;
}

GlProgram::GlProgram(const ShaderSource& source, bool isMask, bool isMesh)
    : m_Program(Build(ShaderSource::VertexCode(isMesh), source.FragmentCode(isMask), source.Name)),
      m_IsSolid(source.IsSolid) {
    GLint count;

    const auto place = [&](const char* name) { return glGetUniformLocation(m_Program, name); };
    m_View = place("u_View");
    m_Seconds = place("u_Seconds");
    m_Places = place("u_Places");
    m_FirstPlace = place("u_FirstPlace");
    m_SunDirection = place("u_SunDirection");
    m_Sun = place("u_Sun");
    m_Daylight = place("u_Daylight");
    m_Ambient = place("u_Ambient");
    m_Lamps = place("u_Lamps");
    // The glUniform1i calls below need the program in use. It stores the texture units of its
    // samplers, so they are set once here and not again for each draw.
    glUseProgram(m_Program);
    if (m_Places >= 0) glUniform1i(m_Places, GlPlaces::Unit);
    glGetProgramiv(m_Program, GL_ACTIVE_UNIFORMS, &count);
    int units = 0;
    for (GLint i = 0; i < count; ++i) {
        char name[64];
        GLint size;
        GLenum type;
        glGetActiveUniform(m_Program, static_cast<unsigned>(i), sizeof name, nullptr, &size, &type, name);
        // The uniforms that begin with u_ are set by the Set for the list, so they must not be
        // gathered as material values.
        if (name[0] != '_') continue;
        Value value{name, type, place(name), 0};
        // Samplers get units 0, 1, 2 and so on in the order in which the driver lists them. They
        // must stay below GlPlaces::Unit, which is kept for the matrices.
        if (type == GL_SAMPLER_2D) glUniform1i(value.Place, value.Unit = units++);
        m_Values.push_back(std::move(value));
    }
}

void GlProgram::Use() const { glUseProgram(m_Program); }

void GlProgram::Set(const Brush& brush, const MaterialValues* own) const {
    static const MaterialValues s_None;
    const MaterialValues& common = brush.Look ? *brush.Look : s_None;
    for (const Value& value : m_Values) {
        const std::string_view name = value.Name;
        // Chosen for each value separately: own wins if it has the name, otherwise the material of
        // the brush counts. Without a material, s_None answers instead.
        const MaterialValues& values = own && own->Has(name) ? *own : common;
        if (value.Type == GL_SAMPLER_2D) {
            const bool isMain = name == MaterialValues::MainTexture;
            const Shared<Texture> held = values.GetTexture(name);
            // The picture of the brush goes before the main texture of both own and the material.
            const Texture* texture = isMain && brush.Picture ? brush.Picture : held.Get();
            // A released texture has no size.
            if (!texture || texture->Width() == 0) texture = Texture2D::White().Get();
            // The unit is chosen before Of, because Of may create or upload the texture and
            // thereby bind it to the active unit.
            glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(value.Unit));
            GlTexture::Of(*texture).Bind(*texture);
        } else if (value.Type == GL_FLOAT) {
            glUniform1f(value.Place, values.GetFloat(name));
        } else if (name.ends_with("_ST")) {
            // Cuts off the last three characters, so _Wall_ST asks for the scale and offset of
            // _Wall. They come from the material of the brush, not from own.
            const std::string_view texture = name.substr(0, name.size() - 3);
            const Vector2 scale = common.GetTextureScale(texture), offset = common.GetTextureOffset(texture);
            glUniform4f(value.Place, scale.x, scale.y, offset.x, offset.y);
        } else {
            // Whatever is left is sent as four floats, so the shader must declare it as a vec4.
            const Color color = values.GetColor(name);
            glUniform4f(value.Place, color.r, color.g, color.b, color.a);
        }
    }
}

void GlProgram::Set(const DrawList& list, const DrawList::Batch& batch) const {
    const auto color = [](int place, const Color& value) { glUniform4f(place, value.r, value.g, value.b, value.a); };
    // The argument true transposes the matrix, whose rows lie one after another in memory, into
    // the column order of OpenGL.
    glUniformMatrix4fv(m_View, 1, true, &list.View().m[0][0]);
    if (batch.Mesh) glUniform2i(m_FirstPlace, static_cast<int>(batch.FirstPlace), static_cast<int>(batch.Bones));
    // The time is reset every hour, since larger floats would make animations jerky.
    if (m_Seconds >= 0) glUniform1f(m_Seconds, static_cast<float>(std::fmod(Time::Seconds(), 3600)));
    const Lighting& lights = list.Lights;
    if (m_SunDirection >= 0)
        glUniform3f(m_SunDirection, lights.SunDirection.x, lights.SunDirection.y, lights.SunDirection.z);
    if (m_Daylight >= 0) color(m_Daylight, lights.Daylight);
    // A shader that doesn't use u_Sun gets no ambient light and no lamps either.
    if (m_Sun < 0) return;
    color(m_Sun, lights.Sun);
    color(m_Ambient, lights.Ambient);
    // Four lamps share twelve vectors: 0 to 3 hold position and range, 4 to 7 the colour, 8 to 11
    // direction and edge. Lamp 1 thus fills 1, 5 and 9, and shaders must read u_Lamps in the same
    // layout.
    float lamps[12][4];
    for (int i = 0; i < 4; ++i) {
        const auto& [at, range, light, way, edge] = lights.Lamps[i];
        std::copy_n(std::initializer_list<float>{at.x, at.y, at.z, range}.begin(), 4, lamps[i]);
        std::copy_n(std::initializer_list<float>{light.r, light.g, light.b, light.a}.begin(), 4, lamps[i + 4]);
        std::copy_n(std::initializer_list<float>{way.x, way.y, way.z, edge}.begin(), 4, lamps[i + 8]);
    }
    glUniform4fv(m_Lamps, 12, lamps[0]);
}

} // namespace engine
