#pragma once

#include "engine/objects/RectTransform.h"
#include "engine/ui/LayoutItem.h"

namespace engine {

// Brings rectangles in line with the layout groups and fitters on their objects. What has changed waits until the end
// of the frame, or until somebody reads a size that depends on it. Each tree of groups runs in two passes an axis: the
// innermost groups first say how large they want to be, then the outermost first place their children.
class Layout {
public:
    // At once, also when nothing has changed.
    static void RebuildNow(Ref<RectTransform> rect);
    // All that waits.
    static void Run();

    // What an object wants, by its layout element and otherwise by the graphics and groups on it.
    static LayoutSize Measure(const RectTransform& rect, Axis axis);

    static float Along(Axis axis, Vector2 value) { return axis == Axis::Horizontal ? value.x : value.y; }

    // Something about the rectangle or about what it wants has changed.
    static void Mark(RectTransform& rect);

private:
    static void Wait(RectTransform& rect);
    static void BringUpToDate(const RectTransform& rect);
    static bool Has(uint8_t role, const RectTransform& rect);
    static RectTransform* Top(RectTransform* rect);
    static void Rebuild(RectTransform& top);
    static void MeasureTree(RectTransform& rect, Axis axis);
    static void PlaceTree(RectTransform& rect, Axis axis);
    static void Finish(RectTransform& rect);
    template <class Call>
    static void EachWaiting(RectTransform& rect, Call call);
};

} // namespace engine
