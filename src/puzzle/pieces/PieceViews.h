#pragma once

#include "engine/objects/Ref.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Makes the views of the pieces, and keeps them for the next ones.
class PieceViews : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    Ref<SceneObject> mPuzzleObjectParent, mGOCemetery; // where views live, and where they wait

    // None while the stage runs without a picture.
    void CreateView(PuzzleObject* po, bool initmaterial);
    void ResetPuzzleObjectGO(PuzzleObject* po); // when its kind has another view
    void DestroyPuzzleObjectGO(PuzzleObject* po);
};
