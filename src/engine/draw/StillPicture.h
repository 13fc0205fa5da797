#pragma once

#include "engine/values/Matrix4.h"
#include "engine/values/Shared.h"

#include <functional>
#include <span>
#include <unordered_map>
#include <vector>

namespace engine {

class Drawable;
class Mesh;
class RenderTexture;

// The cached image of all static objects, for a camera that doesn't move. It is refreshed bit by bit, so that wind,
// light and waves stay animated. Moving objects are drawn over it in each frame.
class StillPicture {
public:
    StillPicture();
    ~StillPicture();

    // Draws these objects into the current image. isBegun is true for the first part, before which the image is cleared.
    using Painter = std::function<void(std::span<Drawable* const> what, bool isBegun)>;
    // Called before each frame with the visible objects. Returns false if the image can't be used, such as when the
    // camera moves.
    bool Update(const Matrix4& view, int width, int height, std::span<Drawable* const> seen, const Painter& paint);

    const RenderTexture& Picture() const { return *m_Shown; }
    bool Holds(const Drawable& drawable) const;

private:
    // The state of an object in the last frames.
    struct Standing {
        Matrix4 Place;
        const Mesh* Body = nullptr;
        int Frames = 0;                                      // since it last moved
        int Moves = 0;                                       // how often it was removed from the image
        // Whether it is visible, in the current image, and in the next image.
        bool IsSeen = false, IsShown = false, IsDue = false;
    };
    bool Follow(std::span<Drawable* const> seen);
    void Begin(std::span<Drawable* const> seen);
    void DrawPart(size_t triangles, const Painter& paint);

    Matrix4 m_View;
    bool m_IsTrue = false;
    std::unordered_map<const Drawable*, Standing> m_Standing;
    Shared<RenderTexture> m_Shown, m_Next;
    std::vector<Drawable*> m_Parts; // the objects in the next image
    size_t m_Drawn = 0;
};

} // namespace engine
