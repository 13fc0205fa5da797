#pragma once

#include "engine/draw/GlContext.h"

namespace engine {

// An off-screen OpenGL context, for machines without a display.
class HiddenScreen : public GlContext {
public:
    HiddenScreen(int width, int height);
    ~HiddenScreen() override;

    unsigned FrameBuffer() const override { return m_FrameBuffer; }
    void Present() override {}

private:
    void* m_Display;
    void* m_Context;
    unsigned m_FrameBuffer = 0;
};

} // namespace engine
