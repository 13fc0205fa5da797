#pragma once

#include "island/facilities/FacilityMoves.h"
#include "island/facilities/Fishing.h"
#include "island/facilities/HostedFacilityController.h"

// A shore where visitors fish. Its owner works there, and comes to the counter for each visitor.
class Facility0008Controller : public HostedFacilityController {
public:
    struct FishingPosData {
        Ref<Transform> ExecutePosition;
        FacilityMoves::Points WayPoints = FacilityMoves::Points::Empty(); // from the counter
        Tourist UserMewkin;
        DESCRIBED(FishingPosData);
    };

    void Init() override;
    void EventChangeTarget(Tourist tourist) override; // the visitor begins at its place to fish

    const Shared<Fishing>& GetFishing() const { return m_Fishing; } // for stories

protected:
    void BeginWork(bool isOpening) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    using Place = Shared<FishingPosData>;
    struct Stay;
    struct Talk;

    int32_t HostId() const;
    void SendToWork(bool isOpening);
    Routine HostMewkinAction(Host host) const;
    Routine Greet(Tourist tourist, Host host);
    Place FreePlace() const; // null if there is none
    Routine PerformanceFishing(Tourist tourist, Place place);
    Routine Leave(Tourist tourist, Place place) const;
    void RandomSetDummyMewkin(int32_t max) const;

    Ref<Transform> MainActionPosition; // where the owner stands at the counter
    List<Place> FishingPlaces = List<Place>::Empty();
    FacilityMoves::Points HostMewkinWayPoint = FacilityMoves::Points::Empty(), // from the counter to its work
        HostMewkinWorkPoint = FacilityMoves::Points::Empty();
    Text HostMewkinWorkAnimName = "pamflet_pick";
    List<Ref<SceneObject>> DummyMewkins = List<Ref<SceneObject>>::Empty(); // some of these figures fish there, too
    Shared<Fishing> m_Fishing;
    Routine HostMewkinRoutine;
    DESCRIBED(Facility0008Controller);
};
