#pragma once

#include "engine/draw/GlPart.h"
#include "engine/values/RectInt.h"

#include <span>

namespace engine {

// Copies colours and depths into pictures with smooth edges, which the card does by itself only the other way round.
class GlCopier : public GlPart {
public:
    GlCopier();
    ~GlCopier() override;

    // From the first two textures to the same places of the picture that is open.
    void Copy(std::span<const RectInt> parts) const;

private:
    unsigned m_Program;
    unsigned m_Layout = 0;
};

} // namespace engine
