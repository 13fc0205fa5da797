/*
 * Keeps track of rectangles with an outdated layout and recomputes them in whole trees. Mark
 * receives changes from RectTransform, and Wait queues the rectangle and its enclosing groups and
 * clears their m_LayoutHolds. Run works off the queue, while BringUpToDate serves a single reader
 * earlier; both pass an outermost pending rectangle to Rebuild, and Finish sets the flags again.
 * The flag decides what is pending, so a queue entry whose flag is set again is simply skipped.
 */
#include "engine/ui/Layout.h"

#include "engine/files/Log.h"
#include "engine/ui/LayoutController.h"
#include "engine/ui/LayoutElement.h"

namespace engine {

namespace {

// Limits layouts that keep changing each other.
constexpr int MostRounds = 10;

// The rectangles whose layout is pending.
std::vector<Ref<RectTransform>> s_Waiting;
// True during Rebuild. Controllers read sizes while they work, and BringUpToDate must not start
// another rebuild from there.
bool s_IsRunning = false;

} // namespace

template <class Call>
void Layout::EachWaiting(RectTransform& rect, Call call) {
    // Only groups pass a layout on to their children. A pending rectangle below an object without
    // a group is the top of a tree of its own.
    if (!Has(IsLayoutGroup, rect)) return;
    // Loops by index, since a layout group may add children meanwhile.
    for (size_t i = 0; i < rect.m_Children.size(); ++i)
        if (RectTransform* child = rect.m_Children[i]->AsRect(); child && !child->m_LayoutHolds) call(*child);
}

bool Layout::Has(uint8_t role, const RectTransform& rect) {
    bool found = false;
    rect.GetSceneObject()->EachWith(role, [&](Component& controller) { found |= controller.IsOn(); });
    return found;
}

void Layout::Wait(RectTransform& rect) {
    rect.m_LayoutHolds = false;
    s_Waiting.push_back(&rect);
    // Installed only while something waits, so that reading a size costs nothing extra otherwise.
    if (!s_IsRunning) RectTransform::s_BringUpToDate = &BringUpToDate;
}

void Layout::Mark(RectTransform& changed) {
    // The flag keeps a rectangle that is already pending from being queued again.
    if (changed.m_LayoutHolds && Has(IsLayoutController, changed)) Wait(changed);
    // The groups that contain the rectangle depend on its size.
    RectTransform* outer = changed.ParentRect();
    // The climb ends at the first parent that is already pending or has no active group.
    for (; outer && outer->m_LayoutHolds && Has(IsLayoutGroup, *outer); outer = outer->ParentRect()) Wait(*outer);
}

// Returns the outermost group that must be updated for this one.
RectTransform* Layout::Top(RectTransform* rect) {
    RectTransform* parent = rect->ParentRect();
    return parent && !parent->m_LayoutHolds && Has(IsLayoutGroup, *parent) ? Top(parent) : rect;
}

// Looks through all ancestors, even across objects without a group, because an outer tree can
// change the size of an inner one. It therefore rebuilds the outermost first and then searches
// again. The queue isn't touched; Run skips what was finished here.
void Layout::BringUpToDate(const RectTransform& asked) {
    for (int round = 0; round < MostRounds && !s_IsRunning; ++round) {
        RectTransform* outermost = nullptr;
        for (RectTransform* rect = const_cast<RectTransform*>(&asked); rect; rect = rect->ParentRect())
            if (!rect->m_LayoutHolds) outermost = rect;
        if (!outermost) return;
        Rebuild(*outermost);
    }
}

// The variable exists only for its initialiser, which connects Mark to the changes of rectangles.
const bool s_Watches = [] {
    RectTransform::s_WhenChanged = &Layout::Mark;
    return true;
}();

void Layout::Run() {
    // Each round takes the whole queue away, so rectangles that are marked during a rebuild go
    // into a new one and don't disturb the loop. Entries that were finished as part of an earlier
    // tree hold again and are left out.
    for (int round = 0; round < MostRounds && !s_Waiting.empty(); ++round)
        for (const Ref<RectTransform>& rect : std::exchange(s_Waiting, {}))
            if (rect && !rect->m_LayoutHolds) Rebuild(*Top(rect.Get()));
    // If ten rounds weren't enough, the rest stays queued for the next call, and readers can still
    // ask for an update.
    if (s_Waiting.empty()) RectTransform::s_BringUpToDate = nullptr;
}

// Marks the entire subtree, since unchanged rectangles would otherwise be passed over. The lambda
// receives itself as an argument to be able to recurse. Run then updates everything else that is
// pending too. The reference must not be null.
void Layout::RebuildNow(Ref<RectTransform> rect) {
    const auto mark = [](auto& self, RectTransform& place) -> void {
        if (place.m_LayoutHolds && Has(IsLayoutController, place)) Wait(place);
        for (Transform* child : place.m_Children)
            if (RectTransform* inner = child->AsRect()) self(self, *inner);
    };
    mark(mark, *rect);
    Run();
}

void Layout::Rebuild(RectTransform& top) {
    // The former value is restored at the end, so a nested rebuild doesn't end the outer one's
    // protection.
    const bool outer = std::exchange(s_IsRunning, true);
    if (top.GetSceneObject()->IsActiveInHierarchy()) {
        // The widths must be complete before heights are measured, because the height of a wrapped
        // text or a flexible grid depends on its width.
        for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
            MeasureTree(top, axis);
            PlaceTree(top, axis);
        }
    }
    // Inactive trees are finished as well, without being computed, so that they don't stay
    // pending.
    Finish(top);
    s_IsRunning = outer;
}

namespace {

// An error in one group doesn't affect the others.
template <class Call>
void EachController(SceneObject& object, Call call) {
    object.EachWith(IsLayoutController, [&](Component& component) {
        if (!component.IsOn()) return;
        try {
            call(static_cast<LayoutController&>(component));
        } catch (...) {
            Log::Error(object.Path() + ", layout: " + DescribeError(std::current_exception()));
        }
    });
}

} // namespace

void Layout::MeasureTree(RectTransform& rect, Axis axis) {
    // The children come first, since a group adds up sizes that they must already have determined.
    EachWaiting(rect, [&](RectTransform& child) { MeasureTree(child, axis); });
    EachController(*rect.GetSceneObject(), [&](LayoutController& controller) { controller.MeasureChildren(axis); });
    // The groups further out depend on the size that the object gives itself.
    EachController(*rect.GetSceneObject(), [&](LayoutController& controller) { controller.FitOwnSize(axis); });
}

void Layout::PlaceTree(RectTransform& rect, Axis axis) {
    // The group comes first, since its children divide the size that they get from it.
    EachController(*rect.GetSceneObject(), [&](LayoutController& controller) { controller.PlaceChildren(axis); });
    EachWaiting(rect, [&](RectTransform& child) { PlaceTree(child, axis); });
}

void Layout::Finish(RectTransform& rect) {
    // The flag is set for the parent first; the children are still pending, which is how
    // EachWaiting finds them.
    rect.m_LayoutHolds = true;
    EachWaiting(rect, [](RectTransform& child) { Finish(child); });
}

LayoutSize Layout::Measure(const RectTransform& rect, Axis axis) {
    LayoutSize size;
    const LayoutElement* element = nullptr;
    rect.GetSceneObject()->EachWith(IsLayoutItem, [&](Component& component) {
        if (!component.IsOn()) return;
        if (&component.Class() == &ClassOf<LayoutElement>()) {
            // Only remembered here and applied after the loop, so that the order of the components
            // doesn't matter.
            element = &static_cast<LayoutElement&>(component);
            return;
        }
        const LayoutSize wish = static_cast<LayoutItem&>(component).Measure(axis);
        size = {std::max(size.Min, wish.Min), std::max(size.Preferred, wish.Preferred),
                std::max(size.Flexible, wish.Flexible)};
    });
    if (element) {
        const LayoutSize fixed = element->Measure(axis);
        if (fixed.Min >= 0) size.Min = fixed.Min;
        if (fixed.Preferred >= 0) size.Preferred = fixed.Preferred;
        if (fixed.Flexible >= 0) size.Flexible = fixed.Flexible;
    }
    // A preferred size is never below the minimum: a graphic that prefers 100 with an element that
    // demands at least 120 yields 120.
    size.Preferred = std::max(size.Min, size.Preferred);
    return size;
}

} // namespace engine
