/*
 * Draws a texture over a whole target by building a list with a single rectangle, which is handed
 * to the device.
 */
#include "engine/draw/DrawPicture.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/RenderTexture.h"
#include "engine/platform/Screen.h"

namespace engine {

void DrawPicture(const Texture& from, const RenderTexture* to, const Material* look) {
    if (to) {
        Gpu::Get().Begin(to);
        Gpu::Get().Clear(&Color::Clear);
    }
    DrawPictureOver(from, to, look);
}

void DrawPictureOver(const Texture& from, const RenderTexture* to, const Material* look) {
    DrawList list(Matrix4::Identity, to ? to->Width() : Screen::Get().Width, to ? to->Height() : Screen::Get().Height);
    // The matrix is the identity, so the image reaches from -1 to 1, and a rectangle 2 wide and
    // high covers it.
    list.AddRect({&from, look}, {-1, -1, 2, 2}, {0, 0, 1, 1});
    Gpu::Get().Begin(to);
    Gpu::Get().Draw(list);
}

} // namespace engine
