#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A resource on the graphics card. Any thread may release it; the main thread deletes it.
class GlPart : public GpuPart {
public:
    enum class Kind : uint8_t { Texture, FrameBuffer, Depths, Buffer, Layout };

    // Called for a new context, in which all older resources are gone.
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
