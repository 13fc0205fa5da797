/*
 * Moves companions for two occasions: jumping ashore from a ship, and dancing around a resident.
 * Both use Put(), which takes the position away from a cat's agent so that tweens and fixed places
 * hold, and both give the cat back with the state ACTION_SELECT. LeaveShip() is a task that its
 * caller awaits. A Party does its work in the constructor and undoes it in the destructor, so its
 * lifetime is the length of the dance.
 */
#include "island/celebrations/PartyGuests.h"

#include "core/Attempt.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "island/IslandManager.h"
#include "island/IslandSectionBaseController.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"

namespace PartyGuests {
namespace {

using Cat = Ref<MewkinTouristController>;
using State = MewkinTouristController::TouristStates;

// Offsets from the resident, as the viewer sees them. Places with a negative z are nearer to the viewer.
constexpr Vector3 Places[] = {{-1.3f, 0, -0.1f}, {1.3f, 0, -0.2f}, {-2.3f, 0, -0.9f}, {2.3f, 0, -1},
                              {-3.1f, 0, 0.1f},  {3.1f, 0, 0},     {-1.5f, 0, -2},    {1.6f, 0, -2.1f}};

// Without a navigation mesh, or if FindNearest() has no result, the place is returned unchanged.
Vector3 OnGround(Vector3 place) {
    const NavigationMesh* ground = NavigationGround::Current();
    return ground ? ground->FindNearest(place, 3).ValueOr(place) : place;
}

// Places the cat on the ground and stops it.
void Put(const Cat& cat, Vector3 place) {
    const Vector3 near = OnGround(place);
    cat->GetTransform()->SetPosition(near);
    if (!cat->Agent) return;
    cat->Agent->Warp(near);
    // From here on the agent no longer moves the cat, so it can't pull it back during a jump or a
    // dance.
    cat->Agent->SetDrivesPosition(false);
    cat->Agent->SetSpeed(0);
}

// Returns a spot near the middle where nobody stands or is about to land.
Vector3 Landing(Vector3 middle, const List<Vector3>& taken) {
    constexpr int Tries = 24;
    constexpr float Room = 1.2f;
    Vector3 place = middle;
    for (int i = 0; i < Tries; ++i) {
        // Only the targets in taken are checked, so the first cat gets its first spot. If all 24
        // tries are too close to another target, the last one is used anyway.
        place = IslandCompanions::Beside(middle);
        const auto isNear = [&](const Vector3& other) { return (other - place).LengthSquared() < Room * Room; };
        if (!taken.Find(isNear)) break;
    }
    return OnGround(place);
}

} // namespace

Task<> LeaveShip(int32_t first, Vector3 deck, Vector3 landing, std::function<bool()> isSkipped) {
    constexpr float Jump = 0.95f, Between = 0.18f;
    // This lambda is a coroutine, and its captures live in the lambda object. It must stay a local
    // variable that outlives each co_await on it.
    const auto wait = [isSkipped](float seconds) -> Task<> {
        const double end = Time::Seconds() + seconds;
        if (!isSkipped()) co_await Until([=] { return isSkipped() || Time::Seconds() >= end; });
    };
    List<Tween> jumps = List<Tween>::Empty();
    const List<Cat> all = IslandManager::Instance()->Companions->MewkinTouristList;
    List<Vector3> taken = List<Vector3>::Empty();
    for (int32_t i = first; i < all.Count(); ++i) {
        const Cat cat = all[i];
        if (!cat) continue;
        const Vector3 target = Landing(landing, taken);
        taken.Add(target);
        Put(cat, deck);
        // Put() may have moved the cat from the deck to the nearest ground, so it is lifted back
        // to where the jump begins.
        cat->GetTransform()->SetPosition(deck);
        // The height is left out, so that the cat stays upright although the deck may be higher
        // than the target.
        cat->GetTransform()->SetRotation(Quaternion::LookRotation(Vector3(target.x - deck.x, 0, target.z - deck.z)));
        cat->PlayAnimation("island_normal_run");
        jumps.Add(TweenJump(cat->GetTransform(), target, 0.9f, 3, Jump).OnComplete(cat, [cat, target] {
            Put(cat, target);
            cat->ChangeTouristState(State::ACTION_SELECT);
        }));
        co_await wait(Between);
    }
    // Counts from 0.18 seconds after the last start. With three cats, the last one starts at 0.36
    // and lands at 1.31, and this wait ends at about 1.49.
    co_await wait(Jump);
    // After a skip the waits end early, and this brings the jumps still under way to their end.
    for (Tween& jump : jumps) jump.Complete();
}

Party::Party(const IslandSectionBaseController& section, float viewerTurn) {
    const Ref<IslandManager> island = IslandManager::Instance();
    const Ref<Transform> home = section.GetTransform()->Find("Resident");
    if (!home) return;
    // The nearest companions come, and all others that stand there make room for them.
    const Vector3 middle = home->Position();
    const auto far = [=](const Cat& cat) {
        // Empty entries count as very far away and are sorted to the end.
        return cat ? (cat->GetTransform()->Position() - middle).LengthSquared() : 1e9f;
    };
    List<Cat> all = island->Companions->MewkinTouristList;
    all.Sort([&](const Cat& a, const Cat& b) { return far(a) < far(b); });
    for (const Cat& cat : all) {
        if (m_Guests.Count() == std::ssize(Places)) break;
        if (!cat || !cat->IsEnableTouristReaction()) continue;
        // The number of guests so far is the index, so cats that are passed over leave no gap
        // among the places.
        const Vector3 place = Places[m_Guests.Count()];
        m_Guests.Add(cat);
        cat->ChangeTouristState(State::STAY);
        // Turns the offset with the viewer: at a heading of 180, (1.3, 0, -0.2) becomes (-1.3, 0,
        // 0.2).
        Put(cat, home->Position() + Quaternion::Euler(0, viewerTurn, 0) * place);
        // Guests in front look at the resident, all others at the viewer.
        cat->GetTransform()->SetEulerAngles({0, viewerTurn + (place.z < -1.5f ? 0 : 180 + place.x * 12), 0});
        cat->CrossFadeAnimation("dance", 0.1f, 0, Random::Range(0.0f, 1.0f), true);
    }
    constexpr float Room = 4.2f, Away = 3;
    for (const Cat& cat : all) {
        // Guests must be left out by name, because their places are within about 3.1 of the middle
        // and thus inside Room.
        if (!cat || m_Guests.Contains(cat) || far(cat) > Room * Room || !cat->IsEnableTouristReaction()) continue;
        const Vector3 way = cat->GetTransform()->Position() - middle;
        // Keeps the direction and changes the distance: a cat 2 away from the middle is sent to a
        // spot beside the point 7.2 away.
        if (cat->Agent) cat->Agent->Warp(IslandCompanions::Beside(middle + way.Normalized() * (Room + Away)));
        cat->ChangeTouristState(State::ACTION_SELECT);
    }
    m_Host = island->Residents->HostOf(section.SectionId);
    if (!m_Host) return;
    m_Host->SetBusy(true);
    m_Host->CrossFadeAnimation("dance", 0.1f);
    m_Host->ChangeEmotion(Define::Mewkin::EnumEmotion::Heart, false);
}

Party::~Party() {
    const auto leave = [](const Cat& cat) {
        if (cat) cat->ChangeTouristState(State::ACTION_SELECT);
    };
    for (const Cat& cat : m_Guests) Attempt("A guest leaves a party", [&] { leave(cat); });
    if (!m_Host) return;
    // Comes before the animation calls, so the host is free again even if one of those fails.
    m_Host->SetBusy(false);
    Attempt("The host after a party", [this] {
        m_Host->ResetEmotion();
        m_Host->PlayWaitAnimation(0.3f);
    });
}

} // namespace PartyGuests
