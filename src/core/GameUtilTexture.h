#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/values/Vector2Int.h"

namespace engine {
class Texture2D;
}

namespace GameUtil {

// Returns a resized copy of the texture, computed on another thread. If it already has that size, returns the texture
// itself. With destroy_origin, the memory of the original is freed.
//     m_Shot = co_await GameUtil::ResizeTexture2D(m_Shot, {512, 512}, true, {});
Task<Shared<Texture2D>> ResizeTexture2D(Shared<Texture2D> from, Vector2Int to, bool destroy_origin, CancelToken ct);

} // namespace GameUtil
