/*
 * Converts this component's rectangle into the units of the root canvas in each late update, and
 * passes it to the UIRoot when it has moved far enough since it was last passed on. Nothing
 * happens while there is no UIRoot.
 */
#include "puzzle/hud/CatPlace.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"

COMPONENT(CatPlace);

void CatPlace::OnLateUpdate() {
    if (!GameStateManager::IsExist() || !GameStateManager::Instance()->mUIRoot) return;
    // All canvases that fill the window have the same units.
    const RectTransform& place = *GetTransform()->AsRect();
    const Ref<Transform> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above)->Root()->GetTransform();
    const auto onCanvas = [&](Vector2 at) { return Vector2(canvas->ToLocal(place.ToWorld(at))); };
    const Rect taken = Rect::Between(onCanvas(place.GetRect().Min()), onCanvas(place.GetRect().Max()));
    constexpr float Still = 0.5f; // ignores the shaking of the board's camera
    // m_Taken changes only when an area is passed on, so slow movements add up: after a shift that
    // sums to 0.3 nothing happens, after a second one in the same direction the sum is 0.6 and the
    // cat follows.
    if (Distance(taken.Min(), m_Taken.Min()) + Distance(taken.Max(), m_Taken.Max()) < Still) return;
    m_Taken = taken;
    GameStateManager::Instance()->mUIRoot->PlaceCharacter3D_2D(taken);
}
