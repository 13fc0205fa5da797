#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/Shared.h"

namespace engine {

// A way of drawing, known by its name.
class Shader : public Asset {
public:
    explicit Shader(Text name) { SetName(std::move(name)); }

    // Whether what it draws hides all that lies behind.
    bool IsSolid() const;

    // The engine's own one of that name, which it makes when it is first asked for.
    static Shared<Shader> Find(const Text& name);
};

} // namespace engine
