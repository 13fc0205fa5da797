#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2Int.h"

namespace engine {
class Canvas;
}
class PuzzleGame;

// A place on the lessons' canvas that stays over some cells of the board, or over a display, however the window is
// shaped. 100 units there are as long as a cell.
class LessonAnchor : public Component {
public:
    // The uppermost left cell, and how many they are.
    static Ref<LessonAnchor> OverCells(const Ref<Transform>& layer, const Ref<PuzzleGame>& game, Vector2Int cell,
                                       Vector2Int size);
    static Ref<LessonAnchor> OverDisplay(const Ref<Transform>& layer, const Ref<SceneObject>& display);

    // Of what it follows, in its own units.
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
