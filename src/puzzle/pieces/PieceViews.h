#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"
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
    void ShowMarker(Vector2Int cell, bool isShown); // of a generator or a fall point
    Vector3 ParentPosition() const;
    // Where a point of the screen meets the board, in the space of the pieces.
    Nullable<Vector2> HitBoard(Vector2 screen) const;

    // The shape of a move that the player could make.
    Ref<SceneObject> ShowHint(int32_t effect, Vector3 at, float degrees);
    void HideHint(const Ref<SceneObject>& hint);
};
