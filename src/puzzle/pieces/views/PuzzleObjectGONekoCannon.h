#pragma once

#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// The cat cannon. Its calls come even if nobody sees it move.
class PuzzleObjectGONekoCannon : public PuzzleObjectGOGimmick {
public:
    void SetRotate(Vector3 target); // in the space of the pieces
    void ReLoad(const Callback<>& finished);
    void Fire(const Callback<>& finished);

private:
    void Act(int32_t sound, float seconds, const Callback<>& finished);

    Ref<Transform> m_Barrel;
    DESCRIBED(PuzzleObjectGONekoCannon);
};
