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

// Creates the views of the pieces, and reuses them through a pool.
class PieceViews : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // Objects of the scene around the board. Without them, the stage runs without graphics.
    Ref<SceneObject> mPuzzleObjectParent, mGOCemetery; // the parents of views in use, and of views in the pool
    Ref<BoxCollider> HitPanelColldier;                 // covers the whole board, for touches
    Ref<Camera> mCamera;

    // Creates the objects that most stages need, since there is no time for that during the play.
    void InitialPuzzlePool(const Callback<>& finishcb);
    void DropSpares(); // frees the views that only the last stage has needed

    // Creates the view of a new piece. Chooses its material first, also without a view, since the game counts
    // materials.
    void CreateView(PuzzleObject* po, bool initmaterial);
    void ResetPuzzleObjectGO(PuzzleObject* po); // replaces the view if the piece's new kind needs another one
    void DestroyPuzzleObjectGO(PuzzleObject* po);
    // Keeps the current picture on the screen while the stage continues without graphics. Thaw() shows each piece in
    // its place again.
    void Freeze();
    void Thaw();
    Vector3 ParentPosition() const;
    // Converts a screen position to the space of the pieces. Returns empty if it isn't on the board.
    Nullable<Vector2> HitBoard(Vector2 screen) const;

    // Places a copy of a loaded template among the pieces. Returns null if it isn't loaded, or without graphics.
    Ref<SceneObject> Place(int32_t key, Vector3 at, float degrees = 0);
    // Shows the outline of a possible move. Returns null if it can't be shown.
    Ref<SceneObject> ShowHint(int32_t effect, Vector2 at, float degrees);
    void HideHint(const Ref<SceneObject>& hint);

private:
    Ref<PuzzleObjectGO> DoCreatePuzzleObjectGO(Define::Puzzle::PO_TEMPLATE_KIND kind);
    void Bind(PuzzleObject* po);

    PuzzleObjectGOPool mPuzzleObjectGOPool;
    List<Ref<PuzzleObjectGO>> m_Frozen;
    int32_t uqPOCounter = 0;
};
