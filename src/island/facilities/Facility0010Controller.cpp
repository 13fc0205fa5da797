/*
 * Lets an owner go round the tables without end while visitors eat on their own; the two sides
 * share no state here. For each table the owner walks out to take the order, returns to prepare
 * it, carries the dumplings over and comes back. A visitor's routine only sets up what it needs as
 * local guards and plays one animation.
 */
#include "island/facilities/Facility0010Controller.h"

#include "engine/objects/Transform.h"
#include "island/companions/MewkinTouristController.h"

COMPONENT(Facility0010Controller, BASE(HostedFacilityController), FIELD(mHostWayPoints), FIELD(mHostGoalPoints),
          FIELD(mHostLookAtPoints), FIELD(mHostMewkinDangoName), FIELD(ConversationBAnimName),
          FIELD(HostMewkinWorkAnimName), FIELD(HostMewkinCarryAnimName), FIELD(HostMewkinSendAnimName),
          FIELD(MewkinDangoEating));

using namespace FacilityMoves;

namespace {

// What a visitor holds while it eats.
struct Meal {
    // The guest must exist here, but it may be gone by the end, so the destructor checks it. An
    // item of -1 empties a paw.
    explicit Meal(Ref<MewkinTouristController> guest) : Guest(std::move(guest)) {
        Guest->SetRightHand(Facility0010Controller::Yunomi);
        Guest->SetLeftHand(Facility0010Controller::Dango);
    }
    ~Meal() {
        if (!Guest) return;
        Guest->SetRightHand(-1);
        Guest->SetLeftHand(-1);
    }
    // The end of a copy would empty the paws while the guest still eats.
    Meal(const Meal&) = delete;
    Ref<MewkinTouristController> Guest;
};

} // namespace

void Facility0010Controller::BeginWork(bool isOpening) {
    Employ(HOST_MEWKIN_ID, isOpening, [this](const Host& host) { return Serve(host); });
}

Routine Facility0010Controller::Serve(Host host) {
    constexpr float Moment = 0.4f;
    // One index reads both lists, so the shorter one sets the number: four stops with three points
    // to look at make three tables.
    const int32_t tables = std::min(mHostGoalPoints.Count(), mHostLookAtPoints.Count());
    if (mHostWayPoints.IsEmpty() || tables == 0) co_return;
    const Ref<Transform> found =
        host->EquipPointLeftHand ? host->EquipPointLeftHand->Find(mHostMewkinDangoName.View()) : Ref<Transform>();
    const Ref<SceneObject> dumplings = found ? found->GetSceneObject() : nullptr;
    const List<Vector3> back = WayBack(mHostWayPoints);
    Show(dumplings, false);
    // The way back ends at the first point of the way out, so the owner starts each round there.
    co_await WalkAlong(host, {back.Last()});
    while (host) {
        // The remainder wraps the index: after table 2 of three the member holds 3, which gives
        // table 0.
        const int32_t table = nextHostPosIndex % tables;
        List<Vector3> there = Way(mHostWayPoints);
        // The owner already stands at the first point, so it is left out.
        there.RemoveAt(0);
        there.Add(mHostGoalPoints[table]->Position());
        const Vector3 guests = mHostLookAtPoints[table]->Position();

        co_await PlaySoftly(host, HostMewkinWorkAnimName, Moment);
        co_await WalkAlong(host, there);
        co_await LookAtMewkin(host, guests, Moment);
        co_await PlaySoftly(host, ConversationBAnimName, Moment);
        co_await WalkAlong(host, back);
        for (int i = 0; i < 2; ++i) co_await PlaySoftly(host, HostMewkinWorkAnimName, Moment);

        Show(dumplings, true);
        co_await CarryAlong(host, there, HostMewkinCarryAnimName);
        co_await LookAtMewkin(host, guests, Moment);
        // Moved on only when the dumplings arrive. As a member it outlives the routine, so a round
        // cut short earlier is repeated at the same table.
        nextHostPosIndex = table + 1;
        Fade(host, HostMewkinSendAnimName, Moment);
        // The carried dumplings vanish 0.4 seconds into the gesture, and the rest of it plays
        // without them.
        co_await Seconds(Moment);
        Show(dumplings, false);
        co_await AwaitEnd(host);
        co_await WalkAlong(host, back);
    }
}

Routine Facility0010Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const Ref<SceneObject> figure = ExecutePosList[index]->DummyAgent;
    // These guards end in reverse order, also if the meal is cut short: the paws are emptied
    // first, and the borrowed motions go last.
    const Borrowed motions(tourist, figure);
    const Ref<Transform> table = figure ? figure->GetTransform()->Find("Chaya_Dangoset_Anim") : nullptr;
    const Prop dumplings(tourist, table ? table->GetSceneObject() : nullptr);
    const Meal meal(tourist);
    co_await Play(tourist, MewkinDangoEating);
}
