#pragma once

#include "engine/describe/Enum.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/objects/Component.h"

namespace engine {

// Finds paths over the ground and walks them. It has its own position, which is copied to its object only while it
// controls the object. To turn the object before it sets off, let the agent compute the path first.
//     m_Agent->SetDestination(door);
//     co_await Until([this] { return !m_Agent->IsPathPending() && m_Agent->RemainingDistance() < 0.1f; });
// If a destination can't be reached, the agent goes as near as possible, and has arrived there.
class NavigationAgent : public Component {
public:
    ENUM(PathStatus, uint8_t, Complete, Partial, Invalid);

    // Returns the destination as it was set. Before that, it is the agent's own position.
    Vector3 Destination() const;
    void SetDestination(Vector3 destination);
    bool IsPathPending() const { return m_IsPending; } // until the next step; longer if it is off
    bool HasPath() const { return !m_IsPending && m_Next < m_Corners.size(); }
    PathStatus Status() const { return m_Status; }
    float RemainingDistance() const;
    Vector3 SteeringTarget() const; // the next corner of its path

    Vector3 NextPosition() const; // the agent's own position
    void SetNextPosition(Vector3 position);
    // Moves the agent and its object to the nearest walkable point. Returns false if there is none nearby.
    bool Warp(Vector3 position);
    void Move(Vector3 way);
    bool IsOnMesh() const;

    bool DrivesPosition() const { return m_DrivesPosition; }
    void SetDrivesPosition(bool drives) { m_DrivesPosition = drives; }
    bool DrivesRotation() const { return m_DrivesRotation; }
    void SetDrivesRotation(bool drives) { m_DrivesRotation = drives; }
    float Speed() const { return m_Speed; }
    float Pace() const { return m_Way.Length(); } // the actual speed, which others in its way may reduce
    void SetSpeed(float speed) { m_Speed = speed; }
    void SetAcceleration(float acceleration) { m_Acceleration = acceleration; }
    void SetBrakesByItself(bool brakes) { m_AutoBraking = brakes; }

    float Room() const { return m_Room; } // the distance that other agents with a Room keep while passing
    void SetRoom(float radius) { m_Room = radius; }

    // Counts the agents, except "but", that stand within this distance of a place or are on their way there.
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
    Vector3 m_Body; // the position that other agents see
    Nullable<Vector3> m_Destination;
    std::vector<Vector3> m_Corners;
    size_t m_Next = 0;
    uint32_t m_Planned = 0;    // the version of the mesh for which the path was computed
    float m_Pushed = 0;        // how far others have pushed it since then
    float m_Pace = 0;          // the current speed
    Vector3 m_Way;             // velocity in units per second, as others see it
    Vector3 m_Detour{0, 0, 1}; // the current direction relative to its path, and the speed
    Vector3 m_Chosen{0, 0, 1}; // the direction towards which m_Detour moves
    float m_Blind = 0;         // seconds until it looks ahead again
    float m_Held = 0;          // how long others have blocked it, in seconds
    bool m_IsPending = false;
    PathStatus m_Status = PathStatus::Complete;
    DESCRIBED(NavigationAgent);
};

} // namespace engine
