#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/Color32.h"
#include "engine/values/List.h"
#include "engine/values/RectInt.h"
#include "engine/values/Shared.h"

namespace engine {

class Texture2D;

// The device's copy of a texture or mesh; freed with it.
struct GpuPart {
    virtual ~GpuPart() = default;
};

// Some rows of an image or of one of its mipmaps, with premultiplied alpha.
struct PackedRows {
    int Copy = 0; // the mipmap level; 0 for the image itself
    int First = 0, Count = 0;
    Bytes Content;
};

struct TextureContent {
    const void* Pixels = nullptr; // null if the device renders the image itself
    int Channels = 4;
    bool HasSmallerCopies = false; // whether it has mipmaps
    // The complete data, used in place of Pixels. Otherwise the device premultiplies the pixels and creates the
    // mipmaps.
    const List<PackedRows>* Prepared = nullptr;
};

// An image for materials, widgets and sprites.
class Texture : public Asset {
public:
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }

    // Returns the current pixels, row by row from the lowest.
    virtual List<Color32> ReadPixels() const = 0;
    // Returns a copy of the texture or of a part of it. Pixels beyond the edges are transparent.
    Shared<Texture2D> Copy() const;
    Shared<Texture2D> Copy(int x, int y, int width, int height) const;

    // Frees the memory immediately, even if others still refer to the texture.
    virtual void Release() = 0;

    // Whether pixels are interpolated when the texture is scaled.
    bool IsSmooth() const { return m_Smooth; }
    void SetSmooth(bool smooth) { m_Smooth = smooth; }

    // For the device: the content, the changes since the last call, and the device's copy.
    virtual TextureContent Content() const = 0;
    // Called when the device has copied the content.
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
