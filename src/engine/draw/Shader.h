#pragma once

#include "engine/values/Shared.h"
#include "engine/values/Text.h"

namespace engine {

// A way of drawing, known by its name.
class Shader {
public:
    explicit Shader(Text name) : m_Name(std::move(name)) {}

    // The engine's own one of that name, which it makes when it is first asked for.
    static Shared<Shader> Find(const Text& name);

    const Text& Name() const { return m_Name; }

private:
    Text m_Name;
};

} // namespace engine
