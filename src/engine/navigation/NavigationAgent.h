#pragma once

#include "engine/describe/Enum.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/objects/Component.h"

namespace engine {

// Finds ways over the ground and walks them. It has a place of its own, to which it brings its object only while it
// drives it: whoever wants to turn an object before it sets off lets the agent plan meanwhile.
//     m_Agent->SetDestination(door);
//     co_await Until([this] { return !m_Agent->IsPathPending() && m_Agent->RemainingDistance() < 0.1f; });
// A place that cannot be reached is approached as far as possible, and counts as reached there.
class NavigationAgent : public Component {
public:
    ENUM(PathStatus, uint8_t, Complete, Partial, Invalid);

    // Its own place before it was ever sent somewhere. It reads back as it was set.
    Vector3 Destination() const;
    void SetDestination(Vector3 destination);
    bool IsPathPending() const { return m_IsPending; } // until the next step of the navigation, as a rule
    bool HasPath() const { return !m_IsPending && m_Next < m_Corners.size(); }
    PathStatus Status() const { return m_Status; }
    float RemainingDistance() const;
    Vector3 SteeringTarget() const; // the next corner of its way

    Vector3 NextPosition() const; // where it is itself
    void SetNextPosition(Vector3 position);
    // Puts itself and its object there, if somebody can stand near it.
    bool Warp(Vector3 position);
    void Move(Vector3 way);
    bool IsOnMesh() const;

    bool DrivesPosition() const { return m_DrivesPosition; }
    void SetDrivesPosition(bool drives) { m_DrivesPosition = drives; }
    bool DrivesRotation() const { return m_DrivesRotation; }
    void SetDrivesRotation(bool drives) { m_DrivesRotation = drives; }
    float Speed() const { return m_Speed; }
    float Pace() const { return m_Way.Length(); } // how fast it really is, also when others are in its way
    void SetSpeed(float speed) { m_Speed = speed; }
    void SetAcceleration(float acceleration) { m_Acceleration = acceleration; }
    void SetBrakesByItself(bool brakes) { m_AutoBraking = brakes; }

    float Room() const { return m_Room; } // around it, which others who have one leave free as they pass
    void SetRoom(float radius) { m_Room = radius; }

    // How many others stand that near to a place, or are on their way there.
    static int CountNear(Vector3 place, float radius, const NavigationAgent* but = nullptr);

    void OnEnable() override;
    void OnDisable() override;

private:
    friend struct NavigationStep;

    void Plan(const NavigationMesh& ground);
    void Step(const NavigationMesh& ground, float seconds);
    void LookAhead(Vector3 ahead, float seconds);
    bool GoAround(const NavigationMesh& ground, float most);
    void Follow(float left);

    bool m_DrivesPosition = true, m_DrivesRotation = true, m_AutoBraking = true;
    float m_Speed = 1, m_Acceleration = 8, m_TurningSpeed = 240, m_Room = 0;

    Vector3 m_Position;
    Vector3 m_Body; // where others see it
    Nullable<Vector3> m_Destination;
    std::vector<Vector3> m_Corners;
    size_t m_Next = 0;
    uint32_t m_Planned = 0;    // the version of the ground for which the way was found
    float m_Pushed = 0;        // how far others have moved it since
    float m_Pace = 0;          // how fast it is now
    Vector3 m_Way;             // in units a second, as others see it
    Vector3 m_Detour{0, 0, 1}; // where it goes, seen from its way, and how fast
    Vector3 m_Chosen{0, 0, 1}; // what that becomes
    float m_Blind = 0;         // seconds until it looks ahead again
    float m_Held = 0;          // seconds that others have held it up
    bool m_IsPending = false;
    PathStatus m_Status = PathStatus::Complete;
    DESCRIBED(NavigationAgent);
};

} // namespace engine
