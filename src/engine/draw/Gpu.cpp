/*
 * Answers a request for pixels without a graphics card, with a list of the size of the area.
 */
#include "engine/draw/Gpu.h"

namespace engine {

List<Color32> Gpu::ReadPixels(const RenderTexture*, const RectInt& area) {
    return List<Color32>::OfSize(static_cast<size_t>(area.width) * area.height);
}

} // namespace engine
