#pragma once

#include "engine/async/Callback.h"
#include "engine/values/Vector2Int.h"
#include "ui/lists/ExclusionScrollRect.h"

// Pages that a drag turns one at a time. Its content is as wide or as high as all pages together.
//     m_Pages->SetPageNum({3, 1});
//     m_Pages->OnChangeIndex.Set(this, [this](Vector2Int page) { ShowTab(page.x); });
class SnapScrollRect : public ExclusionScrollRect {
public:
    Callback<engine::Vector2Int> OnChangeIndex;  // a drag has turned the page
    Callback<engine::Vector2Int> OnScrollFinish; // it stands still there

    void SetPageNum(engine::Vector2Int pages) { PageNum = pages; }
    // What is no page is ignored.
    void ScrollTo(engine::Vector2Int page, bool isImmediate = false);
    engine::Vector2Int Page() const { return m_Page; }
    bool IgnoreDrag = false;

    void TurnWheel(float steps) override;
    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnEndDrag(engine::PointerEvent& event) override;
    void OnLateUpdate() override;

private:
    Vector2 PlaceOf(engine::Vector2Int page) const;
    void TurnTo(engine::Vector2Int page);

    engine::Vector2Int PageNum{3, 0};
    float Smoothness = 10, ScrollWeight = 0.1f; // how fast it goes there, and which part of a page turns it
    engine::Vector2Int m_Page;
    DESCRIBED(SnapScrollRect);
};
