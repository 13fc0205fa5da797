#pragma once

#include "island/companions/AStarWayPoint.h"

namespace AStarAlgorithm {

// The way points of an area of the island, grouped by its sections. Asking for an unknown area or section is an error.
class AStarWayPointList : public Component {
public:
    using Points = List<Ref<WayPoint>>;
    struct WayPointListData {
        int32_t SectionId = -1; // -1 for none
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
    // Fills the lists from the scene. This object's name is "WayPointList" with the number of the area. Its children
    // are called "Section" with the number of the section, or have another name.
    void UpdateList();

    // Returns null if all points are closed.
    Ref<WayPoint> GetNearWayPointFromAreaDict(int32_t areaGroup, Vector3 pos) const;
    Ref<WayPoint> GetNearWayPoint(int32_t sectionId, Vector3 pos) const;
    Points GetWayPointList(int32_t sectionId) const { return WayPointDict[sectionId]; }
    Ref<WayPoint> GetRandomTargetWayPointFromAreaDict(int32_t areaId) const;
    Ref<WayPoint> GetRandomTargetWayPointFromSectionDict(int32_t sectionId) const;
    Ref<WayPoint> GetRandomTargetWayPoint(int32_t areaId) const; // may be that of a facility
    Ref<WayPoint> GetRandomSpawnWayPointFromAreaDict(int32_t areaId) const;

private:
    DESCRIBED(AStarWayPointList);
};

} // namespace AStarAlgorithm
