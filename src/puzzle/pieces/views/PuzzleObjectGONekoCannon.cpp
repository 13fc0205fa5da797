/*
 * Keeps the cannon's barrel, scope and tap sign up to date. OnUpdate compares the game's state
 * with what was last shown and starts tweens when the target or the aiming mode changes. The scope
 * is a pooled object of its own, which exists while the cannon is on the board and the win isn't
 * clinched yet.
 */
#include "puzzle/pieces/views/PuzzleObjectGONekoCannon.h"

#include "assets/AddressableKeyEnum.h"
#include "engine/frame/Time.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/PuzzlePoolObject.h"
#include "puzzle/gimmicks/Machines.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"

#include <numbers>

COMPONENT(PuzzleObjectGONekoCannon, BASE(PuzzleObjectGOGimmick), FIELD_AS(m_Barrel, "Barrel"), FIELD_AS(m_Tap, "Tap"));

using STATE = StageFlow::STATE;

void PuzzleObjectGONekoCannon::Init() {
    PuzzleObjectGOGimmick::Init();
    hasInputWaitTime = 0;
    if (m_Tap) m_Tap->SetActive(false);
}

void PuzzleObjectGONekoCannon::ToRecycle() {
    // The scope is created without a parent, so it wouldn't go away together with this view.
    ShowScope(false);
    PuzzleObjectGOGimmick::ToRecycle();
}

void PuzzleObjectGONekoCannon::OnUpdate() {
    PuzzleObjectGOGimmick::OnUpdate();
    if (!mLogic) return;
    const PuzzleGame& game = mLogic->mPG;
    constexpr float WAIT_TIMER = 1.5f;
    const bool isFree = game.Flow->mState == STATE::NORMAL && game.Input->HasInput(mLogic, true, true);
    // One frame without input sets the time back to zero, so the sign needs 1.5 seconds without a
    // break.
    hasInputWaitTime = isFree ? hasInputWaitTime + Time::Delta() : 0;
    if (m_Tap) m_Tap->SetActive(hasInputWaitTime >= WAIT_TIMER);
    ShowScope(!game.Flow->mClinchedWin && game.Cells->CheckOnBoard(mLogic->mBoardPos));
    if (!m_Scope) return;
    if (m_Target != game.Machinery->CannonTarget()) Aim(game.Machinery->CannonTarget());
    const bool isChoosing = game.Flow->mState == STATE::NEKO_CANNON_SELECT;
    // The exchange stores the new mode and returns the old one, so the tween starts once per
    // change and not in each frame.
    if (std::exchange(m_IsChoosing, isChoosing) == isChoosing) return;
    TweenScale(m_Scope->GetTransform(), isChoosing ? 1.5f : 1, 0.3f).SetEase(Ease::OutBack);
}

void PuzzleObjectGONekoCannon::ShowScope(bool isShown) {
    if (isShown == static_cast<bool>(m_Scope)) return;
    // This is no cell of the board, so OnUpdate sees a new target and aims the new scope.
    m_Target = {-1, -1};
    if (isShown) {
        m_Scope =
            mLogic->mPG.Effects->CreatePuzzlePoolObject(AddressableKeyEnum::Ef_NekoCannonSelect_template, nullptr, {});
        return;
    }
    KillTweens(m_Scope->GetTransform());
    std::exchange(m_Scope, nullptr)->DestroyObject();
}

void PuzzleObjectGONekoCannon::Aim(Vector2Int target) {
    m_Target = target;
    const Ref<Transform> scope = m_Scope->GetTransform();
    const Vector3 at = mLogic->mPG.Cells->GetDefaultCoords(target);
    scope->SetLocalPosition(at - Vector3(0, 0, 2));
    scope->SetLocalScale({1.6f, 1.6f, 1});
    TweenScale(scope, 1, 0.3f).SetEase(Ease::OutBack);
    const Vector2 away = Vector2(at) - Vector2(mLogic->localPosition);
    if (!m_Barrel || away.LengthSquared() < 0.0001f) return;
    // The angle counts from the right: a target straight above gives atan2(1, 0), which is 90
    // degrees.
    TweenLocalRotation(m_Barrel, {0, 0, std::atan2(away.y, away.x) * 180 / std::numbers::pi_v<float>}, 1)
        .SetDelay(0.2f)
        .SetEase(Ease::OutBack);
}
