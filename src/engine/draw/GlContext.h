#pragma once

namespace engine {

// An OpenGL context and its screen.
class GlContext {
public:
    virtual ~GlContext() = default;

    // The OpenGL name of the screen's framebuffer.
    virtual unsigned FrameBuffer() const = 0;
    virtual void Present() = 0;
};

} // namespace engine
