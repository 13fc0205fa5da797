#pragma once

#include "engine/draw/GlPart.h"
#include "engine/values/RectInt.h"

#include <span>

namespace engine {

// Copies colours and depths into multisampled images, which OpenGL itself only supports in the other direction.
class GlCopier : public GlPart {
public:
    GlCopier();
    ~GlCopier() override;

    // Copies these parts of the first two bound textures to the same position of the current image.
    void Copy(std::span<const RectInt> parts) const;

private:
    unsigned m_Program;
    unsigned m_Layout = 0;
};

} // namespace engine
