/*
 * Records which grills and ballista levers have been charged, and lets the ballistas shoot.
 * RequestAction puts a grill into a list, while all levers share one state, m_Ballistas, that goes
 * from None through Charged and Shooting to Done. ShootBallistas starts a coroutine that pulls the
 * full levers and sends a line of crushes from each ballista. EndTurn then takes the state from
 * Done back to None and refills the pulled levers.
 */
#include "puzzle/gimmicks/Machines.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;
using K = PO_KIND;
namespace Key = AddressableKeyEnum;

void Machines::SetUp() {
    m_Grilled.Clear();
    m_IsMakingMeat = false;
    m_Ballistas = Shots::None;
    SetUpCannon();
}

bool Machines::RequestAction(PuzzleObject& machine) {
    switch (machine.GetKind()) {
        case K::GRILL_MACHINE:
            // A grill that is already waiting isn't added again, so it can't claim two meals.
            if (!IsActionRequested(machine)) m_Grilled.Add(PieceMark(machine));
            return true;
        case K::BALLISTA_LEVER:
            // One volley serves all full levers, so another lever changes nothing once the state
            // has left None.
            if (m_Ballistas != Shots::None || Ballistas().IsEmpty()) return false;
            m_Ballistas = Shots::Charged;
            return true;
        default: return false;
    }
}

bool Machines::IsActionRequested(const PuzzleObject& machine) const {
    if (machine.GetKind() == K::BALLISTA_LEVER) return machine.mHp < 1 && m_Ballistas != Shots::None;
    return m_Grilled.Find([&](const PieceMark& grill) { return grill.Get() == &machine; });
}

void Machines::EndTurn() {
    m_Balls = m_BallsOnTheWay = 0;
    // A volley that is charged or still running keeps its state; only a finished one is reset.
    if (m_Ballistas != Shots::Done) return;
    m_Ballistas = Shots::None;
    for (PuzzleObject* lever : FullLevers(true)) {
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_012);
        lever->mGimmick.HasMoved = false;
        lever->mHp = PieceGimmick::StartHp(K::BALLISTA_LEVER);
        lever->ResetDisplay();
    }
}

// Ballistas

PieceList Machines::FullLevers(bool isPulled) const {
    PieceList full = PieceList::Empty();
    for (PuzzleObject* lever : mPG.Cells->GetPuzzleObjects(K::BALLISTA_LEVER, PO_LAYER::NORMAL))
        if (lever->mHp < 1 && lever->mGimmick.HasMoved == isPulled) full.Add(lever);
    return full;
}

PieceList Machines::Ballistas() const {
    PieceList all = PieceList::Empty();
    for (const K kind : {K::BALLISTA_U, K::BALLISTA_D, K::BALLISTA_L, K::BALLISTA_R})
        for (PuzzleObject* ballista : mPG.Cells->GetPuzzleObjects(kind, PO_LAYER::NORMAL)) all.Add(ballista);
    return all;
}

bool Machines::IsBallistaCharged() const {
    // Example: lever A starts a volley whose shots fill lever B. RequestAction refuses B, as the
    // state isn't None, but B is full and unpulled, so this returns true once the state is Done.
    return m_Ballistas == Shots::Charged || (m_Ballistas == Shots::Done && !FullLevers(false).IsEmpty());
}

void Machines::ShootBallistas() {
    m_Ballistas = Shots::Shooting;
    mPG.Clock->Run(Shoot());
}

Steps<float> Machines::Shoot() {
    constexpr float Pulling = 0.55f;
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_100);
    for (PuzzleObject* lever : FullLevers(false)) {
        // Set before the wait, so that a lever filled during it still counts as unpulled.
        lever->mGimmick.HasMoved = true;
        lever->ChangeAnime(GimmickAnime::ACT, {}, true);
    }
    co_yield Pulling;
    // Looked up after the wait, so only ballistas that are on the board now shoot.
    for (PuzzleObject* ballista : Ballistas()) {
        const Vector2Int at = ballista->mBoardPos;
        ballista->ChangeAnime(GimmickAnime::ACT, {}, true);
        mPG.Crushes->MakeStripeBallistaEffect(ballista);
        // The ballista doesn't hit itself, and only shoots in its own direction.
        const AreaCrush::Shot shot{
            .By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), at, PuzzleUtil::GetCrushUniqueNumber()},
            .ignoresppo = ballista,
            .fallwaittime = 0.15f};
        const bool isVertical = ballista->GetKind() == K::BALLISTA_U || ballista->GetKind() == K::BALLISTA_D;
        if (isVertical) mPG.Areas->CrushSP_StripeV(shot, at, AreaCrush::MISSILE_ADDTIME, true, 1);
        else mPG.Areas->CrushSP_StripeH(shot, at, AreaCrush::MISSILE_ADDTIME, true, 1);
    }
    m_Ballistas = Shots::Done;
}
