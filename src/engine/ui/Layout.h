#pragma once

#include "engine/objects/RectTransform.h"
#include "engine/ui/LayoutItem.h"

namespace engine {

// Updates rectangles that depend on layout groups and fitters. Changes are collected until the end of the frame, or
// until somebody reads a size that depends on them. Each tree of groups is updated in two passes per axis: first the
// preferred sizes are computed from the innermost group outwards, and then the children are placed from the outermost
// group inwards.
class Layout {
public:
    // Updates a rectangle immediately, even if nothing has changed.
    static void RebuildNow(Ref<RectTransform> rect);
    // Updates everything that is pending.
    static void Run();

    // Returns the preferred size of an object: that of its layout element, or else of its graphics and groups.
    static LayoutSize Measure(const RectTransform& rect, Axis axis);

    static float Along(Axis axis, Vector2 value) { return axis == Axis::Horizontal ? value.x : value.y; }

    // Marks a rectangle as changed.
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
