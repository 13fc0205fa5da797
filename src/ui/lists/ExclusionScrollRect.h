#pragma once

#include "engine/ui/ScrollView.h"

// A view that moves only once a drag is long enough, and stops the others until it ends. Lists that lie in each other
// name each other here, and the first drag decides which of them is meant.
class ExclusionScrollRect : public engine::ScrollView {
public:
    void AddExclusionScrollRect(const Ref<ExclusionScrollRect>& other);

    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;

private:
    bool IsTaking() const { return m_HasTaken && IsDragging(); }

    List<Ref<ExclusionScrollRect>> exclusionScrollRects = List<Ref<ExclusionScrollRect>>::Empty();
    Vector2 Threshold{30, 60};          // for each way in which the view scrolls
    bool m_HasTaken = false;            // the present drag
    Ref<ExclusionScrollRect> m_TakenBy; // who has stopped this one, for as long as its drag lasts
    Vector2 m_Moved;
    DESCRIBED(ExclusionScrollRect);
};
