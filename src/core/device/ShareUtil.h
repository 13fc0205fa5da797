#pragma once

#include "core/Prelude.h"

namespace engine {
class SceneObject;
class Texture;
} // namespace engine

namespace ShareUtil {

// Writes the picture into a temporary file. Returns the file's path, or an empty text if there is no picture.
Text SaveRenderTexture(const Shared<Texture>& tex);
// Shares the picture and the message by engine::Sharing. Always returns true.
bool Post(const Text& path, const Text& text);
// Does nothing on this device.
inline void writeToPhotoAlbumAsync(const Text&, Ref<SceneObject>, const Text&) {}

} // namespace ShareUtil
