#pragma once

#include "island/companions/WayPoint.h"

namespace AStarAlgorithm {

ENUM(NodeStatus, int32_t, None, Open, Close, Exclude);
// Incomplete means that there is no path, Error that a point links to one that isn't in the given list.
ENUM(SearchState, int32_t, Searching, Incomplete, Completed, Error);

struct AStarNode {
    AStarNode* Parent = nullptr; // the node from which it was reached
    Ref<AStarAlgorithm::WayPoint> WayPoint;
    NodeStatus Status = NodeStatus::None;
    float Total = 0;     // length of the path to this node
    float Estimated = 0; // straight distance from here to the end
    float Score() const { return Total + Estimated; }
};

// Searches a path over way points, at once or step by step. The first path that reaches a point counts, even if a
// shorter one turns up later.
//     AStarWayPoint search(list->WayPointListAll, here, there);
//     if (search.SearchAll() == SearchState::Completed) Walk(search.GetRoute());
class AStarWayPoint {
public:
    AStarWayPoint(const List<Ref<WayPoint>>& wayPoints, const Ref<WayPoint>& startPoint, const Ref<WayPoint>& endPoint);

    AStarAlgorithm::SearchState SearchOneStep();
    AStarAlgorithm::SearchState SearchAll();
    List<Ref<WayPoint>> GetRoute() const; // begins with the start; only the start if there is no path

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
