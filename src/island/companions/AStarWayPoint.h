#pragma once

#include "island/companions/WayPoint.h"

namespace AStarAlgorithm {

ENUM(NodeStatus, int32_t, None, Open, Close, Exclude);
// Incomplete means that no way leads there, Error that one leads out of the points given.
ENUM(SearchState, int32_t, Searching, Incomplete, Completed, Error);

struct AStarNode {
    AStarNode* Parent = nullptr; // from which it was reached
    Ref<AStarAlgorithm::WayPoint> WayPoint;
    NodeStatus Status = NodeStatus::None;
    float Total = 0;     // the way to here
    float Estimated = 0; // the rest, as the crow flies
    float Score() const { return Total + Estimated; }
};

// Looks for a way over some points, at once or a step at a time. The first way that reaches a point counts, even if a
// shorter one turns up later.
//     AStarWayPoint search(list->WayPointListAll, here, there);
//     if (search.SearchAll() == SearchState::Completed) Walk(search.GetRoute());
class AStarWayPoint {
public:
    AStarWayPoint(const List<Ref<WayPoint>>& wayPoints, const Ref<WayPoint>& startPoint, const Ref<WayPoint>& endPoint);

    AStarAlgorithm::SearchState SearchOneStep();
    AStarAlgorithm::SearchState SearchAll();
    List<Ref<WayPoint>> GetRoute() const; // from the start on; the start alone when there is none

private:
    void Open(AStarNode& node, AStarNode* from);
    AStarNode* TakeBest();

    Dict<Ref<WayPoint>, std::shared_ptr<AStarNode>> NodeTable =
        Dict<Ref<WayPoint>, std::shared_ptr<AStarNode>>::Empty();
    std::vector<AStarNode*> OpenList; // in the order in which they were reached
    AStarNode *StartPoint, *EndPoint;
    AStarAlgorithm::SearchState SearchState = AStarAlgorithm::SearchState::Searching;
};

} // namespace AStarAlgorithm
