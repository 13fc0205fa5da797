#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/Shared.h"

namespace engine {

struct ShaderSource;

// A way of drawing, known by its name.
class Shader : public Asset {
public:
    // One of the engine's, or the plain one for a name that it does not know.
    explicit Shader(const Text& name);

    const ShaderSource& Source() const { return m_Source; }

    // The engine's own one of that name; everybody gets the same object. Content may know it by another name.
    static Shared<Shader> Find(const Text& name);

private:
    const ShaderSource& m_Source;
};

} // namespace engine
