#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"
#include "puzzle/pieces/PuzzleObjectGOPool.h"

namespace engine {
class BoxCollider;
class Camera;
} // namespace engine

// Makes the views of the pieces, and keeps them for the next ones.
class PieceViews : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // Of the scene around the board. A stage without it runs without a picture.
    Ref<SceneObject> mPuzzleObjectParent, mGOCemetery; // where views live, and where they wait
    Ref<BoxCollider> HitPanelColldier;                 // behind the whole board
    Ref<Camera> mCamera;

    // Makes what most stages will need, before they begin: none of their frames has the time.
    void InitialPuzzlePool(const Callback<>& finishcb);
    void DropSpares(); // what only the last stage has needed

    // A new piece has a material first; that is so without a view too, since it counts.
    void CreateView(PuzzleObject* po, bool initmaterial);
    void ResetPuzzleObjectGO(PuzzleObject* po); // when its kind has another view
    void DestroyPuzzleObjectGO(PuzzleObject* po);
    // While the stage is played on without a picture, the last one stays. Then each piece is seen where it lies.
    void Freeze();
    void Thaw();
    Vector3 ParentPosition() const;
    // Where a point of the screen meets the board, in the space of the pieces.
    Nullable<Vector2> HitBoard(Vector2 screen) const;

    // A copy of a loaded template among the pieces, or none.
    Ref<SceneObject> Place(int32_t key, Vector3 at, float degrees = 0);
    // The shape of a move that the player could make.
    Ref<SceneObject> ShowHint(int32_t effect, Vector2 at, float degrees);
    void HideHint(const Ref<SceneObject>& hint);

private:
    Ref<PuzzleObjectGO> DoCreatePuzzleObjectGO(Define::Puzzle::PO_TEMPLATE_KIND kind);
    void Bind(PuzzleObject* po);

    PuzzleObjectGOPool mPuzzleObjectGOPool;
    List<Ref<PuzzleObjectGO>> m_Frozen;
    int32_t uqPOCounter = 0;
};
