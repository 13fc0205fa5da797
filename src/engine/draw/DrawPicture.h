#pragma once

namespace engine {

class Material;
class RenderTexture;
class Texture;

// Fills the other picture with this one, as the material paints it. None is the screen, where it lies over the rest.
void DrawPicture(const Texture& from, const RenderTexture* to, const Material* look = nullptr);
// Lies over what the other picture shows in any case.
void DrawPictureOver(const Texture& from, const RenderTexture* to, const Material* look = nullptr);

} // namespace engine
