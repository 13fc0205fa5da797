/*
 * Scrolls the list so that a chosen shelf sits just below the upper edge, at once or with a tween.
 * The tween is kept in a field, so that a new request or a drag can stop it.
 */
#include "events/fashion/FashionFortuneVerticalViewController.h"

#include "engine/objects/RectTransform.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/ScrollView.h"

#include <limits>

COMPONENT(FashionFortuneVerticalViewController, BASE(ViewBaseController));

void FashionFortuneVerticalViewController::SetScrollPosition(int32_t index, float duration) {
    constexpr float Above = 80; // how much of the previous shelf stays visible
    const Ref<ScrollView> view = GetComponent<ScrollView>();
    const float hidden = view->Content()->Size().y - view->Viewport()->Size().y;
    m_Scrolling.Kill();
    // Content that fits has nothing to scroll, and would make the divisor below zero or negative.
    if (hidden <= 0) return;
    const float start = static_cast<float>(index) * CellSizeAtIndex(index).y - Above;
    // Position 1 is the top. With cells 300 high, 1000 hidden and index 2, start is 520 and the
    // position 0.48. Index 0 gives -80, which is clamped to the top.
    const float to = 1 - std::clamp(start / hidden, 0.0f, 1.0f);
    view->StopMovement();
    if (duration <= 0) return ResetScrollPosition(to);
    m_Scrolling = TweenTo(
                      this, to, duration, [this] { return ScrollPosition(); },
                      [this](float position) { ResetScrollPosition(position); })
                      .SetEase(Ease::OutCubic);
}

void FashionFortuneVerticalViewController::OnUpdate() {
    if (GetComponent<ScrollView>()->IsDragging()) m_Scrolling.Kill();
    ViewBaseController::OnUpdate();
}

// Lower shelves are drawn in front of those above them.
void FashionFortuneVerticalViewController::AfterVisibleRectCalcCalBack() {
    for (const Ref<SceneObject>& cell : Cells()) cell->GetTransform()->SetSiblingIndex(std::numeric_limits<int>::max());
}
