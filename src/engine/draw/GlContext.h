#pragma once

namespace engine {

// A connection to the graphics card that can draw, and where its screen is.
class GlContext {
public:
    virtual ~GlContext() = default;

    // OpenGL's number of the screen's frame buffer.
    virtual unsigned FrameBuffer() const = 0;
    virtual void Present() = 0;
};

} // namespace engine
