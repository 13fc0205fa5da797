#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/Color32.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

namespace engine {

class Texture2D;

// A picture that materials, images and sprites show. Shared by count: whoever needs it keeps it.
class Texture : public Asset {
public:
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }

    // What it shows now, row by row from the lowest.
    virtual List<Color32> ReadPixels() const = 0;
    // A new picture of this one, or of a part of it; what lies beyond the edges is clear.
    Shared<Texture2D> Copy() const;
    Shared<Texture2D> Copy(int x, int y, int width, int height) const;

    // Frees its memory at once, although others may still have it.
    virtual void Release() = 0;

protected:
    Texture(int width, int height);

    int m_Width;
    int m_Height;
};

} // namespace engine
