#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/Shared.h"

namespace engine {

struct ShaderSource;

// A shader, identified by its name.
class Shader : public Asset {
public:
    // Creates one of the engine's shaders, or the plain one if the name is unknown.
    explicit Shader(const Text& name);

    const ShaderSource& Source() const { return m_Source; }

    // Returns the shared instance of an engine shader. Content may refer to it by another name.
    static Shared<Shader> Find(const Text& name);

private:
    const ShaderSource& m_Source;
};

} // namespace engine
