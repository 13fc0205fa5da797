#pragma once

#include "engine/objects/Transform.h"
#include "island/companions/AStarWayPointList.h"

namespace engine {
class Animator;
class NavigationAgent;
} // namespace engine
class BridgeController;

// Walks a character over the island: along a path of way points, and then to a free spot near the last one.
//     m_Walk.Begin(*ways, here, there, speed);
//     switch (m_Walk.Update()) { case IslandWalk::Result::Arrived: Rest(); ... }
class IslandWalk {
public:
    ENUM(Result, uint8_t, Walking, Arrived, Stuck);
    using Points = List<Ref<AStarAlgorithm::WayPoint>>;

    static constexpr float TurningSpeed = 420, SteeringSpeed = 200; // degrees a second, standing and on the way

    Ref<Transform> Walker;
    Ref<NavigationAgent> Agent;
    Ref<Animator> Motions;
    Text WalkState = "walk", RunState = "island_normal_run"; // they may change on the way
    Text WaitState = "idle01";
    Ref<AStarAlgorithm::WayPoint> At; // the way point that it has reached, or goes to

    // Returns false if there is no path. Without endsBeside, the walk ends at the last way point itself.
    bool Begin(const Points& places, const Ref<AStarAlgorithm::WayPoint>& from, const Ref<AStarAlgorithm::WayPoint>& to,
               float speed, bool endsBeside = true);
    // Walk from this area to a bridge, and then over it. Return false if there is no path.
    bool BeginToBridge(const BridgeController& bridge, int32_t area);
    bool BeginOverBridge(const BridgeController& bridge, int32_t area);
    Result Update();
    void Halt() const;
    // Turns towards the place, as far as possible in this frame. Returns the degrees that are left.
    float TurnTo(Vector3 place, float degreesPerSecond) const;

private:
    bool IsFree(Vector3 place) const; // nobody else rests there
    Vector3 PlaceOver(const AStarAlgorithm::WayPoint& point) const;
    Vector3 PlaceBeside(const AStarAlgorithm::WayPoint& point) const;
    bool GoOn();
    void SetOff();
    void SlowDown();
    void Step(float fadeSeconds); // plays the animation that suits the speed

    Points m_Route = Points::Empty();
    int32_t m_Next = 0;
    float m_Speed = 1;
    Text m_Step = ""; // the current state of the animator
    float m_Pace = 0; // the smoothed speed
    bool m_EndsBeside = true;
    float m_StuckSeconds = 0;
    Vector3 m_Before;    // position at the last check for being stuck
    Vector3 m_LastPlace; // position in the last frame
};
