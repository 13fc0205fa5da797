#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// Something that we hold on the graphics card. Any thread may let go of it; it is freed by the main thread.
class GlPart : public GpuPart {
public:
    enum class Kind : uint8_t { Texture, FrameBuffer, Depths, Buffer, Layout };

    // With a new context all older parts are gone.
    static void StartContext();
    static void FreeUnused();
    bool IsGone() const { return m_Context != s_Context; }

protected:
    void Drop(Kind kind, unsigned number) const;

private:
    static inline int s_Context = 0;
    const int m_Context = s_Context;
};

} // namespace engine
