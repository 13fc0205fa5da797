/*
 * Keeps an object of the lesson canvas in front of board cells or a HUD element. The two factories
 * store the target and place the object at once through Follow, which later runs again on every
 * late update, so camera and layout changes are picked up. Both paths go through screen
 * coordinates, since the target and the lessons may belong to different cameras or canvases.
 */
#include "puzzle/lessons/LessonAnchor.h"

#include "engine/draw/Camera.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PieceViews.h"

COMPONENT(LessonAnchor);

namespace {

constexpr float Unit = 100;

Ref<LessonAnchor> Make(const Ref<Transform>& layer) {
    return SceneObject::CreateRect("STutorialBase", layer)->AddComponent<LessonAnchor>();
}

} // namespace

Ref<LessonAnchor> LessonAnchor::OverCells(const Ref<Transform>& layer, const Ref<PuzzleGame>& game, Vector2Int cell,
                                          Vector2Int size) {
    const Ref<LessonAnchor> anchor = Make(layer);
    anchor->m_Game = game;
    anchor->m_Cell = cell;
    anchor->m_Cells = size;
    anchor->Follow();
    return anchor;
}

Ref<LessonAnchor> LessonAnchor::OverDisplay(const Ref<Transform>& layer, const Ref<SceneObject>& display) {
    const Ref<LessonAnchor> anchor = Make(layer);
    anchor->m_Display = display;
    anchor->Follow();
    return anchor;
}

void LessonAnchor::Follow() {
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    if (!canvas) return;
    // A display takes precedence over cells. Without a canvas above, the last position and size
    // stay.
    if (m_Display) FollowDisplay(*canvas);
    else if (m_Game) FollowCells(*canvas);
}

void LessonAnchor::FollowCells(const Canvas& canvas) {
    // Set before the early return, so the size is known even without a camera: 3 by 2 cells give
    // 300 by 200.
    m_Size = Vector2(m_Cells) * Unit;
    const PieceViews& views = *m_Game->Views;
    if (!views.mCamera || !views.mPuzzleObjectParent) return;
    const auto onCanvas = [&](Vector3 inBoard) {
        const Vector3 world = views.mPuzzleObjectParent->GetTransform()->ToWorld(inBoard);
        return canvas.FromScreen(Vector2(views.mCamera->WorldToScreen(world)), GetTransform()->Parent());
    };
    const Vector3 first = m_Game->Cells->GetDefaultCoords(m_Cell);
    // Goes from the upper left cell to the middle of the area; y points up, hence 1 - y. For 4 by
    // 3 cells the shift is (1.5, -1).
    const Vector3 middle = first + Vector3(static_cast<float>(m_Cells.x - 1), static_cast<float>(1 - m_Cells.y), 0) / 2;
    // Measures one cell on the canvas. If it spans 80 canvas units, the scale is 0.8, and 100 own
    // units cover one cell again.
    const float scale = (onCanvas(first + Vector3(1, 0, 0)) - onCanvas(first)).Length() / Unit;
    GetTransform()->SetLocalPosition(Vector3(onCanvas(middle)));
    GetTransform()->SetLocalScale({scale, scale, 1});
}

void LessonAnchor::FollowDisplay(const Canvas& canvas) {
    const RectTransform* rect = m_Display->GetTransform()->AsRect();
    const Ref<Canvas> own = m_Display->GetComponent<Canvas>(Search::Above, true);
    if (!rect || !own) return;
    const auto onCanvas = [&](Vector2 corner) {
        return canvas.FromScreen(own->ToScreen(rect->ToWorld(Vector3(corner))), GetTransform()->Parent());
    };
    // Converting both corners includes the element's own scaling in the size, so no local scale is
    // set here.
    const Vector2 low = onCanvas(rect->GetRect().Min()), high = onCanvas(rect->GetRect().Max());
    m_Size = high - low;
    GetTransform()->SetLocalPosition(Vector3((low + high) / 2));
}
