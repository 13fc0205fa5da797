/*
 * Lends temporary textures from a pool, and reads pixels back through the Gpu. A texture is free
 * again once the pool holds its only reference, so borrowers just drop theirs.
 */
#include "engine/draw/RenderTexture.h"

#include "engine/draw/Gpu.h"
#include "engine/frame/Time.h"

namespace engine {

namespace {

struct Lent {
    Shared<RenderTexture> Picture;
    uint64_t LastFrame;
};
std::vector<Lent>& Pool() {
    static std::vector<Lent> pool;
    return pool;
}
constexpr uint64_t KeptFrames = 60;

} // namespace

Shared<RenderTexture> RenderTexture::Borrow(int width, int height, bool hasDepth) {
    const uint64_t now = Time::FrameCount();
    const auto isFree = [](const Lent& lent) { return lent.Picture.Pointer().use_count() == 1; };
    // Counts from the last Borrow, not from the return: a free picture lent in frame 100 is
    // removed by the first call from frame 161 on.
    std::erase_if(Pool(), [&](const Lent& lent) { return isFree(lent) && now - lent.LastFrame > KeptFrames; });
    for (Lent& lent : Pool()) {
        const RenderTexture& picture = *lent.Picture;
        // The format needn't be compared, since the pool only receives RGBA8.
        if (!isFree(lent) || picture.Width() != width || picture.Height() != height || picture.HasDepth() != hasDepth)
            continue;
        lent.LastFrame = now;
        return lent.Picture;
    }
    const Shared<RenderTexture> picture = New<RenderTexture>(width, height, RenderFormat::RGBA8, hasDepth);
    // The constructor turned this on if there is a depth buffer.
    picture->m_HasSmoothEdges = false;
    Pool().push_back({picture, now});
    return picture;
}

List<Color32> RenderTexture::ReadPixels() const { return Gpu::Get().ReadPixels(this, {0, 0, m_Width, m_Height}); }

} // namespace engine
