#pragma once

#include "engine/values/Vector2Int.h"
#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// Shows the cats' cannon. It points at its target, which is marked by a scope. If the player waits for long, a sign
// shows that the cannon can be tapped.
class PuzzleObjectGONekoCannon : public PuzzleObjectGOGimmick {
public:
    void OnUpdate() override;
    void Init() override;
    void ToRecycle() override;

private:
    void Aim(Vector2Int target);
    void ShowScope(bool isShown);

    Ref<Transform> m_Barrel;
    Ref<SceneObject> m_Tap;
    Ref<PuzzlePoolObject> m_Scope;
    Vector2Int m_Target{-1, -1};
    bool m_IsChoosing = false; // the player is aiming the cannon
    float hasInputWaitTime = 0;
    DESCRIBED(PuzzleObjectGONekoCannon);
};
