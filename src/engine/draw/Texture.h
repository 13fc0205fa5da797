#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/Color32.h"
#include "engine/values/List.h"
#include "engine/values/RectInt.h"
#include "engine/values/Shared.h"

namespace engine {

class Texture2D;

// Whatever a device keeps for a texture or a mesh; freed with it.
struct GpuPart {
    virtual ~GpuPart() = default;
};

// Some rows of a picture, or of a smaller copy of it, each of which is half as wide and high as the one before, down to
// a single pixel. Their colours are multiplied with their opacity, as shaders want them.
struct PackedRows {
    int Copy = 0; // 0 for the picture itself
    int First = 0, Count = 0;
    Bytes Content;
};

struct TextureContent {
    const void* Pixels = nullptr; // none when the device draws the picture itself
    int Channels = 4;
    bool HasSmallerCopies = false; // so that it can be drawn small without flickering
    // All of it, in place of pixels. The device multiplies other pictures, and makes their smaller copies.
    const List<PackedRows>* Prepared = nullptr;
};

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

    // Whether pixels blend into each other when it is drawn larger or smaller.
    bool IsSmooth() const { return m_Smooth; }
    void SetSmooth(bool smooth) { m_Smooth = smooth; }

    // For the device that draws it: what it shows, what of this changed since the last question, and what the device
    // made of it.
    virtual TextureContent Content() const = 0;
    // The device has a copy now.
    virtual void OnUploaded() const {}
    RectInt TakeChanges() const { return std::exchange(m_Changed, {}); }
    std::shared_ptr<GpuPart>& OnGpu() const { return m_OnGpu; }

protected:
    Texture(int width, int height);
    void MarkChanged(const RectInt& area);

    int m_Width;
    int m_Height;
    mutable std::shared_ptr<GpuPart> m_OnGpu;

private:
    mutable RectInt m_Changed;
    bool m_Smooth = true;
};

} // namespace engine
