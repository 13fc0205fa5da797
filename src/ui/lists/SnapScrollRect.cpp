#include "ui/lists/SnapScrollRect.h"

#include "engine/frame/Time.h"

#include <cmath>

COMPONENT(SnapScrollRect, BASE(ExclusionScrollRect), FIELD(IgnoreDrag), FIELD(PageNum), FIELD(Smoothness),
          FIELD(ScrollWeight));

namespace {

float StepOf(int32_t pages) { return pages > 1 ? 1 / static_cast<float>(pages - 1) : 1; }

int32_t Turned(int32_t page, int32_t pages, float position, float weight) {
    if (pages < 2) return page;
    const float moved = position / StepOf(pages) - static_cast<float>(page);
    const int32_t by = moved >= weight ? 1 : moved <= -weight ? -1 : 0;
    return std::clamp(page + by, 0, pages - 1);
}

} // namespace

void SnapScrollRect::OnEnable() {
    ExclusionScrollRect::OnEnable();
    m_IsMoving = true;
}

void SnapScrollRect::SetPageNum(Vector2Int pages) {
    PageNum = pages;
    m_IsMoving = true;
}

Vector2 SnapScrollRect::PlaceOf(Vector2Int page) const {
    const Vector2 now = Position();
    return {ScrollsHorizontally() && PageNum.x > 1 ? StepOf(PageNum.x) * static_cast<float>(page.x) : now.x,
            ScrollsVertically() && PageNum.y > 1 ? StepOf(PageNum.y) * static_cast<float>(page.y) : now.y};
}

void SnapScrollRect::ScrollTo(Vector2Int page, bool isImmediate) {
    const auto isPage = [](int32_t index, int32_t pages) { return index >= 0 && index < std::max(pages, 1); };
    if (!isPage(page.x, PageNum.x) || !isPage(page.y, PageNum.y)) return;
    m_Page = page;
    m_IsMoving = !isImmediate;
    if (isImmediate) SetPosition(PlaceOf(page));
}

void SnapScrollRect::OnBeginDrag(PointerEvent& event) {
    if (IgnoreDrag) return;
    ExclusionScrollRect::OnBeginDrag(event);
    m_IsDragging = true;
}

void SnapScrollRect::OnDrag(PointerEvent& event) {
    if (m_IsDragging) ExclusionScrollRect::OnDrag(event);
}

void SnapScrollRect::OnEndDrag(PointerEvent& event) {
    if (!std::exchange(m_IsDragging, false)) return;
    ExclusionScrollRect::OnEndDrag(event);
    StopMovement();
    TurnPage();
    m_IsMoving = true;
}

void SnapScrollRect::TurnPage() {
    Vector2Int page = m_Page;
    if (ScrollsHorizontally()) page.x = Turned(page.x, PageNum.x, Position().x, ScrollWeight);
    if (ScrollsVertically()) page.y = Turned(page.y, PageNum.y, Position().y, ScrollWeight);
    if (page == m_Page) return;
    m_Page = page;
    OnChangeIndex(page);
}

void SnapScrollRect::OnLateUpdate() {
    ExclusionScrollRect::OnLateUpdate();
    if (!m_IsMoving || m_IsDragging) return;
    constexpr float Near = 0.009f;
    const Vector2 target = PlaceOf(m_Page), way = target - Position();
    const Vector2 left = way * (1 - std::clamp(Smoothness * Time::Delta(), 0.0f, 1.0f));
    m_IsMoving = std::hypot(left.x, left.y) >= Near;
    SetPosition(m_IsMoving ? target - left : target);
    if (!m_IsMoving && way != Vector2()) OnScrollFinish(m_Page);
}
