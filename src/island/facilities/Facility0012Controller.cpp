/*
 * Sends cats to the bath one after another and leads each visit from arrival to departure.
 * SakuraUpdate waits for a path that is free and due, draws a cat that isn't on any path, and
 * starts SakuraMewkinAction as a separate routine, so visits on different paths can overlap. The
 * two share the path's MewkinId: a visit holds it while it lasts, and both the choice of a path
 * and the draw of a cat read it. Init clears these marks and removes the cats before the loop
 * starts.
 */
#include "island/facilities/Facility0012Controller.h"

#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "island/IslandEffects.h"
#include "island/IslandFocus.h"
#include "island/facilities/HostedFacilityController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"

DESCRIBE(Facility0012Controller::SakuraRouteClass, FIELD(SakuraRouteList), FIELD(DivePoint), FIELD(restInAnimName),
         FIELD(restOutAnimName), FIELD(restAnimName), FIELD(jumpDuration));
COMPONENT(Facility0012Controller, BASE(FacilityBaseController), FIELD(SakuraMewkinList), FIELD(SakuraRouteList),
          FIELD(MinBathTime), FIELD(MaxBathTime), FIELD(MinIntervalTime), FIELD(MaxIntervalTime),
          FIELD(MinCreateMewkinDuration), FIELD(MaxCreateMewkinDuration));

using namespace FacilityMoves;

// The float literal matters: 7 / 30.0f is about 0.23, while a division of whole numbers would give
// 0.
static constexpr float Moment = 0.2f, IntoJump = 7 / 30.0f;

void Facility0012Controller::Init() {
    FacilityBaseController::Init();
    for (const Route& route : SakuraRouteList) {
        route->MewkinId = -1;
        route->Interval = 0;
    }
    // Removes cats that may still be here from before, since the marks that told which path they
    // were on have just been cleared.
    if (IslandManager::IsExist())
        for (const int32_t id : SakuraMewkinList)
            IslandManager::Instance()->Residents->RemoveMewkinResidentFromMewkinId(id);
    if (IsOpenFacility) StartRoutine(SakuraUpdate());
}

void Facility0012Controller::SetOpen() {
    FacilityBaseController::SetOpen();
    // Init starts the loop only for an open facility, so it has to run again once the base has
    // opened this one.
    Init();
}

Facility0012Controller::Route Facility0012Controller::ChooseRoute() const {
    // The order of the tests below matters. A path in use fails the first one, so its interval
    // stands still until its cat has left. The test of chosen comes last, so that the other free
    // paths go on counting down after one is found. As the call itself takes off the frame's time,
    // it may run just once in a frame.
    Route chosen;
    for (const Route& route : SakuraRouteList)
        if (route->MewkinId < 0 && (route->Interval -= Time::Delta()) < 0 && !chosen) chosen = route;
    return chosen;
}

int32_t Facility0012Controller::DrawMewkin() const {
    List<int32_t> free = SakuraMewkinList;
    // A free path holds -1, which removes nothing. With cats 1, 2 and 3, and 2 on a path, the draw
    // is between 1 and 3.
    for (const Route& route : SakuraRouteList) free.Remove(route->MewkinId);
    return free.IsEmpty() ? -1 : free[Random::Range(0, free.Count())];
}

Routine Facility0012Controller::SakuraUpdate() {
    while (true) {
        // Stands at the top so that each continue below still lets a frame pass; otherwise the
        // loop would never yield.
        co_await Seconds(0);
        const Route route = ChooseRoute();
        if (!route) continue;
        using Camera = IslandCameraController::CameraState;
        const Ref<IslandManager> island = IslandManager::Instance();
        const bool isSeenFromAbove = island->IsEditMode || island->IsDispEditIcon3D ||
                                     island->Focus->CheckCameraState(Camera::BIRDVIEW) ||
                                     island->Focus->CheckCameraState(Camera::TO_BIRDVIEW);
        const int32_t id = isSeenFromAbove ? -1 : DrawMewkin();
        // Set even when no cat comes, so that a path that was passed over waits its turn again and
        // isn't tried on the next frame.
        route->Interval = Random::Range(MinIntervalTime, MaxIntervalTime);
        // The visit reads the first point and the dive point without testing them, so a path that
        // lacks either must be turned away here.
        if (id < 0 || route->SakuraRouteList.IsEmpty() || !route->DivePoint) continue;
        StartRoutine(SakuraMewkinAction(id, route));
        co_await Seconds(Random::Range(MinCreateMewkinDuration, MaxCreateMewkinDuration));
    }
}

static Routine Jump(Cat cat, Text state, Pose to, float seconds) {
    if (!cat) co_return;
    cat->PlayAnimation(state, 0, IntoJump);
    // Turns and moves at the same time. Waiting for the move is enough, as both take the same
    // number of seconds.
    TweenRotation(cat->GetTransform(), to.Rotation.EulerAngles(), seconds);
    co_await TweenPosition(cat->GetTransform(), to.Position, seconds);
}

static Routine Hurry(Cat cat, List<Vector3> way) {
    constexpr float Speed = 3;
    for (const Vector3& point : way) co_await WalkMewkin(cat, point, Moment, Speed);
}

// Lets a cat come, jump in, rest, and go again.
Routine Facility0012Controller::SakuraMewkinAction(int32_t mewkinId, Route route) const {
    constexpr double LongestLoad = 20;
    // Holds the path for as long as the routine runs. The destructor frees it on the early return
    // too, so a cat that fails to appear doesn't block the path for good.
    struct Visit {
        Visit(Route way, int32_t who) : Way(std::move(way)) { Way->MewkinId = who; }
        ~Visit() { Way->MewkinId = -1; }
        Visit(const Visit&) = delete;
        Route Way;
    };
    const Visit visit(route, mewkinId);
    const Ref<IslandManager> island = IslandManager::Instance();
    const Ref<Transform> begin = route->SakuraRouteList[0];
    island->Residents->CreateMewkinResident(mewkinId, begin, begin->EulerAngles(), "", {}, "");
    const double end = Time::Seconds() + LongestLoad;
    // The cat may not be there as soon as it is asked for, so it is looked up again and again
    // until it is found or 20 seconds have passed.
    co_await Until([=] { return HostedFacilityController::Find(mewkinId) || Time::Seconds() > end; });
    const Cat cat = HostedFacilityController::Find(mewkinId);
    if (!cat) co_return;

    const List<Vector3> there = Way(route->SakuraRouteList);
    const Pose bath = Pose::Of(*route->DivePoint);
    co_await Hurry(cat, there);
    co_await LookAtMewkin(cat, bath.Position, 0.3f);
    co_await Jump(cat, "chair_in", bath, route->jumpDuration);
    IslandEffects::CreateEffectTemporary("EfcWaterSplash", bath.Position);
    if (!route->restInAnimName.IsEmpty()) co_await PlaySoftly(cat, route->restInAnimName, Moment);
    // The resting animation is just started here and runs on during the bath time below.
    Fade(cat, route->restAnimName.IsEmpty() ? Text("rest_idle") : route->restAnimName, Moment);
    co_await Seconds(Random::Range(MinBathTime, MaxBathTime));
    if (!route->restOutAnimName.IsEmpty()) co_await Play(cat, route->restOutAnimName);
    Fade(cat, "walk", Moment);
    co_await LookAtMewkin(cat, there.Last(), 0.3f);
    // The test is needed although Jump has its own, because the cat's rotation is read before Jump
    // is entered. The cat lands on the point it had jumped from and keeps the direction it has
    // just turned to.
    if (cat) co_await Jump(cat, "chair_out", {there.Last(), cat->GetTransform()->Rotation()}, route->jumpDuration);
    co_await Hurry(cat, WayBack(route->SakuraRouteList));
    island->Residents->RemoveMewkinResidentFromMewkinId(mewkinId);
}
