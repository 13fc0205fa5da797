/*
 * Marks the rectangle of the item's object for a new layout, unless the item is off or the object
 * has no rectangle.
 */
#include "engine/ui/LayoutItem.h"

#include "engine/ui/Layout.h"

namespace engine {

void LayoutItem::MeasureChanged() {
    if (!IsOn()) return;
    if (const Ref<RectTransform> rect = GetSceneObject()->GetRect()) Layout::Mark(*rect);
}

} // namespace engine
