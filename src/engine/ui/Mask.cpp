/*
 * Starts masking with a clip where possible and with a drawn mask otherwise. The choice is kept in
 * m_IsClip so that End closes what Begin opened, which means that each Begin needs its End before
 * the next Begin.
 */
#include "engine/ui/Mask.h"

#include "engine/draw/DrawList.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Graphic.h"

namespace engine {

COMPONENT(Mask, FIELD_AS(m_ShowsShape, "ShowsShape"));

void Mask::Begin(DrawList& list, float opacity) {
    const RectTransform& rect = *GetTransform()->AsRect();
    Ref<Graphic> shape = GetComponent<Graphic>();
    if (shape && !shape->IsOn()) shape = nullptr;
    if (shape && m_ShowsShape) shape->Paint(list, opacity);

    const Matrix4& place = rect.LocalToWorld();
    list.SetPlace(place);
    list.SetTint(Color::White);
    // A rectangle that isn't rotated is clipped, which is much cheaper than a mask.
    const Matrix4 seen = list.View() * place;
    // The first two zeros rule out rotation and shear, the last two perspective, so the
    // rectangle's edges stay parallel to those of the view. Even a quarter turn counts as not
    // straight.
    const bool isStraight = seen.m[0][1] == 0 && seen.m[1][0] == 0 && seen.m[3][0] == 0 && seen.m[3][1] == 0;
    m_IsClip = !m_KeepsShape && isStraight && (!shape || shape->IsPlainRect());
    if (m_IsClip) return list.PushClip(rect.GetRect());
    list.BeginMask();
    if (shape) shape->Draw(list);
    else list.AddRect({}, rect.GetRect(), {0, 0, 1, 1});
    list.UseMask();
}

void Mask::End(DrawList& list) {
    if (m_IsClip) list.PopClip();
    else list.EndMask();
}

} // namespace engine
