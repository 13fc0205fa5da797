// The actions of gimmicks at the end of a turn.
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Hints.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/gimmicks/Blindfolds.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/Clouds.h"
#include "puzzle/gimmicks/CookiePots.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/gimmicks/Machines.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/monsters/DebuffPieces.h"
#include "puzzle/stage/StageTurns.h"

using STATE = StageTurns::TURNPROCESS_STATE;

namespace {

using Game = const PuzzleGame&;

// The first gimmick in this order that is due acts. When it has finished and the board is at rest, all are checked
// again.
constexpr struct {
    // Each state used here must also be in the list in Step that calls WaitForGimmick. Otherwise
    // it would reach StepBattle, and the turn would never continue. Entries may share a state:
    // both with ACTIONPO_WAIT ask the same IsBusy.
    STATE Wait;
    // Plain function pointers, so the lambdas can't capture anything and get the game as an
    // argument.
    bool (*IsDue)(Game game);
    void (*Act)(Game game);
    bool (*IsBusy)(Game game);
    // An entry with false doesn't hold up the end of the turn. If it becomes due that late, it
    // waits until ACTIONPO is reached again.
    bool IsAskedAtEnd = true; // check again at the very end of the turn
} Acts[] = {
    {STATE::COOKIE_POT_WAIT, [](Game game) { return game.Pots->IsAnyWaiting(); },
     [](Game game) { game.Pots->SelectAndScatterCookiePot(); }, [](Game) { return false; }},
    {STATE::GRILL_MACHINE_WAIT, [](Game game) { return game.Machinery->CanMakeMeat(); },
     [](Game game) { game.Machinery->MakeMeat(); }, [](Game game) { return game.Machinery->IsMakingMeat(); }, false},
    {STATE::BALLISTA_WAIT, [](Game game) { return game.Machinery->IsBallistaCharged(); },
     [](Game game) { game.Machinery->ShootBallistas(); }, [](Game game) { return game.Machinery->IsShooting(); }},
    {STATE::WISPFINCH_RED_WAIT, [](Game game) { return game.Jams->HasCharges(); },
     [](Game game) { game.Jams->StartSpChange(); }, [](Game game) { return game.Jams->IsChanging(); }, false},
    {STATE::CLOUD_WAIT, [](Game game) { return game.Cloud->IsDue(); }, [](Game game) { game.Cloud->Clear(); },
     [](Game game) { return game.Cloud->IsPerforming(); }},
    {STATE::BLINDFOLD_WAIT, [](Game game) { return game.Blindfold->IsRequestReset(); },
     [](Game game) { game.Blindfold->Sweep(); }, [](Game game) { return game.Blindfold->IsPerforming(true); }},
    {STATE::ACTIONPO_WAIT, [](Game game) { return game.Gadgets->IsReadyActionGimmik(); },
     [](Game game) { game.Gadgets->CheckActionPOMove(); }, [](Game game) { return game.Gadgets->IsActionPOPlaying(); }},
    {STATE::ACTIONPO_WAIT, [](Game game) { return !game.Turns->HaveGimmicksMoved() && game.Gadgets->IsReadyActionPO(); },
     [](Game game) {
         // Set before the action. Otherwise this entry could be due again at the next check, and
         // act repeatedly in one turn.
         game.Turns->turnProcessStateOnceFlg |= StageTurns::MoveGimick;
         game.Gadgets->CheckActionPOMove();
     },
     [](Game game) { return game.Gadgets->IsActionPOPlaying(); }},
    {STATE::NEKO_CANNON_WAIT, [](Game game) { return game.Machinery->IsCannonLoaded(); },
     [](Game game) { game.Machinery->FireCannon(); }, [](Game game) { return game.Machinery->IsFiring(); }},
};

} // namespace

// Starts at most one action for each call, boomerangs before all others. The turn reaches TURN_PO
// only when nothing is due.
bool StageTurns::ActGimmicks() {
    if (mPG.Assist->IsActivateHollebyBoomerang(true)) return ThrowBoomerangs();
    for (const auto& gimmick : Acts) {
        if (!gimmick.IsDue(mPG)) continue;
        mTurnProcessState = gimmick.Wait;
        gimmick.Act(mPG);
        return false;
    }
    mTurnProcessState = STATE::TURN_PO;
    return true;
}

// Pots are never busy, so their wait ends at the first step after the board has come to rest.
void StageTurns::WaitForGimmick() {
    for (const auto& gimmick : Acts)
        if (gimmick.Wait == mTurnProcessState && gimmick.IsBusy(mPG)) return;
    // The action may have created new matches and moves.
    mPG.Tick->mIsProcessedMoveCheckAfterCrushProcess = false;
    mPG.Tick->mIsProcessedMoveCheckAfterCrushProcessCounter = 0;
    // The action may also have removed the last possible move.
    mPG.Placement->mNeedCheckShuffle = true;
    mPG.Appeals->ResetAppealSpHint(true);
    mTurnProcessState = STATE::ACTIONPO;
}

// Asks the same questions as ActGimmicks, but starts nothing. Step then goes back to ACTIONPO,
// where the order of the table decides.
bool StageTurns::IsTurnProcessGimmickCheck() const {
    return mPG.Assist->IsActivateHollebyBoomerang(true) || std::ranges::any_of(Acts, [this](const auto& gimmick) {
               return gimmick.IsAskedAtEnd && gimmick.IsDue(mPG);
           });
}

// Can run several times in a turn, since each way back to ACTIONPO leads through TURN_PO again.
// The first five updates are repeated then, while those under TurnPo run only the first time.
void StageTurns::UpdateActors() {
    mPG.Walks->UpdateSnoutle();
    mPG.Walks->UpdateGrakk();
    mPG.Actors->UpdateTank();
    mPG.Actors->UpdateDragonBug();
    mPG.Actors->UpdateSupercellStorm();
    if (!(turnProcessStateOnceFlg & TurnPo)) {
        mPG.Actors->UpdateBurrowlet();
        mPG.Debuffs->CountSwamps();
    }
    // Stays set until BeginMove clears the bits for the next move.
    turnProcessStateOnceFlg |= TurnPo;
}
