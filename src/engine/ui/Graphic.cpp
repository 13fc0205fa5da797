/*
 * Paints a graphic with an opacity from its caller and a tint that fades over time. No step runs
 * per frame for the fade: FadeTint records both ends and the starting time, and Paint works out
 * the current tint from the clock.
 */
#include "engine/ui/Graphic.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace engine {

DESCRIBE(Graphic, FIELD_AS(m_Color, "Color"), FIELD_AS(m_Material, "Material"), FIELD_AS(m_TakesTaps, "TakesTaps"));

Ref<Canvas> Graphic::GetCanvas() const { return GetSceneObject()->GetComponent<Canvas>(Search::Above, true); }

void Graphic::FadeTint(const Color& tint, float seconds) {
    // Must come first, since it reads the fields that the next lines overwrite. A fade that
    // interrupts another one thus starts at the tint shown now.
    m_TintBefore = Tint();
    m_Tint = tint;
    m_TintBegins = Time::UnscaledSeconds();
    m_TintSeconds = seconds;
}

Color Graphic::Tint() const {
    // A duration of zero shows the new tint at once, and the division below never gets a zero.
    if (m_TintSeconds <= 0) return m_Tint;
    return Lerp(m_TintBefore, m_Tint, static_cast<float>(Time::UnscaledSeconds() - m_TintBegins) / m_TintSeconds);
}

void Graphic::Paint(DrawList& list, float opacity) {
    const Color tint = Tint();
    // An invisible graphic that only takes taps would split a batch.
    if (tint.a * opacity <= 0 || (m_Color.a <= 0 && IsPlainRect())) return;
    list.SetPlace(GetTransform()->LocalToWorld());
    list.SetTint(tint.WithAlpha(tint.a * opacity));
    try {
        Draw(list);
    } catch (...) {
        Log::Error(GetSceneObject()->Path() + ", drawing: " + DescribeError(std::current_exception()));
    }
}

void Graphic::SetFixedSize(Vector2 size) {
    const Ref<RectTransform> rect = GetSceneObject()->GetRect();
    if (!rect) return;
    // With both anchors in one point, the size delta is the whole size.
    rect->SetAnchorMax(rect->AnchorMin());
    rect->SetSizeDelta(size);
}

} // namespace engine
