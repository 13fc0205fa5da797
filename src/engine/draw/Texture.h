#pragma once

#include "engine/values/Color32.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

namespace engine {

class Texture2D;

// A picture that materials, images and sprites show. Shared by count: whoever needs it keeps it.
class Texture {
public:
    virtual ~Texture() = default;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    const Text& Name() const { return m_Name; }
    void SetName(Text name) { m_Name = std::move(name); }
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

    Text m_Name;
    int m_Width;
    int m_Height;
};

} // namespace engine
