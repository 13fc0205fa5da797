#pragma once

#include "core/Prelude.h"

namespace engine {
class SceneObject;
class Texture;
} // namespace engine

namespace ShareUtil {

// Writes the picture into a temporary file and answers its path, or an empty text without a picture.
Text SaveRenderTexture(const Shared<Texture>& tex);
// Lets the player choose where to share the picture and the message.
bool Post(const Text& path, const Text& text);
// Does nothing on this device.
inline void writeToPhotoAlbumAsync(const Text&, Ref<SceneObject>, const Text&) {}

} // namespace ShareUtil
