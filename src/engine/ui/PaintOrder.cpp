/*
 * Flattens the objects below a canvas into steps in painting order and scopes that refer to their
 * outer scope by index. Update must come before Draw and Hit; it keeps both lists while the canvas
 * is still marked as seen by this object. Draw goes through the steps forwards and Hit backwards,
 * so what is painted last is hit first. Both call Weigh first, so changes of opacity or tap
 * settings take effect without rebuilding the lists.
 */
#include "engine/ui/PaintOrder.h"

#include "engine/draw/DrawList.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Selectable.h"

namespace engine {

bool MeetPlane(const Transform& place, const Ray& ray, Vector2& at) {
    const Matrix4& world = place.LocalToWorld();
    const auto column = [&](int i) { return Vector3(world.m[0][i], world.m[1][i], world.m[2][i]); };
    // Solves origin + x * right + y * up = start + distance * direction by Cramer's rule.
    const Vector3 right = column(0), up = column(1), way = ray.origin - column(3), back = -ray.direction;
    const Vector3 normal = Cross(up, back);
    const float size = Dot(right, normal);
    // The ray is parallel to the plane, or the object is scaled to nothing along an axis.
    if (size == 0) return false;
    // The distance isn't computed, so a plane behind the start of the ray is met, too. For an
    // unscaled object at the origin and a ray from (3, 2, -5) along z, size is -1 and the result
    // is (-3 / -1, -2 / -1) = (3, 2).
    at = {Dot(way, normal) / size, Dot(right, Cross(way, back)) / size};
    return true;
}

// Compares exact classes. Whatever is neither a CanvasGroup nor a Mask counts as a Canvas, and the
// callers cast it to one.
PaintOrder::Scope::Kind PaintOrder::KindOf(const Component& part) {
    if (&part.Class() == &ClassOf<CanvasGroup>()) return Scope::Group;
    return &part.Class() == &ClassOf<engine::Mask>() ? Scope::Mask : Scope::Canvas;
}

void PaintOrder::Update(Transform& canvas) {
    if (canvas.m_SeenBy == this) return;
    m_Scopes.clear();
    m_Steps.clear();
    AddScope(canvas, Scope::Root, 0);
    Add(canvas, 0, true);
}

// An outer scope is added before those inside it, so its index is smaller. Weigh and Hit rely on
// this to handle all scopes in a single pass.
int PaintOrder::AddScope(Component& part, Scope::Kind kind, int outer) {
    m_Scopes.push_back({&part, kind, outer});
    return static_cast<int>(m_Scopes.size()) - 1;
}

void PaintOrder::Add(Transform& place, int scope, bool isRoot) {
    const SceneObject& object = *place.GetSceneObject();
    if (!object.IsActiveInHierarchy()) return;

    Component* parts[3] = {};
    object.EachWith(IsCanvasPart, [&](Component& part) { parts[KindOf(part)] = &part; });
    // An inner canvas with its own sorting order draws itself.
    const auto* canvas = static_cast<Canvas*>(parts[Scope::Canvas]);
    if (canvas && !isRoot && (!canvas->IsOn() || canvas->HasOwnOrder())) return;
    place.m_SeenBy = this;

    // Canvas and group come before the object's own graphics, because they affect these as well.
    // The mask's scope is only added afterwards, since it applies to the children.
    for (Component* part : {parts[Scope::Canvas], parts[Scope::Group]})
        if (part && part->IsOn()) scope = AddScope(*part, KindOf(*part), scope);
    Component* mask = parts[Scope::Mask];
    if (mask && !mask->IsOn()) mask = nullptr;
    object.EachWith(IsGraphic, [&](Component& graphic) {
        // On an object with a mask, the graphics are marked as its shape; Draw skips them, because
        // Mask::Begin paints the shape.
        if (graphic.IsOn()) m_Steps.push_back({Step::Shows, scope, static_cast<Graphic*>(&graphic), mask != nullptr});
    });
    if (mask) {
        scope = AddScope(*mask, Scope::Mask, scope);
        m_Steps.push_back({Step::MaskBegins, scope});
    }
    for (Transform* child : place.m_Children) Add(*child, scope, false);
    if (mask) m_Steps.push_back({Step::MaskEnds, scope});
}

void PaintOrder::Apply(const Component& part, Scope& scope) {
    if (KindOf(part) == Scope::Canvas) {
        scope.TakesTaps &= static_cast<const Canvas&>(part).TakesTaps();
    } else if (KindOf(part) == Scope::Group) {
        const auto& group = static_cast<const CanvasGroup&>(part);
        scope.Opacity = group.Alpha() * (group.IgnoresParents() ? 1 : scope.Opacity);
        scope.TakesTaps = group.BlocksTaps() && (group.IgnoresParents() || scope.TakesTaps);
    }
}

void PaintOrder::Weigh() {
    // The groups above an inner canvas apply to it, too.
    Scope& root = m_Scopes.front();
    root.Opacity = 1;
    root.TakesTaps = true;
    const auto applyAbove = [&](auto& self, const Transform* place) -> void {
        if (!place) return;
        // Goes up to the top first and applies the parts on the way back, so that a group that
        // ignores its parents overrides what lies above it.
        self(self, place->m_Parent);
        place->GetSceneObject()->EachWith(IsCanvasPart, [&](Component& part) {
            if (part.IsOn()) Apply(part, root);
        });
    };
    applyAbove(applyAbove, static_cast<Transform&>(*root.Part).m_Parent);

    for (Scope& scope : m_Scopes) {
        if (scope.Is == Scope::Root) continue;
        scope.Opacity = m_Scopes[scope.Outer].Opacity;
        scope.TakesTaps = m_Scopes[scope.Outer].TakesTaps;
        Apply(*scope.Part, scope);
    }
}

void PaintOrder::Draw(DrawList& list) {
    Weigh();
    for (const Step& step : m_Steps) {
        const float opacity = m_Scopes[step.Scope].Opacity;
        // The beginning and end of a mask share a scope, so they are either both skipped or both
        // carried out.
        if (opacity <= 0 || step.IsShape) continue;
        if (step.Does == Step::Shows) step.Shown->Paint(list, opacity);
        else if (step.Does == Step::MaskBegins) static_cast<Mask&>(*m_Scopes[step.Scope].Part).Begin(list, opacity);
        else static_cast<Mask&>(*m_Scopes[step.Scope].Part).End(list);
    }
}

Ref<Graphic> PaintOrder::Hit(const Ray& ray, const std::function<bool(Graphic&)>& passes) {
    Weigh();
    // "more" extends the rectangle on each side.
    const auto covers = [&](const Transform& place, Vector2 more = {}) {
        Vector2 at;
        if (!place.AsRect() || !MeetPlane(place, ray, at)) return false;
        const Rect rect = place.AsRect()->GetRect();
        return Rect(rect.x - more.x, rect.y - more.y, rect.width + 2 * more.x, rect.height + 2 * more.y).Contains(at);
    };
    for (Scope& scope : m_Scopes) {
        // A point outside of any enclosing mask hides the scope and everything in it.
        scope.IsVisible = scope.Is == Scope::Root || m_Scopes[scope.Outer].IsVisible;
        if (scope.Is == Scope::Mask) scope.IsVisible &= covers(*scope.Part->GetTransform());
    }
    Ref<Graphic> beside; // a small widget beside the point, which is meant unless the point hits another one
    for (size_t i = m_Steps.size(); i-- > 0;) {
        Graphic* graphic = m_Steps[i].Shown.Get();
        if (!graphic || !graphic->TakesTaps()) continue;
        const Scope& scope = m_Scopes[m_Steps[i].Scope];
        if (!scope.TakesTaps || !scope.IsVisible) continue;
        const Transform& place = *graphic->GetTransform();
        if (covers(place)) {
            if (!passes(*graphic)) continue;
            // The point lies on this graphic but also near a small widget in front of it. The
            // graphic only wins if it belongs to a different selectable widget, not if it is mere
            // background or part of a widget that contains the small one.
            const Ref<Selectable> widget =
                beside ? graphic->GetSceneObject()->GetComponent<Selectable>(Search::Above) : nullptr;
            const bool isOther = widget && !beside->GetTransform()->IsChildOf(*widget->GetTransform());
            return beside && !isOther ? beside : graphic;
        }
        const Ref<Selectable> widget = beside ? nullptr : graphic->GetSceneObject()->GetComponent<Selectable>();
        if (!widget || !place.AsRect() || !(widget->LeastSide() > 0)) continue;
        // With a least side of 80 and a size of 50 by 100, 30 is missing in width and nothing in
        // height, so the rectangle grows by 15 at the left and right.
        const Vector2 missing = Vector2::All(widget->LeastSide()) - place.AsRect()->Size();
        if (covers(place, {std::max(missing.x, 0.0f) / 2, std::max(missing.y, 0.0f) / 2}) && passes(*graphic))
            beside = graphic;
    }
    return beside;
}

} // namespace engine
