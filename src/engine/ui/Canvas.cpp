/*
 * Fits canvases to the screen or their camera, and finds the graphic under a point. The canvases
 * that are on share one list, which the layout hook walks in each frame and Hit searches from
 * front to back. Mode and camera are taken from the root canvas wherever inner canvases can occur,
 * since those follow it. Drawing and hit tests use the same paint order, which each of them
 * updates first.
 */
#include "engine/ui/Canvas.h"

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Selectable.h"

#include <tuple>

namespace engine {

COMPONENT(Canvas, BASE(Drawable), FIELD_AS(m_Mode, "Mode"), FIELD_AS(m_Camera, "Camera"),
          FIELD_AS(m_PlaneDistance, "PlaneDistance"), FIELD_AS(m_HasOwnOrder, "HasOwnOrder"),
          FIELD_AS(m_TakesTaps, "TakesTaps"));

namespace {

std::vector<Ref<Canvas>> s_Canvases; // all canvases that are on

} // namespace

void Canvas::SetMode(CanvasMode mode) {
    m_Mode = mode;
    // A canvas that is off is fitted later, by OnEnable.
    if (IsOn()) Fit();
}
Ref<Camera> Canvas::GetCamera() const { return m_Camera; }
void Canvas::SetCamera(Ref<Camera> camera) {
    m_Camera = camera;
    if (IsOn()) Fit();
}

void Canvas::SetOwnOrder(bool own) {
    m_HasOwnOrder = own;
    GetTransform()->TreeChanged();
}

void Canvas::OnEnable() {
    s_Canvases.push_back(this);
    Fit();
}
void Canvas::OnDisable() { std::erase(s_Canvases, Ref<Canvas>(this)); }

// The search goes upwards, so the last canvas found is the outermost.
Ref<Canvas> Canvas::Root() const { return GetSceneObject()->GetComponents<Canvas>(Search::Above, true).Last(); }

Ref<Canvas> Canvas::Outer() const {
    // Starts at the parent, so that the canvas doesn't find itself.
    const Ref<Transform> parent = GetTransform()->Parent();
    return parent ? parent->GetSceneObject()->GetComponent<Canvas>(Search::Above) : nullptr;
}

// Camera mode without a camera counts as an overlay. Fit relies on this: past its check for the
// world mode, a canvas that is no overlay has a camera.
bool Canvas::IsOverlay() const { return m_Mode == CanvasMode::Overlay || (m_Mode == CanvasMode::Camera && !m_Camera); }

void Canvas::FitAll() {
    // Walks a copy, which stays valid if the list changes meanwhile.
    for (const Ref<Canvas>& canvas : std::vector(s_Canvases))
        if (canvas) canvas->Fit();
}
// Fits the canvases first, so that the layout works with the sizes of this frame.
static const FrameHook s_Layout(FrameStep::Layout, [] {
    Canvas::FitAll();
    Layout::Run();
});

void Canvas::Fit() {
    if (m_Mode == CanvasMode::World || Outer()) return;
    RectTransform* rect = GetTransform()->AsRect();
    if (!rect) return;
    Vector3 center, corner;
    Quaternion rotation;
    if (IsOverlay()) {
        const Screen& screen = Screen::Get();
        corner = Vector3(static_cast<float>(screen.Width), static_cast<float>(screen.Height));
        center = corner / 2;
    } else {
        center = m_Camera->ViewportToWorld({0.5f, 0.5f, m_PlaneDistance});
        corner = m_Camera->ViewportToWorld({1, 1, m_PlaneDistance});
        rotation = m_Camera->GetTransform()->Rotation();
    }
    // Half of the visible area, turned into the canvas's own axes. A screen of 1280 x 720 gives
    // (640, 360), so the scale is 1280 / 1920 = 0.667 and the height 720 / 0.667 = 1080 units.
    const Vector3 half = rotation.Inverse() * (corner - center);
    const float scale = half.x * 2 / ScreenWidth;
    // Written as a negation to catch NaN as well as 0. The rectangle then keeps its last state,
    // and the division below can't fail.
    if (!(scale > 0)) return;
    // With the pivot in the middle, the position set below is the center of the screen.
    rect->SetPivot({0.5f, 0.5f});
    rect->SetSize({ScreenWidth, half.y * 2 / scale});
    rect->SetPosition(center);
    rect->SetRotation(rotation);
    rect->SetLocalScale({scale, scale, scale});
}

Ray Canvas::ScreenRay(Vector2 point) const {
    const Ref<Canvas> root = Root();
    // An overlay has one unit per pixel, so the point is already a world position; the ray starts
    // just in front of it.
    if (root->IsOverlay()) return {{point, -1}, Vector3::Forward};
    return root->m_Camera ? root->m_Camera->ScreenRay(point) : Ray();
}

Vector2 Canvas::FromScreen(Vector2 point, Ref<Transform> inside) const {
    Vector2 at;
    MeetPlane(inside ? *inside : *GetTransform(), ScreenRay(point), at);
    return at;
}

Vector2 Canvas::ToScreen(Vector3 worldPoint) const {
    const Ref<Canvas> root = Root();
    return Vector2(root->IsOverlay() || !root->m_Camera ? worldPoint : root->m_Camera->WorldToScreen(worldPoint));
}

bool Canvas::ShowsIn(const Camera* camera) const {
    const Ref<Canvas> root = Root();
    // An inner canvas without its own order isn't shown separately, but as a part of its root.
    if (root.Get() != this && !(m_HasOwnOrder && root->IsOn())) return false;
    // A null camera stands for the overlay pass.
    if (root->IsOverlay()) return !camera;
    if (root->m_Mode == CanvasMode::Camera && root->m_Camera.Get() != camera) return false;
    return Drawable::ShowsIn(camera);
}

Bounds Canvas::GetBounds() const {
    // Graphics of an inner canvas may be anywhere on the screen.
    if (const Ref<Canvas> root = Root(); root->m_Mode != CanvasMode::World && root.Get() != this)
        return root->GetBounds();
    const Rect rect = GetTransform()->AsRect()->GetRect();
    // Includes all four corners, because a rotated canvas may have its extremes at any of them.
    Bounds bounds{GetTransform()->ToWorld(rect.Min()), {}};
    for (const Vector2 corner : {rect.Max(), Vector2(rect.Min().x, rect.Max().y), Vector2(rect.Max().x, rect.Min().y)})
        bounds.Include(GetTransform()->ToWorld(corner));
    return bounds;
}

void Canvas::Draw(DrawList& list) {
    m_Order.Update(*GetTransform());
    m_Order.Draw(list);
}

// Tells whether this canvas is in front of the other: overlays come first, then cameras of greater
// depth, then the sorting key.
bool Canvas::IsBefore(const Canvas& other) const {
    const Ref<Canvas> root = Root(), otherRoot = other.Root();
    if (root->IsOverlay() != otherRoot->IsOverlay()) return root->IsOverlay();
    if (!root->IsOverlay() && root->m_Camera != otherRoot->m_Camera)
        return root->m_Camera->Depth() > otherRoot->m_Camera->Depth();
    // Sorts the canvases in the order in which they are drawn.
    const auto key = [](const Canvas& canvas, const Canvas& root) {
        // The greater key is in front. The distance is negated so that the nearer plane wins, as
        // -50 > -100, and the id decides between equals.
        return std::tuple(canvas.SortingRank(), canvas.SortingOrder(), -root.m_PlaneDistance, canvas.Id());
    };
    return key(*this, *root) > key(other, *otherRoot);
}

Ref<Graphic> Canvas::Hit(Vector2 point) {
    std::vector<Canvas*> canvases;
    for (const Ref<Canvas>& canvas : s_Canvases) {
        if (!canvas) continue; // it was destroyed in this frame
        const Ref<Canvas> root = canvas->Root();
        const Camera* camera = root->IsOverlay() ? nullptr : root->m_Camera.Get();
        // A camera that draws into a target doesn't show its canvases on the screen, so taps can't
        // reach them.
        const bool isOnScreen = root->IsOverlay() || (camera && camera->IsOn() && !camera->Target());
        if (isOnScreen && canvas->ShowsIn(camera)) canvases.push_back(canvas.Get());
    }
    std::sort(canvases.begin(), canvases.end(), [](const Canvas* a, const Canvas* b) { return a->IsBefore(*b); });
    for (Canvas* canvas : canvases) {
        // The tree may have changed since the last drawing.
        canvas->m_Order.Update(*canvas->GetTransform());
        const Ref<Camera> camera = canvas->Root()->m_Camera;
        const auto passes = [&](Graphic& graphic) {
            // Each widget at or above the graphic can refuse the point; the search then goes on
            // with what lies behind.
            for (const Ref<Selectable>& widget : graphic.GetSceneObject()->GetComponents<Selectable>(Search::Above))
                if (!widget->IsRaycastLocationValid(point, camera)) return false;
            return true;
        };
        if (const Ref<Graphic> hit = canvas->m_Order.Hit(canvas->ScreenRay(point), passes)) return hit;
    }
    return {};
}

} // namespace engine
