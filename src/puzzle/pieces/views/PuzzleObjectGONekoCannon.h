#pragma once

#include "engine/values/Vector2Int.h"
#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// The cannon of the cats points at its target, on which a scope lies. When the player thinks for long, a sign says that
// it can be touched.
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
    bool m_IsChoosing = false; // the player aims it
    float hasInputWaitTime = 0;
    DESCRIBED(PuzzleObjectGONekoCannon);
};
