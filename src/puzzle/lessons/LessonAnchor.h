#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2Int.h"

namespace engine {
class Canvas;
}
class PuzzleGame;

// An object on the canvas of the lessons that stays in front of some cells of the board, or of a HUD element, at any
// size of the window. Over cells, 100 of its units are one cell.
class LessonAnchor : public Component {
public:
    // cell is the upper left cell, size the number of cells.
    static Ref<LessonAnchor> OverCells(const Ref<Transform>& layer, const Ref<PuzzleGame>& game, Vector2Int cell,
                                       Vector2Int size);
    static Ref<LessonAnchor> OverDisplay(const Ref<Transform>& layer, const Ref<SceneObject>& display);

    // The size of the cells or the HUD element, in units of this object.
    Vector2 Size() const { return m_Size; }

    void OnLateUpdate() override { Follow(); }

private:
    void Follow();
    void FollowCells(const Canvas& canvas);
    void FollowDisplay(const Canvas& canvas);

    Ref<PuzzleGame> m_Game;
    Ref<SceneObject> m_Display;
    Vector2Int m_Cell, m_Cells{1, 1};
    Vector2 m_Size;
    DESCRIBED(LessonAnchor);
};
