#include "engine/ui/Graphic.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/files/Log.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace engine {

DESCRIBE(Graphic, FIELD_AS(m_Color, "Color"), FIELD_AS(m_Material, "Material"), FIELD_AS(m_TakesTaps, "TakesTaps"));

Ref<Canvas> Graphic::GetCanvas() const { return GetSceneObject()->GetComponent<Canvas>(Search::Above, true); }

void Graphic::Paint(DrawList& list, float opacity) {
    list.SetPlace(GetTransform()->LocalToWorld());
    list.SetTint(m_Tint.WithAlpha(m_Tint.a * opacity));
    try {
        Draw(list);
    } catch (...) {
        Log::Error(GetSceneObject()->Path() + ", drawing: " + DescribeError(std::current_exception()));
    }
}

void Graphic::SetFixedSize(Vector2 size) {
    const Ref<RectTransform> rect = GetSceneObject()->GetRect();
    if (!rect) return;
    rect->SetAnchorMax(rect->AnchorMin());
    rect->SetSizeDelta(size);
}

} // namespace engine
