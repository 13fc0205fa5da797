/*
 * Moves a character along a route of way points with a navigation agent, and plays steps that suit
 * its speed. Begin finds the route and sends the agent to the first goal; Update, called each
 * frame, goes on to the next point whenever one is near, until it reports Arrived or Stuck. The
 * walker first turns on the spot, and only then does the agent take over its position. Its
 * rotation stays with TurnTo all the way.
 */
#include "island/companions/IslandWalk.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/values/Random.h"
#include "island/companions/BridgeController.h"
#include "island/companions/IslandCompanions.h"

using AStarAlgorithm::WayPoint;

static constexpr float StrideOfWalk = 1.5f;   // units a second at which the steps look right
static constexpr float SlowestRun = 2.5f;     // slower characters walk
static constexpr float SlowestWalk = 0.25f;   // slower characters stand
static constexpr float LeastSteps = 0.5f;     // slower steps would look like creeping
static constexpr float SpeedOfArrival = 1.2f; // reached on the last units of the way, within the last seconds
static constexpr float LastUnits = 2, LastSeconds = 3;

bool IslandWalk::Begin(const Points& places, const Ref<WayPoint>& from, const Ref<WayPoint>& to, float speed,
                       bool endsBeside) {
    // The old walk is dropped before the search, so that a character for which no path is found
    // stands still and has no route left.
    Halt();
    m_Route.Clear();
    m_Next = 0;
    m_Speed = speed;
    m_EndsBeside = endsBeside;
    m_StuckSeconds = 0;
    m_Before = {};
    At = from;
    if (!Agent || !from || !to) return false;
    AStarAlgorithm::AStarWayPoint search(places, from, to);
    if (search.SearchAll() != AStarAlgorithm::SearchState::Completed) return false;
    m_Route = search.GetRoute();
    // A route of a single point starts at index 0; from index 1, GoOn would find nothing left, and
    // Begin would report that there is no path.
    m_Next = m_Route.Count() > 1 ? 1 : 0; // the walker stands near the first one
    return GoOn();
}

static float DrawSpeedOverBridges() { return Random::Range(1.75f, 3.0f); }

bool IslandWalk::BeginToBridge(const BridgeController& bridge, int32_t area) {
    const Ref<AStarAlgorithm::AStarWayPointList> ways = IslandManager::Instance()->Companions->WaysOf(area);
    const BridgeController::BridgeEntranceData* near = bridge.EndIn(area);
    if (!ways || !near) return false;
    // Goes on from the way point of the last walk. A character that hasn't walked yet starts from
    // the nearest one in its area.
    const Ref<WayPoint> here = At ? At : ways->GetNearWayPointFromAreaDict(area, Walker->Position());
    return Begin(ways->WayPointListAll, here, near->IslandEntrance, DrawSpeedOverBridges(), false);
}

bool IslandWalk::BeginOverBridge(const BridgeController& bridge, int32_t area) {
    constexpr float RoomOnBridges = 0.35f; // so that two get past each other there
    const BridgeController::BridgeEntranceData *near = bridge.EndIn(area), *far = bridge.EndBeyond(area);
    const auto ways = IslandManager::Instance()->Companions->WaysOf(bridge.WayPointAreaId);
    const bool hasBegun =
        near && far && ways &&
        Begin(ways->WayPointListAll, near->BridgeEntrance, far->BridgeEntrance, DrawSpeedOverBridges(), false);
    if (hasBegun) Agent->SetRoom(RoomOnBridges);
    else At = near ? near->IslandEntrance : nullptr;
    return hasBegun;
}

void IslandWalk::Halt() const {
    if (!Agent) return;
    Agent->SetDrivesPosition(false);
    Agent->SetDrivesRotation(false);
    // Puts the agent back where the walker is, so that the two don't drift apart while the agent
    // no longer drives the position.
    Agent->SetNextPosition(Walker->Position());
    Agent->SetSpeed(0);
}

bool IslandWalk::IsFree(Vector3 place) const { return IslandCompanions::IsFreeFor(Agent.Get(), place); }

// Returns a spot to the right of the way point: everybody keeps to the right.
Vector3 IslandWalk::PlaceOver(const WayPoint& point) const {
    const NavigationMesh* const ground = NavigationGround::Current();
    const Vector3 middle = point.Position(), way = middle - Walker->Position();
    // For a way along z, (0, 0, 1), this gives (1, 0, 0). The distance to the side is drawn anew
    // each time, so that walkers don't follow one line. Where there is no ground nearby, the way
    // point itself is used.
    const Vector3 right = Vector3(way.z, 0, -way.x).Normalized();
    return ground ? ground->FindNearest(middle + right * Random::Range(0.3f, 0.6f), 1).ValueOr(middle) : middle;
}

// Returns a free spot beside the way point. Characters that stay there keep the path free, and their distance from
// others.
Vector3 IslandWalk::PlaceBeside(const WayPoint& point) const {
    constexpr int Tries = 14;
    constexpr float LeastAway = 0.9f, Farthest = 2.5f;
    const NavigationMesh* const ground = NavigationGround::Current();
    const Vector3 middle = point.Position();
    Vector3 place = middle;
    // If no draw gives a free spot, the last one is returned although it is taken; Update tests
    // the place again on arrival. Without a mesh, the loop doesn't run and the way point itself is
    // the result.
    for (int i = 0; ground && i < Tries; ++i) {
        const float angle = Random::Range(0.0f, 6.2832f), far = Random::Range(LeastAway, Farthest);
        place = ground->FindNearest(middle + Vector3(std::cos(angle), 0, std::sin(angle)) * far, 1).ValueOr(middle);
        if (IsFree(place)) break;
    }
    return place;
}

// Sends the agent to the next way point. False means that the route is used up, which Update takes
// as the end of the walk.
bool IslandWalk::GoOn() {
    if (m_Next >= m_Route.Count()) return false;
    const Ref<WayPoint> next = m_Route[m_Next++];
    if (!next) return false;
    At = next;
    // m_Next already points behind the point just taken. In a route of three, Begin takes index 1,
    // and the next call takes index 2 and leaves m_Next at 3: the last.
    const bool isLast = m_Next == m_Route.Count();
    Agent->SetDestination(!isLast ? PlaceOver(*next) : m_EndsBeside ? PlaceBeside(*next) : next->Position());
    return true;
}

float IslandWalk::TurnTo(Vector3 place, float degreesPerSecond) const {
    const Vector3 way = place - Walker->Position(), ahead(way.x, 0, way.z);
    // Within a hundredth of a unit there is no direction worth turning to. Height is ignored, so
    // that the character stays upright on slopes.
    if (ahead.LengthSquared() < 1e-4f) return 0;
    const Quaternion wanted = Quaternion::LookRotation(ahead);
    Walker->SetRotation(RotateTowards(Walker->Rotation(), wanted, degreesPerSecond * Time::Delta()));
    return Angle(Walker->Rotation(), wanted);
}

void IslandWalk::SetOff() {
    Agent->SetNextPosition(Walker->Position());
    Agent->SetDrivesPosition(true);
    Agent->SetSpeed(m_Speed);
    // Forgetting the last state makes Step start the animation even if its name is the same as on
    // the last walk. The pace starts at full speed, as otherwise the character would begin with
    // the waiting animation.
    m_Step = "";
    m_Pace = m_Speed;
    Step(0.2f);
}

void IslandWalk::Step(float fadeSeconds) {
    if (!Motions) return;
    // Running needs both an allowed speed above 2.5 and a real pace above 1, so a runner held up
    // by others walks. A walker begins to wait below 0.25, but walks again only from 0.375, so
    // that it doesn't flicker between the two.
    const bool isRunning = Agent->Speed() > SlowestRun && m_Pace > SlowestWalk * 4;
    // Waits for others to pass.
    const bool isWaiting = m_Pace < (m_Step == WaitState ? SlowestWalk * 1.5f : SlowestWalk);
    // A pace of 0.75 plays the steps at half speed; a pace of 0.3 is raised to 0.5 and plays them
    // at a third.
    Motions->SetSpeed(isRunning || isWaiting ? 1 : std::max(m_Pace, LeastSteps) / StrideOfWalk);
    const Text& step = isWaiting ? WaitState : isRunning ? RunState : WalkState;
    if (m_Step == step) return;
    m_Step = step;
    Motions->CrossFade(step, fadeSeconds, 0);
}

void IslandWalk::SlowDown() {
    const float before = Agent->Speed();
    if (before <= SpeedOfArrival) return;
    // At a speed of 3 this takes off (3 - 1.2) / 3 = 0.6 a second. Walkers that are no faster than
    // 1.2 keep their speed.
    Agent->SetSpeed(std::max(SpeedOfArrival, before - (m_Speed - SpeedOfArrival) / LastSeconds * Time::Delta()));
}

IslandWalk::Result IslandWalk::Update() {
    if (!Agent) return Result::Stuck;
    const bool isLast = m_Next >= m_Route.Count();
    // Distance that counts as arrived; several may want to get to the same place.
    const float near = !isLast ? 0.8f : m_EndsBeside ? 0.1f : 1;
    // While a path is pending, the remaining distance says nothing about the new goal, so it is
    // tested first. GoOn comes last because it moves on in the route.
    if (!Agent->IsPathPending() && Agent->RemainingDistance() < near && !GoOn()) {
        const bool isThere =
            m_EndsBeside ? IsFree(Walker->Position()) : Agent->Status() == NavigationAgent::PathStatus::Complete;
        return isThere ? Result::Arrived : Result::Stuck;
    }
    const bool isWalking = Agent->DrivesPosition();
    if (!isWalking && Agent->IsPathPending()) return Result::Walking;
    // On the way, it looks as far ahead as it moved since the last frame: from 3 to 3.1 gives 3.2.
    // So it faces where it really goes, even when others push it aside.
    const Vector3 ahead = isWalking ? Walker->Position() * 2 - m_LastPlace : Agent->SteeringTarget();
    m_LastPlace = Walker->Position();
    const float left = TurnTo(ahead, isWalking ? SteeringSpeed : TurningSpeed);
    if (!isWalking) {
        // The rest of the turn is made on the way.
        if (left > 45) return Result::Walking;
        SetOff();
    } else {
        if (isLast && Agent->RemainingDistance() < LastUnits) SlowDown();
        // Covers a part of the difference each frame, a fifth at 30 frames a second. The limit of
        // 1 keeps a long frame from overshooting.
        m_Pace += (Agent->Pace() - m_Pace) * std::min(1.0f, Time::Delta() * 6);
        Step(0.25f);
    }
    // Checks whether the walker is stuck: somebody may sit in its place, or a house may have been built there.
    m_StuckSeconds += Time::Delta();
    // Looks every 1.5 seconds whether the walker has moved more than 0.3 units, whose square is
    // 0.09. Time spent turning before it sets off doesn't count.
    if (m_StuckSeconds < 1.5f) return Result::Walking;
    m_StuckSeconds = 0;
    const Vector3 now = Walker->Position();
    if ((now - std::exchange(m_Before, now)).LengthSquared() > 0.09f) return Result::Walking;
    // On the last stretch, a free place where it was held up is good enough to rest.
    return isLast && m_EndsBeside && IsFree(now) ? Result::Arrived : Result::Stuck;
}
