/*
 * Connects pieces to their graphics objects, which come from a pool or are copied from a loaded
 * template. The template kind is the pool's key: it is stored in the piece first, Bind() fetches a
 * view by it, and a released view goes back under its own kind. Freeze() takes the views away from
 * the pieces, and Thaw() must follow to return them to the pool and bind the pieces again. A piece
 * can exist without a view, so mGO may be null.
 */
#include "puzzle/pieces/PieceViews.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "engine/colliders/BoxCollider.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/tween/TransformTweens.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Tables.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

void PieceViews::CreateView(PuzzleObject* po, bool initmaterial) {
    // Bind() selects the view by this field, so it must be set first.
    po->mTemplateKind = po->Data().TemplateKind;
    if (initmaterial) po->InitMaterialID();
    else po->UpdateMaterialID();
    if (!GetStageContext().PuzzleSkip) Bind(po);
}

void PieceViews::ResetPuzzleObjectGO(PuzzleObject* po) {
    const PO_TEMPLATE_KIND kind = po->Data().TemplateKind;
    if (kind == po->mTemplateKind) return;
    po->mTemplateKind = kind;
    po->mMaterialID = 0; // the new kind would show the old material in its own colour
    po->UpdateMaterialID();
    if (po->mGO) {
        // Read this before the old view goes, so that a hidden piece stays hidden with its new
        // view.
        const bool isShown = po->Display();
        DestroyPuzzleObjectGO(po);
        Bind(po);
        po->SetDisplay(isShown);
    }
    po->InitEventToken();
}

void PieceViews::Bind(PuzzleObject* po) {
    if (!mPuzzleObjectParent) return;
    Ref<PuzzleObjectGO> view = mPuzzleObjectGOPool.Get(po->mTemplateKind);
    const bool isUsed = static_cast<bool>(view);
    if (isUsed) view->GetTransform()->SetParent(mPuzzleObjectParent->GetTransform(), false);
    else view = DoCreatePuzzleObjectGO(po->mTemplateKind);
    if (!view) return;
    po->SetGO(view);
    view->UpdatePosition(true); // before the view becomes visible
    // Only a view from the pool carries traces of an earlier piece. A new copy skips this step.
    if (isUsed) view->OnRecycled();
    view->ResetDisplay();
    view->Init();
}

// Creates a view. If the kind's template doesn't exist, uses the one for plain pieces.
Ref<PuzzleObjectGO> PieceViews::DoCreatePuzzleObjectGO(PO_TEMPLATE_KIND kind) {
    // If neither template is usable, the result is null and Bind() leaves the piece without a
    // view.
    for (const int32_t key : {TemplateKindAddresTbl(kind), AddressableKeyEnum::PuzzleObjectGO}) {
        const auto original = ResManager::Instance()->GetAddressableCacheAsset<Template>(key);
        const Ref<PuzzleObjectGO> look = original ? original->Get<PuzzleObjectGO>() : nullptr;
        if (!look) continue;
        const Ref<PuzzleObjectGO> view = Instantiate(look, mPuzzleObjectParent->GetTransform());
        view->GetSceneObject()->SetName("PuzzleObject" + std::to_string(uqPOCounter++));
        return view;
    }
    return nullptr;
}

void PieceViews::DestroyPuzzleObjectGO(PuzzleObject* po) {
    const Ref<PuzzleObjectGO> view = po->mGO;
    if (!view) return;
    // Uses the view's own kind, because ResetPuzzleObjectGO() has already written the new kind
    // into the piece. With the piece's kind, the old view would land in the wrong pool.
    mPuzzleObjectGOPool.Set(view->nowTemplateKind, view, mGOCemetery);
    po->DetachGO();
}

void PieceViews::Freeze() {
    for (PuzzleObject* piece : mPG.Cells->mPObjList) {
        if (!piece->mGO) continue;
        m_Frozen.Add(piece->mGO);
        // The list keeps the view, while the piece loses its link and can no longer change the
        // picture.
        piece->DetachGO();
    }
}

void PieceViews::Thaw() {
    // The frozen views go back first, so that the Bind() calls below can reuse them instead of
    // making copies.
    for (const Ref<PuzzleObjectGO>& view : m_Frozen)
        if (view) mPuzzleObjectGOPool.Set(view->nowTemplateKind, view, mGOCemetery);
    m_Frozen.Clear();
    for (PuzzleObject* piece : mPG.Cells->mPObjList)
        if (!piece->mGO && !piece->mDestroyed) Bind(piece);
}

Vector3 PieceViews::ParentPosition() const {
    return mPuzzleObjectParent ? mPuzzleObjectParent->GetTransform()->LocalPosition() : Vector3();
}

Nullable<Vector2> PieceViews::HitBoard(Vector2 screen) const {
    RayHit hit;
    if (!mCamera || !HitPanelColldier || !mPuzzleObjectParent ||
        !HitPanelColldier->CastRay(mCamera->ScreenRay(screen), hit))
        return {};
    return Vector2(mPuzzleObjectParent->GetTransform()->ToLocal(hit.Point));
}

Ref<SceneObject> PieceViews::Place(int32_t key, Vector3 at, float degrees) {
    if (!mPuzzleObjectParent || GetStageContext().PuzzleSkip) return nullptr;
    const auto original = ResManager::Instance()->GetAddressableCacheAsset<Template>(key);
    if (!original) return nullptr;
    const Ref<SceneObject> made = Instantiate(original->Root(), mPuzzleObjectParent->GetTransform());
    made->GetTransform()->SetLocalPosition(at);
    made->GetTransform()->SetLocalEulerAngles({0, 0, degrees});
    return made;
}

// The hint lies directly below the pieces.
Ref<SceneObject> PieceViews::ShowHint(int32_t effect, Vector2 at, float degrees) {
    return Place(effect, {at.x, at.y, -0.55f}, degrees);
}

// The hint must not be null, although ShowHint() can return null. The callback holds a reference
// until the hint has shrunk to nothing.
void PieceViews::HideHint(const Ref<SceneObject>& hint) {
    constexpr float Fading = 0.15f;
    TweenScale(hint->GetTransform(), 0, Fading).SetEase(Ease::InQuad).OnComplete(hint, [hint] { Destroy(hint); });
}
