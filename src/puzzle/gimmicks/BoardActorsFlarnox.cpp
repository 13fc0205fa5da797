// The Flarnox. It takes off from the board, sets the board on fire, and lands when all fires are out.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "engine/tween/Ease.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Matching.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/gimmicks/PieceAct.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;
using K = PO_KIND;
using engine::Ease;

namespace {

// One round goes from LAND_WAIT through ANIMEWAIT to HIDE, then LANDING, ANIMEWAIT and back to
// LAND_WAIT. ANIMEWAIT covers both animations, and calls that come during it do nothing.
enum FLARNOX_ACTION : int32_t { LAND_WAIT, TAKEOFF, TAKEOFF_WAIT, LANDING, FIRE, FLY_OUT, HIDE, ANIMEWAIT };
constexpr int32_t FLANROX_LAND_TURN = 4;
constexpr Vector3 Air{0, 1.6f, 0}, Sky{0, 9, 0}; // relative to its cell

} // namespace

// Advances the Flarnox by one call. On the board it counts calls, in hiding it waits for the fires
// to go out, and then it lands as soon as its place is free.
void BoardActors::GimmikAction_Flanrox(PuzzleObject& flarnox) {
    const auto landIfFree = [&] {
        const Vector2Int at = flarnox.mBoardPos;
        // Set before the test, so if the place is taken, later calls just try to land again and no
        // longer look for fires.
        flarnox.mActionPieceState = LANDING;
        if (mPG.Placement->IsPlacable(at.x, at.y, flarnox.mLayer, flarnox.Data().mSize, nullptr, true))
            mPG.Clock->Run(Land(flarnox));
    };
    switch (flarnox.mActionPieceState) {
        case LAND_WAIT:
            // The first three calls stop here and the fourth takes off. The count restarts at 0
            // for the next stay.
            if (++flarnox.mActionPieceIntWork0 < FLANROX_LAND_TURN) return;
            flarnox.mActionPieceIntWork0 = 0;
            return mPG.Clock->Run(TakeOff(flarnox));
        case HIDE:
            if (!mPG.Cells->GetPuzzleObjects(K::FIRE, PO_LAYER::NORMAL).IsEmpty()) return;
            return landIfFree();
        case LANDING: return landIfFree();
        default: return; // already moving
    }
}

Steps<float> BoardActors::TakeOff(PuzzleObject& flarnox) {
    constexpr float Rising = 2, UntilFire = 1.5833334f, UntilAway = 1.75f, Leaving = 0.7f;
    constexpr int32_t Fires = 5, FiresInRage = 10, Rage = 5; // it sets more fires when it is nearly beaten
    const PieceAct act(flarnox);
    // Set before the first wait, so that another call can't start a second flight.
    flarnox.mActionPieceState = ANIMEWAIT;
    flarnox.mKeepHide = true;
    mPG.Walks->TakeOff(flarnox);
    flarnox.ChangeAnime(GimmickAnime::RUN, {}, true); // flaps its wings
    mPG.Waves->AddRipple(Ripples::RippleData::ShakeAll(0.026f, 4));
    flarnox.MovePiece(act.Place() + Air, Rising, {}, Ease::InOutSine);
    co_yield Rising;
    if (!act) co_return;
    // With 5 hits left it sets 5 fires, with 4 it sets 10. They start while it hovers, after a
    // further delay of 2 s.
    BirthFlarnoxFirePO(flarnox.mHp >= Rage ? Fires : FiresInRage, 2);
    co_yield UntilFire;
    if (!act) co_return;
    flarnox.ChangeAnime(GimmickAnime::ACT, {}, true);
    mPG.Effects->Show(AddressableKeyEnum::EfcBreakFlame, flarnox.localPosition - Vector3(0, 0.4f, 5));
    // The time until it is away includes the climb, so 1.75 - 0.7 = 1.05 s remain before it
    // leaves.
    co_yield UntilAway - Leaving;
    if (!act) co_return;
    flarnox.ChangeAnime(GimmickAnime::RUN, {}, true);
    flarnox.MovePiece(act.Place() + Sky, Leaving, {}, Ease::InCubic);
    co_yield Leaving;
    if (!act) co_return;
    flarnox.SetDisplay(false);
    // This comes about 3.33 s after the fires were requested, while their waits end after 2.6 s at
    // the latest. Otherwise the search for fires could find none yet and let it land too early.
    flarnox.mActionPieceState = HIDE;
}

// Comes down in two moves, 2.7 s from the sky to the hover height and 0.9 s to the ground. The
// caller must have checked that the place is free.
Steps<float> BoardActors::Land(PuzzleObject& flarnox) {
    constexpr float Time = 3.6f, Falling = 0.9f;
    const PieceAct act(flarnox);
    const Vector2Int at = flarnox.mBoardPos, size = flarnox.Data().Size();
    flarnox.mActionPieceState = ANIMEWAIT;
    flarnox.mKeepHide = false;
    // The cells are taken at the start of the descent and not at touchdown, since the place was
    // checked just now and could fill up during the flight.
    mPG.Walks->Relocate(flarnox, at);
    mPG.Waves->AddRipple(Ripples::RippleData::ShakeAll(0.01913f, Time));
    flarnox.SetDisplay(true);
    // Placed in the sky directly, so that the move below starts from there.
    flarnox.localPosition = act.Place() + Sky;
    flarnox.ChangeAnime(GimmickAnime::RUN, {}, true);
    flarnox.MovePiece(act.Place() + Air, Time - Falling, {}, Ease::OutSine);
    co_yield Time - Falling;
    if (!act) co_return;
    flarnox.MovePiece(act.Place(), Falling, {}, Ease::InQuad);
    co_yield Falling;
    if (!act) co_return;
    act.Settle();
    flarnox.ChangeAnime(GimmickAnime::BOUNCE, {}, true);
    mPG.Camera->BoardShake(2, 10, 0);
    // The wave starts from the middle cell: for a size of 3 by 3 the integer division gives an
    // offset of (1, 1).
    mPG.Waves->AddRipple(Ripples::RippleData::Circle(
        0.26f, -0.004f, 0, 0.5f, mPG.Cells->GetDefaultCoords(at + Vector2Int(size.x / 2, size.y / 2))));
    // The counting of calls resumes after the landing is complete.
    flarnox.mActionPieceState = LAND_WAIT;
}

bool BoardActors::BirthFlarnoxFirePO(int32_t num, float delay) {
    constexpr float Step = 0.05f;
    // After shuffling, the first entries are a random choice without repeats. If fewer pieces than
    // wanted can change, all of them burn.
    const PieceList pieces = PuzzleUtil::Shuffle(mPG.Jams->GetCanChangeJammerPOs(PO_SIZE::X1Y1, false, false));
    const int32_t count = std::min(pieces.Count(), num);
    // Fires start one after the other, but each wait and its rest add up to the same end. For 5
    // fires and a delay of 2, the waits run from 2.05 to 2.25 s, the rests from 0.3 to 0.1 s, and
    // all end at 2.35 s.
    const float first = delay + Step, end = first + Step * static_cast<float>(count + 1);
    for (int32_t i = 0; i < count; ++i) {
        const float wait = first + Step * static_cast<float>(i);
        pieces[i]->OnChangeKindRequest({.By = {mPG.Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(),
                                               pieces[i]->mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
                                        .Kind = K::FIRE,
                                        .mCrushReason = CRUSHREASON::MONSTER_ATTACK,
                                        .mWaitTime = wait,
                                        .mChangeAfterWaitTime = std::max(end - wait, 0.0f)});
    }
    return count > 0;
}
