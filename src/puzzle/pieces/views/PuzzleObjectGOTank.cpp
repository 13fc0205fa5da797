/*
 * Shows the tank's route as arrows that blink one after another while the player can move but
 * doesn't. OnUpdate counts the waiting time and calls ShowRoute, which places an arrow for each
 * point from FindRoute. m_Arrows holds the arrows that are still on the board; an arrow leaves it
 * when its blink ends or when HideRoute removes the rest.
 */
#include "puzzle/pieces/views/PuzzleObjectGOTank.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "engine/frame/Time.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/define/Motion.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/PuzzlePoolObject.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

COMPONENT(PuzzleObjectGOTank, BASE(PuzzleObjectGOGimmick));

void PuzzleObjectGOTank::OnUpdate() {
    PuzzleObjectGOGimmick::OnUpdate();
    if (!mLogic) return;
    if (!mLogic->mPG.Input->HasInput(nullptr)) {
        m_Wait = 0;
        return HideRoute();
    }
    m_Wait += Time::Delta();
    // The first route appears after one second, later ones after three more.
    if (m_Wait <= (m_HasShown ? 3 : 1)) return;
    m_Wait = 0;
    m_HasShown = true;
    ShowRoute();
}

void PuzzleObjectGOTank::ToRecycle() {
    HideRoute();
    PuzzleObjectGOGimmick::ToRecycle();
}

// Follows the track from point to point, until it ends or forms a ring.
List<PuzzleObjectGOTank::Arrow> PuzzleObjectGOTank::FindRoute() const {
    List<Arrow> route = List<Arrow>::Empty();
    for (Vector2Int cell = mLogic->mBoardPos;;) {
        const PuzzleObject* point = mLogic->mPG.Cells->GetPuzzleObject(cell, PO_LAYER::SPECIAL);
        // Without this test, a track that forms a ring would keep the loop running forever.
        const bool isKnown = route.Find([cell](const Arrow& arrow) { return arrow.Cell == cell; });
        if (!point || point->GetKind() != PO_KIND::TANK_ROTATE || isKnown) return route;
        route.Add({cell, point->mGimmick.Direction});
        cell = cell + StepOf(point->mGimmick.Direction);
    }
}

void PuzzleObjectGOTank::ShowRoute() {
    HideRoute();
    constexpr float Turns[] = {180, 90, -90, 0}; // by GRAVITY_DIR, for an arrow that points up
    float delay = 0;
    for (const Arrow& step : FindRoute()) {
        Vector3 at = mLogic->mPG.Cells->GetDefaultCoords(mLogic->Data().mSize, Vector2(step.Cell));
        at.z = -6;
        const Ref<PuzzlePoolObject> arrow = mLogic->mPG.Effects->CreatePuzzlePoolObject(
            AddressableKeyEnum::BLTIN_Ef_PuzzleTankRoute_template, nullptr, at);
        if (!arrow) return;
        m_Arrows.Add(arrow);
        const Ref<Transform> place = arrow->GetTransform();
        place->SetLocalEulerAngles({0, 0, Turns[static_cast<int32_t>(step.Direction)]});
        place->SetLocalScale({0, 0, 0});
        // Each arrow grows for 0.2 seconds, stays for 0.5 and shrinks for 0.2. The third one
        // starts 0.1 seconds after the first.
        Sequence blink;
        blink.AppendPause(delay)
            .Append(TweenScale(place, 1, 0.2f).SetEase(Ease::OutBack))
            .AppendPause(0.5f)
            .Append(TweenScale(place, 0, 0.2f))
            .AppendAction(this, [this, arrow] {
                // Remove fails if HideRoute has already taken the arrow, so it isn't destroyed
                // twice.
                if (m_Arrows.Remove(arrow)) arrow->DestroyObject();
            });
        // HideRoute stops the blink through this id, when it passes the same transform to
        // KillTweens.
        blink.SetId(place);
        delay += 0.05f;
    }
}

void PuzzleObjectGOTank::HideRoute() {
    while (!m_Arrows.IsEmpty()) {
        const Ref<PuzzlePoolObject> arrow = m_Arrows[m_Arrows.Count() - 1];
        m_Arrows.RemoveAt(m_Arrows.Count() - 1);
        KillTweens(arrow->GetTransform());
        arrow->DestroyObject();
    }
}
