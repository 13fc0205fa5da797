/*
 * Builds a path for each kind of flight and hands it to Fly, which creates the effect, turns it
 * and starts it. What follows a landing is scheduled separately, after the delay plus the flight
 * time, so it doesn't depend on the effect. The durations of a path and of its follow-up must
 * therefore be changed together.
 */
#include "puzzle/special/BoomerangFlights.h"

#include "assets/AddressableKeyEnum.h"
#include "engine/objects/Transform.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/stage/StageClock.h"

namespace Key = AddressableKeyEnum;
using Way = PuzzleEffectFlight::Way;

namespace {

constexpr float Rising = 0.5f, Size = 0.83f;

// Lets the effect fly along the path, from above the cell where it was thrown. If its template isn't a
// PuzzleEffectFlight, it only plays its animation.
void Fly(PuzzleGame& game, int32_t key, const Way& way) {
    const Ref<PuzzlePoolObject> effect = game.Effects->CreatePuzzlePoolObject(key, nullptr, way.From);
    if (!effect) return;
    const Vector3 along = way.To - way.From;
    // The picture points up, so 90 degrees are taken off: a flight straight up gives 0, a flight
    // to the right gives -90.
    const float degrees = std::atan2(along.y, along.x) * 180 / std::numbers::pi_v<float> - 90;
    effect->GetTransform()->SetLocalScale({Size, Size, Size});
    effect->GetTransform()->SetLocalEulerAngles({0, 0, degrees});
    if (const auto boomerang = effect.As<PuzzleEffectFlight>()) boomerang->Fly(way);
    else effect->EndWithAnimation();
}

} // namespace

void BoomerangFlights::MakeBoomerangFlyEffect(int32_t key, Vector2Int birthpos, Vector2Int distpos, PO_SIZE distsize) {
    constexpr float Flight = 0.6f;
    const Vector3 to = mPG.Cells->GetDefaultCoords(distsize, Vector2(distpos));
    Way way = Way::Straight(mPG.Cells->GetDefaultCoords(birthpos), to);
    way.Delay = Rising;
    way.Seconds = Flight;
    Fly(mPG, key, way);
    // The landing is shown at 0.5 + 0.6 = 1.1, when the boomerang reaches the target.
    mPG.Effects->ShowLater(
        {.Delay = Rising + Flight,
         .Show = [](PuzzleGame& game,
                    const PuzzleEffects::Later& later) { game.Effects->Show(Key::Ef_BoomerangLanding, later.To); },
         .To = to});
}

void BoomerangFlights::MakeBoomerangVortexEffect(int32_t key, Vector2Int birthpos, Vector2Int distpos, PO_SIZE distsize,
                                                 int32_t counter) {
    constexpr float Flight = 0.6666667f, BendAt = 0.2f;
    constexpr float Sideways[] = {0, 1, -1, 2, -2};
    const Vector3 from = mPG.Cells->GetDefaultCoords(birthpos),
                  to = mPG.Cells->GetDefaultCoords(distsize, Vector2(distpos)), along = to - from;
    // Perpendicular to the flight. If start and target are the same, there is no direction to
    // normalize, so up is used.
    const Vector3 aside = along.Length() > 0 ? Vector3(-along.y, along.x, 0).Normalized() : Vector3::Up;
    // Five paths take turns: straight, then 1 and 2 to either side. The cast keeps the index valid
    // for a negative counter as well. From (0, 0) to (10, 0) with counter 1, the bend is at (2, 1)
    // and the second control point at about (7.33, 0.33).
    const Vector3 bend = from + along * BendAt + aside * Sideways[static_cast<size_t>(counter) % std::size(Sideways)];
    Fly(mPG, key,
        {.From = from,
         .FromControl = bend,
         .ToControl = to - (to - bend) / 3,
         .To = to,
         .Delay = Rising,
         .Seconds = Flight});
}

void BoomerangFlights::MakeFlySPPOPaticle(Vector3 birthposition, Vector2Int targetboardpos, PO_SIZE size,
                                          float waittime, float flytime, const Callback<>& hitcb) {
    Way way = Way::Straight(birthposition, mPG.Cells->GetDefaultCoords(size, Vector2(targetboardpos)));
    way.Delay = waittime;
    way.Seconds = flytime;
    way.Speed = Ease::OutSine;
    Fly(mPG, Key::Ef_MakeSPPO, way);
    // The clock makes this call because Fly returns early if there is no effect.
    mPG.Clock->AddPuzzleInvoke(waittime + flytime, hitcb);
}
