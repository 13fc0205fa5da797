#pragma once

#include "island/companions/AStarWayPoint.h"

namespace AStarAlgorithm {

// The points of an area of the island, in groups for its sections. Asking for an area or a section that is not here is
// an error.
class AStarWayPointList : public Component {
public:
    using Points = List<Ref<WayPoint>>;
    struct WayPointListData {
        int32_t SectionId = -1; // or none
        Points List = Points::Empty();
        DESCRIBED(WayPointListData);
    };

    int32_t AreaId = 0;
    Dict<int32_t, Points> WayPointDict = Dict<int32_t, Points>::Empty(); // by section
    Dict<int32_t, Points> WayPointAreaDict = Dict<int32_t, Points>::Empty();
    List<WayPointListData> WayPointList = List<WayPointListData>::Empty();
    Points WayPointListAll = Points::Empty();

    void OnAwake() override;
    void Init();
    // From the objects: "WayPointList" and the area, and below it "Section" and the section, or another name.
    void UpdateList();

    // None when all are closed.
    Ref<WayPoint> GetNearWayPointFromAreaDict(int32_t areaGroup, Vector3 pos) const;
    Ref<WayPoint> GetNearWayPoint(int32_t sectionId, Vector3 pos) const;
    Points GetWayPointList(int32_t sectionId) const { return WayPointDict[sectionId]; }
    Ref<WayPoint> GetRandomTargetWayPointFromAreaDict(int32_t areaId) const;
    Ref<WayPoint> GetRandomTargetWayPointFromSectionDict(int32_t sectionId) const;
    Ref<WayPoint> GetRandomTargetWayPoint(int32_t areaId) const; // a facility too
    Ref<WayPoint> GetRandomSpawnWayPointFromAreaDict(int32_t areaId) const;

private:
    DESCRIBED(AStarWayPointList);
};

} // namespace AStarAlgorithm
