#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Color.h"
#include "engine/values/List.h"
#include "engine/values/RectInt.h"

#include <span>

namespace engine {

class DrawList;
class RenderTexture;

// The interface to the graphics card. This base class draws nothing, for servers and tests.
class Gpu : public Service<Gpu> {
public:
    virtual bool Draws() const { return false; }

    // Starts drawing into a texture; null is the screen.
    virtual void Begin(const RenderTexture* /*into*/) {}
    // Clears the depth and stencil buffers, and fills the image if a colour is given.
    virtual void Clear(const Color* /*color*/) {}
    virtual void Draw(DrawList& /*list*/) {}

    // Fills the current image with another one of the same size, including depths. Returns false if that isn't
    // supported.
    virtual bool Copy(const RenderTexture& /*from*/) { return false; }
    // Copies only some parts of the other image, and draws more objects there, with the same antialiasing. The other
    // image doesn't change. Returns false if it isn't antialiased.
    virtual bool CopyWith(DrawList& /*more*/, const RenderTexture& /*from*/, std::span<const RectInt> /*parts*/) {
        return false;
    }

    // Reads an area of the image, row by row from the lowest.
    virtual List<Color32> ReadPixels(const RenderTexture* from, const RectInt& area);

    // Shows the finished frame on the screen.
    virtual void Present() {}

    // Statistics since the last Present.
    struct Work {
        int Pictures = 0;
        int Calls = 0;
        int Triangles = 0;
    };
    const Work& WorkDone() const { return m_Work; }

protected:
    Work m_Work;
};

} // namespace engine
