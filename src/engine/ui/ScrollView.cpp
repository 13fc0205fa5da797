/*
 * Moves a content rectangle behind a viewport by drags, the wheel, scroll bars and inertia. The
 * drag handlers move the content at once, while OnLateUpdate samples the drag's speed or, without
 * a drag, follows the wheel and lets the content glide. These steps compute a shift in viewport
 * coordinates from ContentArea and Gap, and MoveContent applies it. OnLateUpdate then compares the
 * area with the last one, and on a change updates the bars and raises OnChanged. The bars call the
 * position setters, but are updated quietly, so the two don't trigger each other.
 */
#include "engine/ui/ScrollView.h"

#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/ScrollBar.h"

namespace engine {

COMPONENT(ScrollView, FIELD_AS(m_Content, "Content"), FIELD_AS(m_Viewport, "Viewport"),
          FIELD_AS(m_HorizontalBar, "HorizontalBar"), FIELD_AS(m_VerticalBar, "VerticalBar"),
          FIELD_AS(m_ScrollsHorizontally, "ScrollsHorizontally"), FIELD_AS(m_ScrollsVertically, "ScrollsVertically"),
          FIELD_AS(m_HasInertia, "HasInertia"), FIELD_AS(m_Ends, "Ends"), FIELD(OnChanged));

namespace {

// Differences up to this size count as none, so rounding errors neither show a bar nor start a
// spring.
constexpr float Fits = 0.01f;
constexpr float SpringSeconds = 0.1f; // the approximate time in which the content springs back
// A speed of 1000 falls to 135 within a second.
constexpr float SpeedLeftAfterSecond = 0.135f;
// The speed shrinks by a factor and would not reach 0 by itself, so slower content is stopped.
constexpr float LeastSpeed = 1;
constexpr float WheelStep = 120, WheelSpeed = 15; // units per step, and the share of the distance per second
constexpr float Stretch = 0.55f;                  // how easily the content can be pulled beyond its end

// With 300 units hidden and an offset of 75, the position is 0.25. Content that fits has nothing
// to divide by and gets a fixed position.
float PositionOf(float hidden, float offset, float whenFitting) {
    return hidden > Fits ? offset / hidden : whenFitting;
}

// Returns how far the content moves when it is dragged this far beyond its end.
float GiveWay(float beyond, float viewSize) {
    if (viewSize <= 0) return 0;
    // The result approaches the view size but doesn't reach it: 100 units beyond the end of a view
    // of 100 give about 35.
    return (1 - 1 / (std::abs(beyond) * Stretch / viewSize + 1)) * viewSize * (beyond < 0 ? -1.0f : 1.0f);
}

// Returns the shift that closes the gap between content and view. For a view from 0 to 100,
// content from 20 to 320 gives -20, and content from -250 to 50 gives 50. Content smaller than the
// view is put at one edge, chosen by standsAtEnd.
float GapOn(float from, float to, float viewFrom, float viewTo, bool standsAtEnd) {
    float gap = standsAtEnd ? viewTo - to : viewFrom - from;
    if (to - from > viewTo - viewFrom) gap = from > viewFrom ? viewFrom - from : to < viewTo ? viewTo - to : 0;
    return std::abs(gap) > Fits ? gap : 0;
}

// Moves the content along one axis after a drag: back to the end, or on with decreasing speed.
float GlideOn(float gap, float& speed, float seconds, ScrollEnds ends, bool hasInertia) {
    if (gap != 0 && ends == ScrollEnds::Elastic) {
        // A critically damped spring, which doesn't overshoot.
        const float pull = 2 / SpringSeconds, left = std::exp(-pull * seconds);
        const float change = (speed - pull * gap) * seconds;
        // The content starts at -gap from its resting place and is at rest after this time, so it
        // moves by gap + rest.
        const float rest = (-gap + change) * left;
        speed = (speed - pull * change) * left;
        if (std::abs(rest) > Fits || std::abs(speed) > LeastSpeed) return gap + rest;
        speed = 0;
        // Close enough and slow enough: goes exactly to the end, so that the spring finishes.
        return gap;
    }
    // The power of the elapsed time makes the slowdown independent of the frame rate.
    speed = hasInertia ? speed * std::pow(SpeedLeftAfterSecond, seconds) : 0;
    if (std::abs(speed) < LeastSpeed) speed = 0;
    return speed * seconds;
}

} // namespace

Ref<RectTransform> ScrollView::Content() const { return m_Content; }
void ScrollView::SetContent(Ref<RectTransform> content) { m_Content = content; }
Ref<RectTransform> ScrollView::Viewport() const { return m_Viewport ? m_Viewport : GetSceneObject()->GetRect(); }
void ScrollView::SetScrolls(bool horizontally, bool vertically) {
    m_ScrollsHorizontally = horizontally;
    m_ScrollsVertically = vertically;
}

Ref<ScrollBar> ScrollView::HorizontalBar() const { return m_HorizontalBar; }
Ref<ScrollBar> ScrollView::VerticalBar() const { return m_VerticalBar; }
void ScrollView::SetBars(Ref<ScrollBar> horizontal, Ref<ScrollBar> vertical) {
    // The old bars must be released before they are replaced, or they would go on scrolling this
    // view.
    HearBars(false);
    m_HorizontalBar = horizontal;
    m_VerticalBar = vertical;
    HearBars(IsOn());
    // Makes the next OnLateUpdate see a change and set up the new bars.
    m_LastArea = {};
}

void ScrollView::HearBars(bool hears) {
    const auto hear = [&](Ref<ScrollBar> bar, void (ScrollView::*method)(float)) {
        if (!bar) return;
        // Removing first keeps a repeated call from adding the method twice.
        bar->OnChanged.Remove(this, method);
        if (hears) bar->OnChanged.Append(this, method);
    };
    hear(m_HorizontalBar, &ScrollView::SetHorizontalPosition);
    hear(m_VerticalBar, &ScrollView::SetVerticalPosition);
}

void ScrollView::OnEnable() { HearBars(true); }
void ScrollView::OnDisable() {
    HearBars(false);
    m_IsDragging = false;
    // Otherwise the content would move on by itself when the view is enabled again.
    m_Velocity = m_WheelWay = {};
}

Rect ScrollView::ContentArea() const {
    const Rect content = m_Content->GetRect();
    const Ref<RectTransform> viewport = Viewport();
    // World coordinates would all coincide while a dialog opens, since it grows from scale 0.
    const auto seen = [&](Vector3 corner) {
        Ref<Transform> place = m_Content;
        for (; place && place != viewport; place = place->Parent())
            corner =
                Matrix4::Placement(place->LocalPosition(), place->LocalRotation(), place->LocalScale()).Point(corner);
        // If the viewport isn't above the content, the loop runs past the root and leaves the
        // corner in world coordinates.
        return Vector2(place ? corner : viewport->ToLocal(corner));
    };
    return Rect::Between(seen(content.Min()), seen(content.Max()));
}

Vector2 ScrollView::Gap(const Rect& area) const {
    const Rect view = Viewport()->GetRect();
    // Content smaller than the view stands at the low end of x but at the high end of y.
    return {GapOn(area.x, area.Max().x, view.x, view.Max().x, false),
            GapOn(area.y, area.Max().y, view.y, view.Max().y, true)};
}

void ScrollView::MoveContent(Vector2 by) {
    if (by == Vector2()) return;
    const Ref<RectTransform> viewport = Viewport();
    // In a direct child of the viewport, the shift can be added as it is. Deeper content goes
    // through world coordinates, because the parents between them may be scaled or rotated.
    if (m_Content->Parent() == viewport) return m_Content->SetAnchoredPosition(m_Content->AnchoredPosition() + by);
    m_Content->SetPosition(viewport->ToWorld(viewport->ToLocal(m_Content->Position()) + by));
}

Vector2 ScrollView::Position() const {
    if (!m_Content) return {0, 1};
    const Rect content = ContentArea(), view = Viewport()->GetRect();
    // The offset is 0 when the low edges meet and equals the hidden size when the high edges meet,
    // so y is 1 at the top.
    const Vector2 hidden = content.Size() - view.Size(), offset = view.Min() - content.Min();
    return {PositionOf(hidden.x, offset.x, 0), PositionOf(hidden.y, offset.y, 1)};
}

void ScrollView::SetPosition(Vector2 position) {
    if (!m_Content) return;
    const Rect content = ContentArea(), view = Viewport()->GetRect();
    const Vector2 hidden = content.Size() - view.Size();
    const Vector2 share(hidden.x > Fits ? position.x : 0, hidden.y > Fits ? position.y : 1);
    // The inverse of Position: with 300 units hidden and position 0.25, the content starts 75
    // units before the view.
    MoveContent(view.Min() - hidden * share - content.Min());
}

// A press stops gliding content, even if it doesn't become a drag.
void ScrollView::OnPotentialDrag(PointerEvent&) { m_Velocity = {}; }

void ScrollView::OnBeginDrag(PointerEvent& event) {
    if (!IsOn() || !m_Content) return;
    m_IsDragging = true;
    m_WheelWay = {};
    m_Finger = event.Finger;
    m_BeginFrame = Time::FrameCount();
    m_DragStart = event.PositionIn(Viewport());
    m_ContentStart = m_SpeedFrom = ContentArea().Min();
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (!m_IsDragging || !m_Content) return;
    const Rect area = ContentArea();
    // Computed from the start of the drag, not from the last step, so that the resistance beyond
    // the end doesn't add up from event to event.
    Vector2 by = m_ContentStart + event.PositionIn(Viewport()) - m_DragStart - area.Min();
    if (!m_ScrollsHorizontally) by.x = 0;
    if (!m_ScrollsVertically) by.y = 0;
    if (m_Ends != ScrollEnds::Open) {
        const Vector2 gap = Gap({area.Min() + by, area.Size()}), view = Viewport()->GetRect().Size();
        by += gap;
        // Adding the gap stopped the content at its end. This lets it out again by the reduced
        // distance, so a pull of 100 beyond the end shows as about 35 in a view of 100.
        if (m_Ends == ScrollEnds::Elastic) by -= Vector2(GiveWay(gap.x, view.x), GiveWay(gap.y, view.y));
    }
    MoveContent(by);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    if (!std::exchange(m_IsDragging, false) || !m_Content) return;
    // With a low frame rate, a quick drag can begin and end within one frame, and the view must follow it all the same.
    const Vector2 at = event.PositionIn(Viewport());
    if (m_BeginFrame == Time::FrameCount() && at == m_DragStart) {
        PointerEvent before = event;
        // The movement is in screen pixels, so both points are converted before they are
        // subtracted.
        before.Position -= event.Movement;
        const Vector2 by = at - before.PositionIn(Viewport());
        MoveContent({m_ScrollsHorizontally ? by.x : 0, m_ScrollsVertically ? by.y : 0});
    }
    if (m_HasInertia && event.Movement != Vector2()) FollowSpeed(Time::RealDelta());
}

void ScrollView::FollowSpeed(float seconds) {
    // Avoids a division by zero. The starting point is kept, so the way counts in the next sample.
    if (seconds <= 0) return;
    const Vector2 from = std::exchange(m_SpeedFrom, ContentArea().Min());
    // Blends the samples to smooth out jitter: a frame of 0.02 seconds moves the speed a fifth of
    // the way to the new one.
    m_Velocity = Lerp(m_Velocity, (m_SpeedFrom - from) / seconds, seconds * 10);
}

void ScrollView::Glide(float seconds) {
    const Rect area = ContentArea();
    const Vector2 gap = m_Ends == ScrollEnds::Open ? Vector2() : Gap(area);
    if (gap == Vector2() && m_Velocity == Vector2()) return;
    Vector2 by;
    if (m_ScrollsHorizontally) by.x = GlideOn(gap.x, m_Velocity.x, seconds, m_Ends, m_HasInertia);
    if (m_ScrollsVertically) by.y = GlideOn(gap.y, m_Velocity.y, seconds, m_Ends, m_HasInertia);
    // Takes back what the glide would move beyond a hard end.
    if (m_Ends == ScrollEnds::Hard) by += Gap({area.Min() + by, area.Size()});
    MoveContent(by);
}

void ScrollView::TurnWheel(float steps) {
    if (m_IsDragging) return;
    m_Velocity = {};
    // The turn is queued here and FollowWheel works it off over several frames. The horizontal
    // axis gets it if the vertical one doesn't scroll.
    if (m_ScrollsVertically) m_WheelWay.y -= steps * WheelStep;
    else if (m_ScrollsHorizontally) m_WheelWay.x += steps * WheelStep;
}

// Scrolls up to the end, but not beyond it.
void ScrollView::FollowWheel(float seconds) {
    if (m_WheelWay == Vector2()) return;
    // At 0.02 seconds per frame, a step of 120 begins with 36 units. The last piece below 1 goes
    // at once, since a share of the rest would not finish, and the limit of 1 prevents
    // overshooting in a long frame.
    const Vector2 by = m_WheelWay.Length() < 1 ? m_WheelWay : m_WheelWay * std::min(seconds * WheelSpeed, 1.0f);
    const Rect area = ContentArea();
    const Vector2 gap = m_Ends == ScrollEnds::Open ? Vector2() : Gap({area.Min() + by, area.Size()});
    MoveContent(by + gap);
    // At the end the remaining way is dropped, or it would keep pushing against the end.
    m_WheelWay = gap == Vector2() ? m_WheelWay - by : Vector2();
}

void ScrollView::OnLateUpdate() {
    if (!m_Content) return;
    const float seconds = Time::RealDelta();
    // If a handler has cleared the drag's target, the end of the drag isn't reported.
    if (m_IsDragging && m_Finger >= 0 && !Input::FindTouch(m_Finger)) m_IsDragging = false;
    if (m_IsDragging) {
        if (m_HasInertia) FollowSpeed(seconds);
    } else {
        FollowWheel(seconds);
        Glide(seconds);
    }
    const Rect area = ContentArea();
    if (area == m_LastArea) return;
    // Stored before OnChanged is raised, so content moved by a handler is noticed in the next
    // frame.
    m_LastArea = area;
    ShowBars(area);
    OnChanged(Position());
}

void ScrollView::ShowBars(const Rect& area) {
    const Rect view = Viewport()->GetRect();
    const Vector2 position = Position();
    const auto show = [](Ref<ScrollBar> bar, float size, float content, float position) {
        if (!bar) return;
        bar->GetSceneObject()->SetActive(content - size > Fits);
        // A view of 100 on content of 400 gives a handle of a quarter. Empty content fills the
        // bar.
        bar->SetSize(content > 0 ? size / content : 1);
        bar->SetValueQuietly(position);
    };
    show(m_HorizontalBar, view.width, area.width, position.x);
    show(m_VerticalBar, view.height, area.height, position.y);
}

} // namespace engine
