#pragma once

#include "engine/async/Callback.h"
#include "engine/values/Vector2Int.h"
#include "ui/lists/ExclusionScrollRect.h"

// A scroll view with pages, which a drag turns one at a time. Its content must be as large as all pages together.
//     m_Pages->SetPageNum({3, 1});
//     m_Pages->OnChangeIndex.Set(this, [this](Vector2Int page) { ShowTab(page.x); });
class SnapScrollRect : public ExclusionScrollRect {
public:
    Callback<engine::Vector2Int> OnChangeIndex;  // called when the player has turned the page
    Callback<engine::Vector2Int> OnScrollFinish; // called when the view has come to rest on a page

    void SetPageNum(engine::Vector2Int pages) { PageNum = pages; }
    // Ignores pages that don't exist.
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
    // Speed of the movement; part of a page that a drag must cover to turn it.
    float Smoothness = 10, ScrollWeight = 0.1f;
    engine::Vector2Int m_Page;
    DESCRIBED(SnapScrollRect);
};
