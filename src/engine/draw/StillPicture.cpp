/*
 * Spreads the drawing of resting objects over several frames into a hidden image, and swaps it
 * with the shown one when it is complete. Update calls Follow to compare each object with its last
 * state, Begin to choose the objects for the next image, and DrawPart to paint some of them.
 * IsShown and IsDue mark which objects belong to which image. If one of these moves or vanishes,
 * the next image is drawn at once and in full.
 */
#include "engine/draw/StillPicture.h"

#include "engine/draw/Drawable.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/Transform.h"

namespace engine {

// How long an object must rest before it counts as static: half a second, and longer if it keeps moving again.
constexpr int FramesAtRest = 30, MostDoublings = 6;
constexpr size_t TrianglesPerFrame = 10000;

StillPicture::StillPicture() = default;
StillPicture::~StillPicture() = default;

// Only meaningful after Update returned true, because the marks of the last image stay while the
// camera moves.
bool StillPicture::Holds(const Drawable& drawable) const {
    const auto standing = m_Standing.find(&drawable);
    return standing != m_Standing.end() && standing->second.IsShown;
}

bool StillPicture::Update(const Matrix4& view, int width, int height, std::span<Drawable* const> seen,
                          const Painter& paint) {
    const bool isResting = view == m_View && m_Next && m_Next->Width() == width && m_Next->Height() == height;
    if (!isResting) {
        m_View = view;
        if (!m_Next || m_Next->Width() != width || m_Next->Height() != height) {
            m_Shown = New<RenderTexture>(width, height);
            m_Next = New<RenderTexture>(width, height);
        }
        // Objects are followed even while the image can't be used, so that their resting frames
        // are still counted.
        Follow(seen);
        m_IsTrue = false;
        return false;
    }
    m_IsTrue &= Follow(seen);
    // Follow must run first: m_Parts holds plain pointers, and an object that vanished makes Begin
    // rebuild the list before they are used.
    if (!m_IsTrue || m_Drawn == m_Parts.size()) Begin(seen);
    DrawPart(std::exchange(m_IsTrue, true) ? TrianglesPerFrame : SIZE_MAX, paint);
    return true;
}

// True if all objects in both images are still where they were drawn.
bool StillPicture::Follow(std::span<Drawable* const> seen) {
    bool isTrue = true;
    for (auto& [drawable, standing] : m_Standing) standing.IsSeen = false;
    for (const Drawable* drawable : seen) {
        const Mesh* body = drawable->StillBody();
        if (!body) continue;
        Standing& standing = m_Standing[drawable];
        standing.IsSeen = true;
        const Matrix4& place = drawable->GetTransform()->LocalToWorld();
        ++standing.Frames;
        if (standing.Body == body && standing.Place == place) continue;
        // Objects that exist from the start, or come into view, haven't moved, so they count as resting.
        standing.Frames = standing.Body ? 0 : FramesAtRest;
        standing.Body = body;
        standing.Place = place;
        if (standing.IsShown) standing.Moves = std::min(standing.Moves + 1, MostDoublings);
        isTrue &= !standing.IsShown && !standing.IsDue;
    }
    std::erase_if(m_Standing, [&](const auto& entry) {
        if (entry.second.IsSeen) return false;
        isTrue &= !entry.second.IsShown && !entry.second.IsDue;
        return true;
    });
    return isTrue;
}

void StillPicture::Begin(std::span<Drawable* const> seen) {
    m_Parts.clear();
    m_Drawn = 0;
    for (Drawable* drawable : seen) {
        const auto found = m_Standing.find(drawable);
        if (found == m_Standing.end()) continue;
        Standing& standing = found->second;
        // An object needs 30 frames at first, 60 after one removal, and at most 1920 after six.
        standing.IsDue = standing.Frames >= FramesAtRest << standing.Moves;
        if (standing.IsDue) m_Parts.push_back(drawable);
    }
}

void StillPicture::DrawPart(size_t triangles, const Painter& paint) {
    const size_t first = m_Drawn;
    // Objects aren't split, so the last one may exceed the limit: of three with 6000 triangles
    // each, one frame draws two and the next frame the third.
    for (size_t sum = 0; m_Drawn < m_Parts.size() && sum < triangles; ++m_Drawn)
        sum += m_Parts[m_Drawn]->StillBody()->Triangles().size() / 3;
    Gpu::Get().Begin(m_Next.Get());
    // Called even for an empty list, so that the image is still cleared before it is shown.
    paint(std::span(m_Parts).subspan(first, m_Drawn - first), first == 0);
    if (m_Drawn < m_Parts.size()) return;
    std::swap(m_Shown, m_Next);
    for (auto& [drawable, standing] : m_Standing) standing.IsShown = standing.IsDue;
}

} // namespace engine
