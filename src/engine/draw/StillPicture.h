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

// The picture of all that stands still before a camera that rests. It is kept, and renewed a part at a time, so that
// wind, light and waves go on in it. Whatever moves is drawn over it in each frame.
class StillPicture {
public:
    StillPicture();
    ~StillPicture();

    // Draws some of them into the picture that is open, which was begun anew or not.
    using Painter = std::function<void(std::span<Drawable* const> what, bool isBegun)>;
    // Before each frame: what the camera sees. False while there is no such picture, as when the camera moves.
    bool Update(const Matrix4& view, int width, int height, std::span<Drawable* const> seen, const Painter& paint);

    const RenderTexture& Picture() const { return *m_Shown; }
    bool Holds(const Drawable& drawable) const;

private:
    // How something stood in the last frames.
    struct Standing {
        Matrix4 Place;
        const Mesh* Body = nullptr;
        int Frames = 0;                                      // since it last moved
        int Moves = 0;                                       // how often it has left the picture
        bool IsSeen = false, IsShown = false, IsDue = false; // in the next picture
    };
    bool Follow(std::span<Drawable* const> seen);
    void Begin(std::span<Drawable* const> seen);
    void DrawPart(size_t triangles, const Painter& paint);

    Matrix4 m_View;
    bool m_IsTrue = false;
    std::unordered_map<const Drawable*, Standing> m_Standing;
    Shared<RenderTexture> m_Shown, m_Next;
    std::vector<Drawable*> m_Parts; // of the next picture
    size_t m_Drawn = 0;
};

} // namespace engine
