#pragma once

namespace engine {

class Material;
class RenderTexture;
class Texture;

// Fills the target with a texture, drawn with this material. If the target is null, the texture is drawn over the
// screen.
void DrawPicture(const Texture& from, const RenderTexture* to, const Material* look = nullptr);
// Draws a texture over the target's existing content.
void DrawPictureOver(const Texture& from, const RenderTexture* to, const Material* look = nullptr);

} // namespace engine
