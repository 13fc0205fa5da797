#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector2.h"

namespace engine {
class RectTransform;
}

namespace Types {

// These change the pivot or the anchors of a rectangle without moving it on the screen.
void SetPivotWithKeepingPosition(const Ref<RectTransform>& rectTransform, Vector2 targetPivot);
void SetPivotWithKeepingPosition(const Ref<RectTransform>& rectTransform, float x, float y);
void SetAnchorWithKeepingPosition(const Ref<RectTransform>& rectTransform, Vector2 targetMinAnchor,
                                  Vector2 targetMaxAnchor);
void SetAnchorWithKeepingPosition(const Ref<RectTransform>& rectTransform, Vector2 targetAnchor);
void SetAnchorWithKeepingPosition(const Ref<RectTransform>& rectTransform, float x, float y);
void SetAnchorWithKeepingPosition(const Ref<RectTransform>& rectTransform, float minX, float minY, float maxX,
                                  float maxY);

} // namespace Types
