// Throws boomerangs, and hits their targets when they arrive.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "engine/values/Random.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/BoomerangFlights.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;
using Shot = AreaCrush::Shot;
namespace Key = AddressableKeyEnum;

namespace {

constexpr float Step = 0.05f; // seconds between two boomerangs

bool IsVortex(const HomingCalData& target) { return target.kindNormalLayer == PO_KIND::WATER_VORTEX; }

// Returns the parameters for the hit at the destination.
Shot Landing(const Shot& shot, float delay, float fallWait) {
    // The copy keeps the match number, the trigger position and the carpet. The new trigger and
    // crush numbers separate this hit from the shot that threw the boomerang.
    Shot landing = shot;
    landing.By.mTrgID = PuzzleUtil::GetTriggerUniqueNumber();
    landing.By.mCrushID = PuzzleUtil::GetCrushUniqueNumber();
    landing.ignoresppo = nullptr;
    landing.delaytime = delay;
    landing.fallwaittime = fallWait;
    return landing;
}

} // namespace

// Hits the four direct neighbours at the time of the shot. The eight cells two steps away follow
// slightly later and without carpet, and only where leaves lie at the moment of this call, not
// when the hit lands.
void BoomerangTargeting::CrushSP_HomingAround(const Shot& shot, Vector2Int crushpos) {
    constexpr Vector2Int Around[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    constexpr Vector2Int Beyond[] = {{-2, 0}, {-1, -1}, {-1, 1}, {0, -2}, {0, 2}, {1, -1}, {1, 1}, {2, 0}};
    for (const Vector2Int step : Around) mPG.Areas->CrushSPEffect(shot, crushpos + step);
    Shot draught = shot;
    draught.delaytime += Step;
    draught.carpet = false;
    for (const Vector2Int step : Beyond)
        if (mPG.Areas->LeavesAt(crushpos + step)) mPG.Areas->CrushSPEffect(draught, crushpos + step);
    mPG.Clock->AddPuzzleInvoke(shot.delaytime,
                               {&mPG, [this, crushpos] { mPG.Combos->SetFloatRing(crushpos, 3, 0.5f, 1); }});
}

void BoomerangTargeting::Throw(const Shot& shot, Targets& targets, int32_t count, int32_t key, const Starts& start) {
    count = std::min(count, targets.Count());
    // The fall wait shrinks as the delay grows, so that both add up to the same moment for each
    // hit. With a delay of 0 and three boomerangs, the hits come at 0.05, 0.10 and 0.15 with waits
    // of 0.20, 0.15 and 0.10, which all end at 0.25.
    const float first = shot.delaytime + Step, last = first + static_cast<float>(count) * Step + Step;
    float delay = first;
    // The list can run out before the count does, because TakeTarget may remove several cells at
    // once. Four cells of one large piece can be used up by a single boomerang.
    for (int32_t i = 0; i < count && !targets.IsEmpty(); ++i) {
        // Counting from the front finds all vortices, since the list is sorted with them first.
        // They are not taken out, so while one is listed every boomerang of this call flies into a
        // vortex and no cell is hit.
        int32_t vortices = 0;
        while (vortices < targets.Count() && IsVortex(targets[vortices])) ++vortices;
        if (vortices > 0) {
            const Vector2Int into = targets[Random::Range(0, vortices)].targetPOPos;
            Flights->MakeBoomerangVortexEffect(key, start(i), into, PO_SIZE::X2Y2, i);
            continue;
        }
        const HomingCalData target = TakeTarget(targets);
        Flights->MakeBoomerangFlyEffect(key, start(i), target.Cell, PO_SIZE::X1Y1);
        mPG.Areas->CrushSPEffect(Landing(shot, delay, std::max(0.0f, last - delay)), target.Cell);
        delay += Step;
    }
}

void BoomerangTargeting::CrushSP_BoomerangTarget(const Shot& shot, int32_t crushnum) {
    const int32_t match = shot.By.mMatchID;
    // Later calls for the same match go on with what is left of the list, which keeps them off
    // targets already taken. A match number of 0 or less never shares a list. An empty list forces
    // a new search, so clearing it in Reset is enough.
    if (match <= 0 || match != mPreBoomerangMatchId || mBoomerangTargetList.IsEmpty()) {
        mBoomerangTargetList = SearchBoomerangTargets(shot.carpet);
        mPreBoomerangMatchId = match;
    }
    const Vector2Int from = shot.ignoresppo ? shot.ignoresppo->mBoardPos : shot.By.mTrgPos;
    Throw(shot, mBoomerangTargetList, crushnum, Key::Ef_Boomerang_Lockon, [from](int32_t) { return from; });
}

void BoomerangTargeting::CreateTripleBoomerang(const Shot& shot, Vector2Int startPos, int32_t crushnum) {
    Shot plain = shot;
    plain.carpet = false;
    // This list is local, so these boomerangs neither use nor change the one kept for the current
    // match.
    Targets targets = SearchBoomerangTargets(false);
    Throw(plain, targets, crushnum, Key::Ef_Boomerang_Lockon, [startPos](int32_t) { return startPos; });
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_153);
}

void BoomerangTargeting::ThrowFromOutside(int32_t crushnum) {
    const Vector2 centre = mPG.Cells->Phase().bi_center;
    const Vector2Int from{static_cast<int32_t>(centre.x) + 10, static_cast<int32_t>(centre.y)};
    const Trigger by{mPG.Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), from,
                     PuzzleUtil::GetCrushUniqueNumber()};
    // The flights start at once and the first hit follows at 1.1 + 0.05 = 1.15 seconds. Throw
    // works out its own fall wait for each hit, in place of the one given here.
    CreateTripleBoomerang({.By = by, .delaytime = 1.1f, .fallwaittime = 0.15f}, from, crushnum);
}

void BoomerangTargeting::CreateInstantBoomerang(const Shot& shot, const PieceList& polist) {
    const int32_t count = polist.Count() - 4;
    if (count < 1) return;
    ++GetPuzzleLog().clear_six_over;
    Targets targets = SearchBoomerangTargets(shot.carpet);
    // A match of six pieces throws two boomerangs, from the first two pieces of the list. Throw
    // asks for the starts before it returns, so holding the list by reference is enough.
    Throw(shot, targets, count, Key::Ef_OmakeBoomerang_Lockon, [&](int32_t i) { return polist[i]->mBoardPos; });
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_153);
}

// The shot must have its ignoresppo set, as the flight starts from that piece. On true the callers
// stop, so the special piece has no effect and no further boomerangs follow.
bool BoomerangTargeting::FlyLoaded(const Shot& shot, int32_t key, const HomingCalData& target) {
    const Vector2Int from = shot.ignoresppo->mBoardPos;
    if (IsVortex(target)) Flights->MakeBoomerangVortexEffect(key, from, target.targetPOPos, PO_SIZE::X2Y2, 0);
    else Flights->MakeBoomerangFlyEffect(key, from, target.Cell, PO_SIZE::X1Y1);
    return IsVortex(target);
}

// Throws more boomerangs after the one that carries a special piece.
void BoomerangTargeting::ThrowMore(const Shot& shot, int32_t most) {
    Targets targets = SearchBoomerangTargets(shot.carpet);
    const int32_t count = std::min(most, targets.Count());
    // The flights start two steps after the delay of the shot, and the delay is then added again
    // to leave the same time between start and first hit as in Throw. With a delay of 1, they
    // start at 1.10 and the first hit comes at 2.15.
    const float start = shot.delaytime + 2 * Step, first = start + shot.delaytime + Step;
    const float last = first + static_cast<float>(count) * Step + Step;
    const Vector2Int from = shot.ignoresppo->mBoardPos;
    for (int32_t i = 0; i < count && !targets.IsEmpty(); ++i) {
        const Vector2Int cell = TakeTarget(targets).Cell;
        const float delay = first + static_cast<float>(i) * Step;
        // Captures positions by value, because this runs later and must not depend on the piece or
        // on the local list.
        const auto fly = [this, from, cell] {
            Flights->MakeBoomerangFlyEffect(Key::Ef_Boomerang_Lockon, from, cell, PO_SIZE::X1Y1);
        };
        mPG.Clock->AddPuzzleInvoke(start, {&mPG, fly});
        mPG.Areas->CrushSPEffect(Landing(shot, delay, std::max(0.0f, last - delay)), cell);
    }
}

void BoomerangTargeting::CrushSP_HomingTarget_SPMixStripe(const Shot& shot, bool vertical) {
    const Targets targets = SearchBoomerangLineTargets(shot.carpet, vertical);
    if (targets.IsEmpty()) return;
    const int32_t key = vertical ? Key::Ef_Boomerang_RocketV_Lockon : Key::Ef_Boomerang_RocketH_Lockon;
    if (FlyLoaded(shot, key, targets.First())) return;
    const Vector2Int cell = targets.First().Cell;
    // The effect and the crush below share this delay, so that the rocket shows when its hits
    // begin.
    const Shot landing = Landing(shot, shot.delaytime + Step, 0.1f);
    const auto show = [this, cell, vertical] {
        if (vertical) mPG.Crushes->MakeStripeVEffect(cell, true, true);
        else mPG.Crushes->MakeStripeHEffect(cell, true, true);
    };
    mPG.Clock->AddPuzzleInvoke(landing.delaytime, {&mPG, show});
    if (vertical) mPG.Areas->CrushSP_StripeV(landing, cell, AreaCrush::MISSILE_ADDTIME, true, 1);
    else mPG.Areas->CrushSP_StripeH(landing, cell, AreaCrush::MISSILE_ADDTIME, true, 1);
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_144);
    ThrowMore(shot, 1);
}

void BoomerangTargeting::CrushSP_BoomerangTarget_SPMixBomb(const Shot& shot) {
    const Targets targets = SearchBoomerangBombTargets(shot.carpet);
    // The test for an empty list must come first, since First needs an entry.
    if (targets.IsEmpty() || FlyLoaded(shot, Key::Ef_Boomerang_Bomb_Lockon, targets.First())) return;
    const Vector2Int cell = targets.First().Cell;
    Shot landing = Landing(shot, shot.delaytime + Step, 0.1f);
    landing.carpet = shot.carpet || mPG.Areas->SpreadsCarpet(cell);
    mPG.Clock->AddPuzzleInvoke(landing.delaytime, {&mPG, [this, cell] { mPG.Crushes->MakeBombEffect(cell); }});
    mPG.Areas->CrushSP_Bomb(landing, cell, 2, false);
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_146);
    // Passes on the original shot, so carpet picked up at the bomb's target does not spread to the
    // extra boomerangs.
    ThrowMore(shot, 2);
}
