#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Vector2Int.h"
#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// Shows a tank. While the player thinks, arrows show where it will drive.
class PuzzleObjectGOTank : public PuzzleObjectGOGimmick {
public:
    void OnUpdate() override;
    void ToRecycle() override;

private:
    struct Arrow {
        Vector2Int Cell;
        Define::Puzzle::GRAVITY_DIR Direction{};
    };
    List<Arrow> FindRoute() const;
    void ShowRoute();
    void HideRoute();

    List<Ref<PuzzlePoolObject>> m_Arrows = List<Ref<PuzzlePoolObject>>::Empty();
    float m_Wait = 0; // seconds since the player was able to move
    bool m_HasShown = false;
    DESCRIBED(PuzzleObjectGOTank);
};
