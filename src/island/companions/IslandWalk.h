#pragma once

#include "engine/objects/Transform.h"
#include "island/companions/AStarWayPointList.h"

namespace engine {
class Animator;
class NavigationAgent;
} // namespace engine
class BridgeController;

// Leads somebody over the island: from place to place on the way that it has found, then to a free spot near the last.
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
    Ref<AStarAlgorithm::WayPoint> At; // the place that it has reached, or goes to

    // False when no way leads there.
    bool Begin(const Points& places, const Ref<AStarAlgorithm::WayPoint>& from, const Ref<AStarAlgorithm::WayPoint>& to,
               float speed, bool endsBeside = true);
    // From this area to a bridge, and then over it. False when no way leads there.
    bool BeginToBridge(const BridgeController& bridge, int32_t area);
    bool BeginOverBridge(const BridgeController& bridge, int32_t area);
    Result Update();
    void Halt() const;
    // It looks there, as far as it can turn in this frame. Tells how far it still has to turn.
    float TurnTo(Vector3 place, float degreesPerSecond) const;

private:
    bool IsFree(Vector3 place) const; // nobody else rests there
    Vector3 PlaceOver(const AStarAlgorithm::WayPoint& point) const;
    Vector3 PlaceBeside(const AStarAlgorithm::WayPoint& point) const;
    bool GoOn();
    void SetOff();
    void SlowDown();
    void Step(float fadeSeconds); // in the way that suits its speed

    Points m_Route = Points::Empty();
    int32_t m_Next = 0;
    float m_Speed = 1;
    Text m_Step = ""; // the state of its animator
    float m_Pace = 0; // how fast it has been lately
    bool m_EndsBeside = true;
    float m_StuckSeconds = 0;
    Vector3 m_Before;    // where it was when it was last asked whether it is stuck
    Vector3 m_LastPlace; // in the frame before
};
