#include "engine/navigation/NavigationAgent.h"

#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"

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

static float Far(Vector3 a, Vector3 b) { return std::hypot(a.x - b.x, a.z - b.z); }

void NavigationAgent::OnEnable() {
    All().push_back(this);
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
    if (!isSame || !HasPath()) m_IsPending = true;
}

void NavigationAgent::ResetPath() {
    m_Destination = nullptr;
    m_IsPending = false;
    m_Corners.clear();
    m_Next = 0;
    m_Status = PathStatus::Complete;
}

float NavigationAgent::RemainingDistance() const {
    float sum = 0;
    Vector3 from = m_Position;
    for (size_t i = m_Next; i < m_Corners.size(); from = m_Corners[i++]) sum += Far(from, m_Corners[i]);
    return sum;
}

Vector3 NavigationAgent::SteeringTarget() const { return HasPath() ? m_Corners[m_Next] : NextPosition(); }

int NavigationAgent::CountNear(Vector3 place, float radius, const NavigationAgent* but) {
    return static_cast<int>(std::ranges::count_if(All(), [&](const NavigationAgent* one) {
        const bool isComing = one->m_DrivesPosition && one->m_Speed > 0 && one->m_Destination.HasValue();
        return one != but && Far(isComing ? one->m_Destination.Value() : one->m_Body, place) < radius;
    }));
}

// While it is off it is where its object is.
Vector3 NavigationAgent::NextPosition() const { return IsOn() ? m_Position : GetTransform()->Position(); }

void NavigationAgent::SetNextPosition(Vector3 position) {
    if (Far(position, m_Position) > 0.5f && HasPath()) m_IsPending = true; // another way may be shorter from there
    m_Position = position;
}

bool NavigationAgent::Warp(Vector3 position) {
    const NavigationMesh* const ground = NavigationGround::Current();
    const Nullable<Vector3> place = ground ? ground->FindNearest(position, 2) : Nullable<Vector3>();
    if (!place.HasValue()) return false;
    m_Position = m_Body = place.Value();
    m_Pace = 0;
    m_Corners.clear();
    m_Next = 0;
    GetTransform()->SetPosition(m_Position);
    return true;
}

void NavigationAgent::Move(Vector3 way) {
    const NavigationMesh* const ground = NavigationGround::Current();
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

void NavigationAgent::Plan(const NavigationMesh& ground) {
    NavigationMesh::Path path = ground.FindPath(m_Position, m_Destination.Value());
    m_Status = path.Corners.empty() ? PathStatus::Invalid
               : path.IsComplete    ? PathStatus::Complete
                                    : PathStatus::Partial;
    m_Corners = std::move(path.Corners);
    m_Next = m_Corners.size() > 1 && Far(m_Position, m_Corners[0]) < 0.1f ? 1 : 0; // out of a hole first
    m_Planned = ground.Version();
    m_Pushed = 0;
    m_IsPending = false;
}

// Away from those who are near, and past each other on the same side; nothing when nobody is in the way.
Vector3 NavigationAgent::Aside(Vector3 ahead) const {
    Vector3 sum;
    for (const NavigationAgent* other : All()) {
        const float room = m_Room + other->m_Room;
        const Vector3 away(m_Position.x - other->m_Body.x, 0, m_Position.z - other->m_Body.z);
        const float far = away.LengthSquared();
        if (other == this || other->m_Room <= 0 || far >= room * room || far < 1e-6f) continue;
        const Vector3 direction = away.Normalized();
        const float share = 1 - std::sqrt(far) / room;
        if (Dot(direction, ahead) > 0.3f && share < 0.5f) continue; // behind it
        sum += (direction * 2.5f + Vector3(direction.z, 0, -direction.x) * 1.5f) * share;
    }
    return sum;
}

// Around somebody, without leaving the ground. False when nobody is in the way.
bool NavigationAgent::GoAround(const NavigationMesh& ground, float most) {
    const Vector3 corner = m_Corners[m_Next];
    const Vector3 ahead = Vector3(corner.x - m_Position.x, 0, corner.z - m_Position.z).Normalized();
    const Vector3 aside = Aside(ahead);
    if (aside == Vector3()) return false;
    const Vector3 wanted = ahead + aside, way = wanted * (most / std::max(wanted.Length(), 1.0f));
    m_Position = ground.FindNearest(m_Position + way, 0.3f).ValueOr(m_Position);
    m_Pushed += (way - ahead * most).Length();
    if (m_Pushed > 0.2f) m_Planned = 0; // from here the old way may lead through something
    if (m_Next + 1 < m_Corners.size() && Far(m_Position, corner) < 0.2f) ++m_Next;
    return true;
}

// Two who meet where there is no room for both would wait for each other for ever.
void NavigationAgent::Slip(bool isHeld, float seconds) {
    constexpr float Patience = 0.8f, Through = 1.2f;
    if (m_Held < 0) m_Held = std::min(0.0f, m_Held + seconds);
    else m_Held = isHeld ? m_Held + seconds : std::max(0.0f, m_Held - seconds / 4);
    if (m_Held > Patience) m_Held = -Through;
}

void NavigationAgent::Step(const NavigationMesh& ground, float seconds) {
    if (m_Next >= m_Corners.size()) { // while it looks for a new way it goes on
        m_Pace = 0;
        return;
    }
    float wanted = m_Speed;
    if (m_AutoBraking) wanted = std::min(wanted, std::sqrt(2 * m_Acceleration * RemainingDistance()));
    m_Pace = m_Pace < wanted ? std::min(wanted, m_Pace + m_Acceleration * seconds) : wanted;

    // It never goes past the last corner, however fast it is.
    float left = m_Pace * seconds;
    const Vector3 before = m_Position;
    const Vector3 corner = m_Corners[m_Next];
    const bool isMeeting = m_Room > 0 && m_DrivesPosition && left > 0 && m_Held >= 0 && GoAround(ground, left);
    Slip(isMeeting && Far(before, corner) - Far(m_Position, corner) < 0.3f * left, seconds);
    while (!isMeeting && left > 0 && m_Next < m_Corners.size()) {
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
    if (m_DrivesPosition) m_Body = m_Position;
    m_Position.y = ground.HeightAt(m_Position.x, m_Position.z, m_Position.y);

    const Vector3 ahead(m_Position.x - before.x, 0, m_Position.z - before.z);
    if (m_DrivesRotation && ahead.LengthSquared() > 1e-8f)
        GetTransform()->SetRotation(RotateTowards(
            GetTransform()->Rotation(), Quaternion::LookRotation(ahead.Normalized()), m_TurningSpeed * seconds));
    if (m_DrivesPosition) GetTransform()->SetPosition(m_Position);
}

struct NavigationStep {
    // Of the ways to find, so many in a frame, those first who have waited longest.
    static constexpr int MostPlans = 8;

    static void Run() {
        if (All().empty()) return;
        const NavigationMesh* const ground = NavigationGround::Current();
        if (!ground) return;
        static size_t s_First = 0;
        int plans = 0;
        const std::vector<NavigationAgent*> agents = All();
        for (size_t i = 0; i < agents.size() && plans < MostPlans; ++i) {
            NavigationAgent& agent = *agents[(s_First + i) % agents.size()];
            const bool isOld = agent.HasPath() && agent.m_Planned != ground->Version();
            if (!agent.m_IsPending && !isOld) continue;
            agent.Plan(*ground);
            if (++plans == MostPlans) s_First += i + 1;
        }
        for (NavigationAgent* agent : agents)
            agent->m_Body = agent->m_DrivesPosition ? agent->m_Position : agent->GetTransform()->Position();
        for (NavigationAgent* agent : agents) agent->Step(*ground, Time::Delta());
    }
};
static const FrameHook s_Navigation(FrameStep::Navigation, &NavigationStep::Run);

} // namespace engine
