/*
 * Finds a path over linked way points with the A* algorithm. The constructor wraps the points in
 * nodes and opens the start. SearchOneStep() then takes the best open node and opens its untouched
 * neighbours, until the end is reached or nothing is open. GetRoute() follows the Parent links
 * back from the end.
 */
#include "island/companions/AStarWayPoint.h"

namespace AStarAlgorithm {

using Found = AStarAlgorithm::SearchState;

AStarWayPoint::AStarWayPoint(const List<Ref<WayPoint>>& wayPoints, const Ref<WayPoint>& startPoint,
                             const Ref<WayPoint>& endPoint) {
    for (const Ref<WayPoint>& point : wayPoints) {
        if (!point) continue;
        const auto node = std::make_shared<AStarNode>();
        node->WayPoint = point;
        // A closed point still gets a node, so that a link to it is passed over and doesn't count
        // as Error.
        node->Status = point->IsMove ? NodeStatus::None : NodeStatus::Exclude;
        NodeTable.Put(point, node);
    }
    StartPoint = NodeTable[startPoint].get();
    EndPoint = NodeTable[endPoint].get();
    // Comes last, since Open() measures the distance to EndPoint.
    Open(*StartPoint, nullptr);
}

void AStarWayPoint::Open(AStarNode& node, AStarNode* from) {
    const Vector3 at = node.WayPoint->Position();
    // The start has no predecessor and keeps a Total of 0. A node 3 away from one with Total 4
    // gets 7.
    if (from) node.Total = from->Total + Distance(from->WayPoint->Position(), at);
    node.Estimated = Distance(at, EndPoint->WayPoint->Position());
    node.Parent = from;
    node.Status = NodeStatus::Open;
    OpenList.push_back(&node);
}

// Removes and returns the open node with the lowest score. Of equal ones, it takes the one that was reached first.
AStarNode* AStarWayPoint::TakeBest() {
    const auto best = std::ranges::min_element(OpenList, {}, &AStarNode::Score);
    if (best == OpenList.end()) return nullptr;
    AStarNode* const node = *best;
    OpenList.erase(best);
    return node;
}

Found AStarWayPoint::SearchOneStep() {
    if (SearchState != Found::Searching) return SearchState;
    AStarNode* const node = TakeBest();
    if (!node || !node->WayPoint) return SearchState = Found::Incomplete;
    node->Status = NodeStatus::Close;
    if (node == EndPoint) return SearchState = Found::Completed;
    for (const Ref<WayPoint>& next : node->WayPoint->RelationList) {
        const std::shared_ptr<AStarNode> linked = NodeTable.Get(next);
        if (!linked) return SearchState = Found::Error;
        if (linked->Status != NodeStatus::None) continue;
        Open(*linked, node);
        // The search ends as soon as the end is reached, without waiting until it has the best
        // score.
        if (linked.get() != EndPoint) continue;
        linked->Status = NodeStatus::Close;
        return SearchState = Found::Completed;
    }
    return SearchState;
}

Found AStarWayPoint::SearchAll() {
    while (SearchOneStep() == Found::Searching) {
    }
    return SearchState;
}

List<Ref<WayPoint>> AStarWayPoint::GetRoute() const {
    std::vector<Ref<WayPoint>> back;
    // For start, A, end this collects end and A. The start has no Parent, which stops the loop.
    for (const AStarNode* node = EndPoint; node->Parent; node = node->Parent) back.push_back(node->WayPoint);
    List<Ref<WayPoint>> route = {StartPoint->WayPoint};
    for (auto point = back.rbegin(); point != back.rend(); ++point) route.Add(*point);
    return route;
}

} // namespace AStarAlgorithm
