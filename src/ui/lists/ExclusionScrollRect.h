#pragma once

#include "engine/ui/ScrollView.h"

// A ScrollView that starts to move only after a certain distance, and then blocks others until the drag ends. Nested
// lists are registered with each other, and the first one that reaches its distance gets the drag.
class ExclusionScrollRect : public engine::ScrollView {
public:
    void AddExclusionScrollRect(const Ref<ExclusionScrollRect>& other);

    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;

private:
    bool IsTaking() const { return m_HasTaken && IsDragging(); }

    List<Ref<ExclusionScrollRect>> exclusionScrollRects = List<Ref<ExclusionScrollRect>>::Empty();
    Vector2 Threshold{30, 60};          // for horizontal and for vertical scrolling
    bool m_HasTaken = false;            // the current drag belongs to this view
    Ref<ExclusionScrollRect> m_TakenBy; // the view that blocks this one until its drag ends
    Vector2 m_Moved;
    DESCRIBED(ExclusionScrollRect);
};
