#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Color.h"
#include "engine/values/List.h"
#include "engine/values/RectInt.h"

#include <span>

namespace engine {

class DrawList;
class RenderTexture;

// What draws. The class itself leaves all pictures as they are, for servers and tests.
class Gpu : public Service<Gpu> {
public:
    virtual bool Draws() const { return false; }

    // What follows goes into this picture; none is the screen.
    virtual void Begin(const RenderTexture* /*into*/) {}
    // Forgets what was nearer than what will be drawn, and the masks; with a colour it fills the picture too.
    virtual void Clear(const Color* /*color*/) {}
    virtual void Draw(DrawList& /*list*/) {}

    // Fills what was begun with a picture of the same size and its depths. False where that can't be done.
    virtual bool Copy(const RenderTexture& /*from*/) { return false; }
    // Fills only some parts, and draws there before, with edges as smooth as those of the picture. That stays as it is.
    virtual bool CopyWith(DrawList& /*more*/, const RenderTexture& /*from*/, std::span<const RectInt> /*parts*/) {
        return false;
    }

    // Row by row from the lowest; an area within the picture.
    virtual List<Color32> ReadPixels(const RenderTexture* from, const RectInt& area);

    // Shows what was drawn on the screen, once a frame.
    virtual void Present() {}

    // Since the last Present.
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
