/*
 * Keeps the chosen page in m_Page and lets OnLateUpdate move the view towards it. Drags and the
 * wheel choose a page through TurnTo, which reports a change, while a direct ScrollTo does not
 * call OnChangeIndex. Positions run from 0 to 1 over all pages, so three pages lie at 0, 0.5 and
 * 1.
 */
#include "ui/lists/SnapScrollRect.h"

#include "engine/frame/Time.h"

COMPONENT(SnapScrollRect, BASE(ExclusionScrollRect), FIELD(IgnoreDrag), FIELD(PageNum), FIELD(Smoothness),
          FIELD(ScrollWeight));

namespace {

float StepOf(int32_t pages) { return pages > 1 ? 1 / static_cast<float>(pages - 1) : 1; }

// Returns by how many pages a drag to this position turns the view: -1, 0 or 1.
int32_t TurnOf(int32_t page, int32_t pages, float position, float weight) {
    // On page 1 of 3, position 0.56 gives 0.56 / 0.5 - 1 = 0.12, enough for a weight of 0.1.
    const float moved = position / StepOf(pages) - static_cast<float>(page);
    return moved >= weight ? 1 : moved <= -weight ? -1 : 0;
}

} // namespace

Vector2 SnapScrollRect::PlaceOf(Vector2Int page) const {
    const Vector2 now = Position();
    // A direction without pages keeps its present position, so it adds nothing to the way left.
    return {ScrollsHorizontally() && PageNum.x > 1 ? StepOf(PageNum.x) * static_cast<float>(page.x) : now.x,
            ScrollsVertically() && PageNum.y > 1 ? StepOf(PageNum.y) * static_cast<float>(page.y) : now.y};
}

void SnapScrollRect::ScrollTo(Vector2Int page, bool isImmediate) {
    // Index 0 is valid even for a page count of 0, which the unused direction has by default.
    const auto isPage = [](int32_t index, int32_t pages) { return index >= 0 && index < std::max(pages, 1); };
    if (!isPage(page.x, PageNum.x) || !isPage(page.y, PageNum.y)) return;
    m_Page = page;
    if (isImmediate) SetPosition(PlaceOf(page));
}

void SnapScrollRect::TurnTo(Vector2Int page) {
    const Vector2Int before = m_Page;
    ScrollTo(page);
    if (m_Page != before) OnChangeIndex(m_Page);
}

void SnapScrollRect::TurnWheel(float steps) {
    const int32_t up = steps > 0 ? 1 : -1;
    TurnTo(m_Page + (PageNum.x > 1 ? Vector2Int(-up, 0) : Vector2Int(0, up)));
}

void SnapScrollRect::OnBeginDrag(PointerEvent& event) {
    if (!IgnoreDrag) ExclusionScrollRect::OnBeginDrag(event);
}

void SnapScrollRect::OnEndDrag(PointerEvent& event) {
    if (!IsDragging()) return;
    ExclusionScrollRect::OnEndDrag(event);
    // Leftover speed would work against the movement to the page.
    StopMovement();
    const Vector2 at = Position();
    const auto turn = [this](bool scrolls, int32_t page, int32_t pages, float position) {
        return scrolls && pages > 1 ? std::clamp(page + TurnOf(page, pages, position, ScrollWeight), 0, pages - 1)
                                    : page;
    };
    TurnTo(
        {turn(ScrollsHorizontally(), m_Page.x, PageNum.x, at.x), turn(ScrollsVertically(), m_Page.y, PageNum.y, at.y)});
}

// Moves the view to its page, after a drag as well as after a change of the window's size.
void SnapScrollRect::OnLateUpdate() {
    ExclusionScrollRect::OnLateUpdate();
    constexpr float Still = 0.00001f, Near = 0.009f;
    const Vector2 before = Position(), target = PlaceOf(m_Page), way = target - before;
    if (IsDragging() || way.Length() < Still) return;
    // A Smoothness of 10 and a frame of 0.02 s cover a fifth of the way. The clamp prevents
    // overshooting in long frames.
    const Vector2 left = way * (1 - std::clamp(Smoothness * Time::RealDelta(), 0.0f, 1.0f));
    const bool isThere = left.Length() < Near;
    SetPosition(isThere ? target : target - left);
    // If the position could not change, the way stays open, and without this check the callback
    // would come in every frame.
    if (isThere && Position() != before) OnScrollFinish(m_Page);
}
