/*
 * Moves agents along paths over a navigation mesh and steers them around each other.
 * SetDestination only stores the goal and marks a path as pending. NavigationStep::Run, a hook of
 * the frame's Navigation step, then plans a limited number of paths, measures the velocities in
 * Meet and calls Step on each agent. Step sets the pace, lets LookAhead choose a detour, and moves
 * by GoAround or, if that declines, by Follow. The agents share one Crowd, whose bodies Meet must
 * refresh before anyone steers.
 */
#include "engine/navigation/NavigationAgent.h"

#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationCrowd.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"
#include "engine/values/Static.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(NavigationAgent, FIELD_AS(m_Speed, "Speed"), FIELD_AS(m_Acceleration, "Acceleration"),
          FIELD_AS(m_TurningSpeed, "TurningSpeed"), FIELD_AS(m_AutoBraking, "AutoBraking"), FIELD_AS(m_Room, "Room"),
          FIELD_AS(m_DrivesPosition, "DrivesPosition"), FIELD_AS(m_DrivesRotation, "DrivesRotation"));

static std::vector<NavigationAgent*>& All() {
    static std::vector<NavigationAgent*> all;
    return all;
}

static NavigationCrowd& Crowd() {
    static NavigationCrowd crowd;
    return crowd;
}

// Distance on the ground plane. Height is ignored, so slopes don't count as a longer way.
static float Far(Vector3 a, Vector3 b) { return std::hypot(a.x - b.x, a.z - b.z); }

void NavigationAgent::OnEnable() {
    All().push_back(this);
    // m_Body starts at the same place, so that the next Meet doesn't take the distance from an old
    // position for movement.
    m_Position = m_Body = GetTransform()->Position();
}
void NavigationAgent::OnDisable() {
    std::erase(All(), this);
    m_Pace = 0;
}

Vector3 NavigationAgent::Destination() const {
    return m_Destination.HasValue() ? m_Destination.Value() : NextPosition();
}

void NavigationAgent::SetDestination(Vector3 destination) {
    const bool isSame = m_Destination.HasValue() && Same(m_Destination.Value(), destination);
    m_Destination = destination;
    // Repeating the same destination costs no new path while there is one, so callers may set it
    // every frame.
    if (!isSame || !HasPath()) m_IsPending = true;
}

float NavigationAgent::RemainingDistance() const {
    float sum = 0;
    Vector3 from = m_Position;
    // Adds up the way from the agent through the corners that are left: from (0, 0) by (3, 0) to
    // (3, 4) it is 3 + 4 = 7. Without corners it is 0, also while the first path is still pending.
    for (size_t i = m_Next; i < m_Corners.size(); from = m_Corners[i++]) sum += Far(from, m_Corners[i]);
    return sum;
}

Vector3 NavigationAgent::SteeringTarget() const { return HasPath() ? m_Corners[m_Next] : NextPosition(); }

// An agent on its way counts at its destination, so a place that is already claimed counts as
// taken. With null for but, nobody is left out.
int NavigationAgent::CountNear(Vector3 place, float radius, const NavigationAgent* but) {
    return static_cast<int>(std::ranges::count_if(All(), [&](const NavigationAgent* one) {
        const bool isComing = one->m_DrivesPosition && one->m_Speed > 0 && one->m_Destination.HasValue();
        return one != but && Far(isComing ? one->m_Destination.Value() : one->m_Body, place) < radius;
    }));
}

// While the agent is off, its position is that of its object.
Vector3 NavigationAgent::NextPosition() const { return IsOn() ? m_Position : GetTransform()->Position(); }

void NavigationAgent::SetNextPosition(Vector3 position) {
    if (Far(position, m_Position) > 0.5f && HasPath()) m_IsPending = true; // another path may be shorter from there
    m_Position = position;
}

bool NavigationAgent::Warp(Vector3 position) {
    const NavigationMesh* const ground = NavigationGround::Current();
    const Nullable<Vector3> place = ground ? ground->FindNearest(position, 2) : Nullable<Vector3>();
    if (!place.HasValue()) return false;
    // m_Body moves along, so that Meet doesn't see the jump as speed. The destination stays
    // stored, but the path is gone until SetDestination is called again.
    m_Position = m_Body = place.Value();
    m_Pace = 0;
    m_Corners.clear();
    m_Next = 0;
    GetTransform()->SetPosition(m_Position);
    return true;
}

void NavigationAgent::Move(Vector3 way) {
    const NavigationMesh* const ground = NavigationGround::Current();
    // The search reaches just beyond the length of the move, so a step over the edge ends at the
    // nearest ground. If there is none, the agent stays where it is.
    const Nullable<Vector3> place =
        ground ? ground->FindNearest(m_Position + way, way.Length() + 0.1f) : Nullable<Vector3>();
    if (!place.HasValue()) return;
    SetNextPosition(place.Value());
    if (m_DrivesPosition) GetTransform()->SetPosition(m_Position);
}

bool NavigationAgent::IsOnMesh() const {
    const NavigationMesh* const ground = NavigationGround::Current();
    return ground && ground->FindNearest(NextPosition(), 0.1f).HasValue();
}

// Needs a destination. An incomplete path is still followed to its last corner.
void NavigationAgent::Plan(const NavigationMesh& ground) {
    NavigationMesh::Path path = ground.FindPath(m_Position, m_Destination.Value());
    m_Status = path.Corners.empty() ? PathStatus::Invalid
               : path.IsComplete    ? PathStatus::Complete
                                    : PathStatus::Partial;
    m_Corners = std::move(path.Corners);
    // If the agent is in a hole, it first leaves it.
    m_Next = m_Corners.size() > 1 && Far(m_Position, m_Corners[0]) < 0.1f ? 1 : 0;
    // Run compares this with the ground's version and plans again when they differ.
    m_Planned = ground.Version();
    m_Pushed = 0;
    m_IsPending = false;
}

// Two agents that meet in a narrow passage would deadlock, so a blocked agent's avoidance radius shrinks.
void NavigationAgent::LookAhead(Vector3 ahead, float seconds) {
    constexpr float Interval = 0.1f, Farthest = 1.6f, Patience = 1.5f, Longest = 4, Softness = 9;
    m_Blind -= seconds;
    if (m_Blind <= 0) {
        m_Blind = Interval;
        // Full avoidance for the first 1.5 s of being blocked, none after 4 s: at 2.75 s the share
        // is (4 - 2.75) / 2.5 = 0.5.
        const float share = std::clamp((Longest - m_Held) / (Longest - Patience), 0.0f, 1.0f);
        const Vector3 right(ahead.z, 0, -ahead.x), wanted = ahead * m_Pace;
        // Looks no further ahead than the arrival: with 1 left at a pace of 2, it is 0.5 + 0.1 =
        // 0.6 s. The lower limit of the pace prevents a division by zero.
        const float horizon = std::min(Farthest, RemainingDistance() / std::max(m_Pace, 0.1f) + 0.1f);
        const Vector3 way = Crowd().Steer({this, m_Position, m_Way, m_Room}, wanted, horizon, share);
        // Stored relative to the path, with x to the right and z ahead, as shares of the pace. So
        // it still fits when the direction or pace changes before the next choice; (0, 0, 1) is
        // straight on.
        m_Chosen = m_Pace > 0.05f ? Vector3(Dot(way, right), 0, Dot(way, ahead)) / m_Pace : Vector3(0, 0, 1);
    }
    m_Detour = Lerp(m_Detour, m_Chosen, Softness * seconds);
    // m_Way is the measured velocity, so at a pace of 2 the agent counts as blocked when it
    // advances by less than 0.6 per second. The time drains at half speed: 2 s of blocking take 4
    // s to forget.
    m_Held =
        Dot(m_Way, ahead) < 0.3f * m_Pace ? std::min(m_Held + seconds, Longest) : std::max(0.0f, m_Held - seconds / 2);
}

// Steers around other agents without leaving the ground. Returns false if nobody is in the way, or if the next corner
// is within reach.
bool NavigationAgent::GoAround(const NavigationMesh& ground, float most) {
    const Vector3 corner = m_Corners[m_Next];
    const Vector3 ahead = Vector3(corner.x - m_Position.x, 0, corner.z - m_Position.z).Normalized();
    if ((m_Detour - Vector3(0, 0, 1)).LengthSquared() < 1e-3f || Far(m_Position, corner) < most) return false;
    const Vector3 right(ahead.z, 0, -ahead.x), way = (ahead * m_Detour.z + right * m_Detour.x) * most;
    // Where no ground is found close to the new place, the agent waits instead of leaving the
    // mesh.
    m_Position = ground.FindNearest(m_Position + way, 0.3f).ValueOr(m_Position);
    m_Pushed += std::abs(m_Detour.x) * most;
    if (m_Pushed > 0.2f) m_Planned = 0; // from here the old path may cross an obstacle
    // A pushed agent may never hit a corner exactly, so being near is enough. The last corner is
    // excepted, because Follow has to end on it.
    if (m_Next + 1 < m_Corners.size() && Far(m_Position, corner) < 0.2f) ++m_Next;
    return true;
}

// Spends the distance across corners: with 5 to go and corners 3 and then 4 away, it passes the
// first and covers 2 / 4 of the next stretch. The division is safe from zero, since far is greater
// than left there.
void NavigationAgent::Follow(float left) {
    while (left > 0 && m_Next < m_Corners.size()) {
        const Vector3 corner = m_Corners[m_Next];
        const float far = Far(m_Position, corner);
        if (far > left) {
            m_Position += (corner - m_Position) * (left / far);
            break;
        }
        m_Position = corner;
        left -= far;
        ++m_Next;
    }
}

void NavigationAgent::Step(const NavigationMesh& ground, float seconds) {
    if (m_Next >= m_Corners.size()) { // keeps moving while a new path is being computed
        m_Pace = 0;
        return;
    }
    float wanted = m_Speed;
    // The highest speed from which the agent can still stop in time: with an acceleration of 8 and
    // 1 left, it is the root of 16, so 4.
    if (m_AutoBraking) wanted = std::min(wanted, std::sqrt(2 * m_Acceleration * RemainingDistance()));
    // Speeds up gradually but slows down at once, which keeps it on the braking curve.
    m_Pace = m_Pace < wanted ? std::min(wanted, m_Pace + m_Acceleration * seconds) : wanted;

    // Never moves beyond the last corner, however fast it is.
    const float left = m_Pace * seconds;
    const Vector3 before = m_Position, corner = m_Corners[m_Next];
    const bool minds = m_Room > 0 && m_DrivesPosition && left > 0;
    if (minds) LookAhead(Vector3(corner.x - before.x, 0, corner.z - before.z).Normalized(), seconds);
    if (!minds || !GoAround(ground, left)) Follow(left);
    // Corners are joined by straight lines, so the height is taken from the ground again after
    // each move.
    m_Position.y = ground.HeightAt(m_Position.x, m_Position.z, m_Position.y);

    const Vector3 ahead(m_Position.x - before.x, 0, m_Position.z - before.z);
    // After a tiny movement the direction would be noise, so the rotation stays.
    if (m_DrivesRotation && ahead.LengthSquared() > 1e-8f)
        GetTransform()->SetRotation(RotateTowards(
            GetTransform()->Rotation(), Quaternion::LookRotation(ahead.Normalized()), m_TurningSpeed * seconds));
    if (m_DrivesPosition) GetTransform()->SetPosition(m_Position);
}

struct NavigationStep {
    // The number of paths computed per frame; agents that have waited longest come first.
    static constexpr int MostPlans = 8;

    // Runs for all agents before the first one moves, so that everyone steers by the same state.
    // The lower limit of seconds matters when game time stands still and Delta is 0.
    static void Meet(const std::vector<NavigationAgent*>& agents) {
        const float seconds = std::max(Time::Delta(), 1e-3f);
        std::vector<NavigationCrowd::Body>& bodies = Crowd().Bodies;
        bodies.clear();
        for (NavigationAgent* agent : agents) {
            // Where other code moves the object, its real place counts, not the one on the path.
            const Vector3 now = agent->m_DrivesPosition ? agent->m_Position : agent->GetTransform()->Position();
            const Vector3 way = (now - std::exchange(agent->m_Body, now)) / seconds;
            // A large distance means that it was placed there, not that it walked.
            agent->m_Way = way.LengthSquared() < 100 ? Vector3(way.x, 0, way.z) : Vector3();
            // Agents without Room are invisible to the others.
            if (agent->m_Room > 0)
                bodies.push_back(
                    {agent, now, agent->m_Way, agent->m_Room, agent->m_DrivesPosition && agent->m_Pace > 0});
        }
    }

    // Without a ground no path can be found, and nobody may wait for one.
    static void Refuse() {
        for (NavigationAgent* agent : All()) {
            // Only agents that wait are refused; the others keep their corners and can go on once
            // there is a ground.
            if (!std::exchange(agent->m_IsPending, false)) continue;
            agent->m_Corners.clear();
            agent->m_Next = 0;
            agent->m_Status = NavigationAgent::PathStatus::Invalid;
        }
    }

    static void Run() {
        if (All().empty()) return;
        const NavigationMesh* const ground = NavigationGround::Current();
        if (!ground) return Refuse();
        static Static<size_t> s_First;
        int plans = 0;
        const std::vector<NavigationAgent*> agents = All();
        for (size_t i = 0; i < agents.size() && plans < MostPlans; ++i) {
            NavigationAgent& agent = *agents[(s_First + i) % agents.size()];
            // An outdated path is still followed until its turn to be planned comes.
            const bool isOld = agent.HasPath() && agent.m_Planned != ground->Version();
            if (!agent.m_IsPending && !isOld) continue;
            agent.Plan(*ground);
            // The next frame begins after the last agent planned: if 20 agents wait, this frame
            // plans 0 to 7 and the next starts at 8. If the limit isn't reached, all were looked
            // at and the start can stay.
            if (++plans == MostPlans) s_First += i + 1;
        }
        Meet(agents);
        for (NavigationAgent* agent : agents) agent->Step(*ground, Time::Delta());
    }
};
static const FrameHook s_Navigation(FrameStep::Navigation, &NavigationStep::Run);

} // namespace engine
