/*
 * Fits the HUD's frame to the canvas and switches the parts below it between a wide and a tall
 * layout. Fit has to set m_IsTall before it calls Adopt, which hands that value to each TallPlace.
 */
#include "puzzle/hud/StageFrame.h"

#include "engine/objects/RectTransform.h"
#include "puzzle/hud/HudSlide.h"
#include "puzzle/stage/StageRoom.h"

COMPONENT(StageFrame, FIELD(Tall));
COMPONENT(TallPlace, FIELD(Anchor), FIELD(Position), FIELD(Size), FIELD(Scale));

void StageFrame::Fit() {
    RectTransform& frame = *GetTransform()->AsRect();
    const Vector2 canvas = frame.Parent()->AsRect()->Size();
    // Skips the work for an unchanged canvas, and keeps a height of zero out of the division
    // below.
    if (canvas == m_Canvas || !(canvas.y > 0)) return;
    m_Canvas = canvas;
    StageRoom room = StageRoom::Of(canvas.x / canvas.y);
    // With Tall at 1000 x 2000, a canvas of 500 x 1200 gives a scale of 0.5 and a frame of 1000 x
    // 2400, which fills the canvas once scaled.
    if (room.IsTall && Tall.x > 0) room.Scale = std::min(canvas.x / Tall.x, canvas.y / Tall.y);
    frame.SetSize(canvas / room.Scale);
    frame.SetLocalScale({room.Scale, room.Scale, 1});
    m_IsTall = room.IsTall;
    Adopt(GetSceneObject());
    for (const Ref<HudSlide>& slide : GetSceneObject()->GetComponents<HudSlide>(Search::Below, true))
        slide->SetTall(m_IsTall);
}

void StageFrame::Adopt(const Ref<SceneObject>& late) const {
    for (const Ref<TallPlace>& place : late->GetComponents<TallPlace>(Search::Below, true)) place->Take(m_IsTall);
}

void TallPlace::Take(bool isTall) {
    if (isTall == m_IsTall) return;
    RectTransform& rect = *GetTransform()->AsRect();
    // Saved at this moment because the rect still holds its wide values; the way back restores
    // them.
    if (isTall)
        m_Wide = {rect.AnchorMin(), rect.AnchorMax(), rect.AnchoredPosition(), rect.SizeDelta(), rect.LocalScale().x};
    m_IsTall = isTall;
    const Place place =
        isTall ? Place{Anchor, Anchor, Position, Size == Vector2() ? m_Wide.Size : Size, Scale} : m_Wide;
    rect.SetAnchorMin(place.AnchorMin);
    rect.SetAnchorMax(place.AnchorMax);
    rect.SetAnchoredPosition(place.Position);
    rect.SetSizeDelta(place.Size);
    rect.SetLocalScale({place.Scale, place.Scale, 1});
}
