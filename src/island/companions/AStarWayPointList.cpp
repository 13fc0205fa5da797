/*
 * Collects the way points of one area and picks single points from them. OnAwake() reads the scene
 * only if no groups are stored, then Init() builds the two dictionaries from the groups. The
 * queries look up a list there and pass it to Nearest() or Draw(), which leave out null and closed
 * points.
 */
#include "island/companions/AStarWayPointList.h"

#include "engine/objects/Transform.h"
#include "engine/text/Parse.h"
#include "engine/values/Random.h"

#include <limits>

namespace AStarAlgorithm {

DESCRIBE(AStarWayPointList::WayPointListData, FIELD(SectionId), FIELD(List));
COMPONENT(AStarWayPointList, FIELD(AreaId), FIELD(WayPointList));

void AStarWayPointList::OnAwake() {
    if (WayPointList.IsEmpty()) UpdateList();
    Init();
}

void AStarWayPointList::Init() {
    WayPointDict.Clear();
    WayPointAreaDict.Clear();
    for (const WayPointListData& group : WayPointList) {
        // Several children may have no section number. Their points are joined under -1, which can
        // be added as a key just once.
        if (group.SectionId == -1 && WayPointDict.Contains(-1)) WayPointDict[-1].AddAll(group.List);
        else WayPointDict.Add(group.SectionId, group.List);
        // Every group adds to the same area list, so this creates it for the first one only.
        WayPointAreaDict.TryAdd(AreaId, Points::Empty());
        WayPointAreaDict[AreaId].AddAll(group.List);
    }
}

// Takes the word out of the name and reads the rest as a number: "Section12" gives 12, and a name
// such as "Beach" gives -1.
static int32_t NumberBehind(const Text& word, const Text& name) {
    const Nullable<int32_t> number = Parse<int32_t>(name.Replace(word, "").View());
    return number.HasValue() ? number.Value() : -1;
}

void AStarWayPointList::UpdateList() {
    WayPointListAll.Clear();
    WayPointList.Clear();
    AreaId = NumberBehind("WayPointList", Name());
    for (const Ref<Transform>& child : GetTransform()->Children()) {
        Points points = child->GetSceneObject()->GetComponents<WayPoint>(Search::Below, true);
        // Points of inactive objects don't get into the lists at all. Those with IsMove off stay
        // in and are left out at each query.
        points.RemoveIf([](const Ref<WayPoint>& point) { return !point->GetSceneObject()->IsActive(); });
        WayPointList.Add({NumberBehind("Section", child->Name()), points});
        WayPointListAll.AddAll(points);
    }
}

static Ref<WayPoint> Nearest(const AStarWayPointList::Points& points, Vector3 pos) {
    Ref<WayPoint> nearest;
    float least = std::numeric_limits<float>::infinity();
    for (const Ref<WayPoint>& point : points) {
        if (!point || !point->IsMove) continue;
        const float far = (point->Position() - pos).LengthSquared();
        // Squared distances give the same order without a root: 3 and 4 away compare as 9 and 16.
        // Of equally near points the first stays.
        if (far >= least) continue;
        least = far;
        nearest = point;
    }
    return nearest;
}

template <class Test>
static Ref<WayPoint> Draw(const AStarWayPointList::Points& points, Test test) {
    AStarWayPointList::Points fitting = AStarWayPointList::Points::Empty();
    for (const Ref<WayPoint>& point : points)
        if (point && point->IsMove && test(*point)) fitting.Add(point);
    // The upper bound itself isn't drawn, so with 3 fitting points the index is 0 to 2. Null if
    // none fits.
    return fitting.IsEmpty() ? Ref<WayPoint>() : fitting[Random::Range(0, fitting.Count())];
}

static bool IsNormalTarget(const WayPoint& point) { return point.IsTarget && point.TargetType == TargetType::Normal; }

Ref<WayPoint> AStarWayPointList::GetNearWayPointFromAreaDict(int32_t areaGroup, Vector3 pos) const {
    return Nearest(WayPointAreaDict[areaGroup], pos);
}
Ref<WayPoint> AStarWayPointList::GetNearWayPoint(int32_t sectionId, Vector3 pos) const {
    return Nearest(WayPointDict[sectionId], pos);
}
Ref<WayPoint> AStarWayPointList::GetRandomTargetWayPointFromAreaDict(int32_t areaId) const {
    return Draw(WayPointAreaDict[areaId], IsNormalTarget);
}
Ref<WayPoint> AStarWayPointList::GetRandomTargetWayPointFromSectionDict(int32_t sectionId) const {
    return Draw(WayPointDict[sectionId], IsNormalTarget);
}
Ref<WayPoint> AStarWayPointList::GetRandomTargetWayPoint(int32_t areaId) const {
    return Draw(WayPointAreaDict[areaId], [](const WayPoint& point) { return point.IsTarget; });
}
Ref<WayPoint> AStarWayPointList::GetRandomSpawnWayPointFromAreaDict(int32_t areaId) const {
    return Draw(WayPointAreaDict[areaId],
                [](const WayPoint& point) { return point.IsSpawn && point.TargetType != TargetType::Facility; });
}

} // namespace AStarAlgorithm
