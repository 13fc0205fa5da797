/*
 * Resizes textures by bilinear interpolation. The task reads the pixels into a plain list, moves
 * to a worker thread for the calculation, and comes back to the main thread to fill the new
 * texture. Textures are thus touched only before and after the worker's part, which sees nothing
 * but lists and sizes.
 */
#include "core/GameUtilTexture.h"

#include "engine/draw/Texture2D.h"
#include "engine/values/Color.h"

namespace GameUtil {

namespace {

// Interpolates without limiting the result to 0 to 1.
Color Mix(const Color& a, const Color& b, float t) { return a + (b - a) * t; }

List<Color32> Resize(const List<Color32>& from, Vector2Int size, Vector2Int to) {
    // Divides by the new size instead of the new size minus one, so the last pixels don't quite reach the edge of the
    // original.
    const float stepX = 1 / (static_cast<float>(to.x) / static_cast<float>(size.x - 1));
    // From 5 rows to 8 the step is 0.5, so the last row is read at 3.5. A single source row gives
    // a division by zero in floating point, thus infinity, and a step of 0.
    const float stepY = 1 / (static_cast<float>(to.y) / static_cast<float>(size.y - 1));
    List<Color32> pixels = List<Color32>::OfSize(static_cast<size_t>(to.x) * to.y);
    Color32* out = pixels.Data();
    for (int y = 0; y < to.y; ++y) {
        const float fromY = stepY * static_cast<float>(y);
        const int row = static_cast<int>(fromY);
        const Color32* lower = from.Data() + static_cast<size_t>(row) * size.x;
        // The limit matters for a source with one row, where row + 1 would lie behind the data.
        const Color32* upper = from.Data() + static_cast<size_t>(std::min(row + 1, size.y - 1)) * size.x;
        for (int x = 0; x < to.x; ++x) {
            const float fromX = stepX * static_cast<float>(x);
            const int left = static_cast<int>(fromX), right = std::min(left + 1, size.x - 1);
            const float share = fromX - static_cast<float>(left);
            *out++ = Mix(Mix(lower[left], lower[right], share), Mix(upper[left], upper[right], share),
                         fromY - static_cast<float>(row));
        }
    }
    return pixels;
}

} // namespace

Task<Shared<Texture2D>> ResizeTexture2D(Shared<Texture2D> from, Vector2Int to, bool destroy_origin, CancelToken ct) {
    // This return comes before destroy_origin is looked at, so the original survives when no
    // resizing is needed.
    if (!from || (from->Width() == to.x && from->Height() == to.y)) co_return from;
    if (to.x < 1 || to.y < 1) throw Error(ErrorKind::Argument, "to parameter is less equal 0.");
    const Shared<Texture2D> resized = New<Texture2D>(to.x, to.y);
    const Vector2Int size(from->Width(), from->Height());
    List<Color32> pixels = from->Pixels();
    co_await OnWorker();
    pixels = Resize(pixels, size, to);
    co_await OnMain().Unless(ct);
    resized->SetPixels(std::move(pixels));
    // Released only once the copy is filled, so a failure before this leaves the original usable.
    if (destroy_origin) from->Release();
    co_return resized;
}

} // namespace GameUtil
