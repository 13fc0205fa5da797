#pragma once

#include "island/facilities/FacilityTargetPos.h"

class MewkinTouristController;
namespace AStarAlgorithm {
class WayPoint;
}

// A place that visitors of the island come for: a bench, a stand, a dance floor. It has places where they do something,
// and a queue. A derived class says what is done there.
//     Routine DanceFloor::UniqueActionRoutine(Tourist tourist, int32_t, float) { co_await Play(tourist, "dance"); }
// If a visit ends early for any reason, the visitor walks on by itself and its place is free again.
class FacilityBaseController : public Component {
public:
    using Tourist = Ref<MewkinTouristController>;
    static constexpr float LongestStay = 30;

    struct ExecutePosData {
        Ref<SceneObject> ExecutePosition;
        Ref<SceneObject> TargetPosition; // where the visitor walks first, before that position
        Ref<SceneObject> DummyAgent;     // a figure that may hold the place
        float TargetSize = 0;            // how far before the end of the path the visitor stops
        bool IsUsed = false, IsUsedDummy = false;
        Tourist Mewkin;
        float ActionTimer = LongestStay;

        void Free();
        DESCRIBED(ExecutePosData);
    };
    struct WaitPosData {
        Ref<SceneObject> TargetPosition; // the first one is the head of the queue
        bool IsUsed = false;
        Tourist Mewkin;

        void Free();
        DESCRIBED(WaitPosData);
    };

    void OnEnable() override;
    void OnDisable() override;

    // Forgets all visitors, and places the figures anew.
    virtual void Init();
    virtual void SetOpen();
    // Takes in a visitor that has come to the way point, puts it into the queue, or sends it away.
    virtual void ChangeTarget(Tourist tourist);
    // Does the same for a visitor that is placed there while nobody looks.
    virtual void EventChangeTarget(Tourist tourist);
    bool CheckCapacity() const { return CountFree() > 0; }
    int32_t CountFree() const; // free places, including those of the queue

    bool IsOpenFacility = false;
    List<Shared<ExecutePosData>> ExecutePosList = List<Shared<ExecutePosData>>::Empty();
    List<Shared<WaitPosData>> WaitPosList = List<Shared<WaitPosData>>::Empty();
    List<Tourist> ReserveMewkinList = List<Tourist>::Empty();     // the queue
    Ref<SceneObject> MewkinDummyObject, MewkinTouristDummyObject; // figures of the staff and of visitors
    Ref<SceneObject> EntranceObject;
    Ref<AStarAlgorithm::WayPoint> TargetWayPoint;
    // Played when a visitor gets its place, and when it has come there.
    FacilityTargetPos::AnimationSets WayPointAnimations = FacilityTargetPos::AnimationSets::Empty(),
                                     EntranceAnimations = FacilityTargetPos::AnimationSets::Empty();

protected:
    // True if the place is reserved, so that this visitor can't have it.
    virtual bool CheckExecutePositionReserved(const Tourist& tourist, int32_t index) const;
    // Takes the first free place for the visitor. Returns its index, or -1.
    virtual int32_t CheckExecutePosition(const Tourist& tourist);
    // What visitors do there, and what follows when the visitor has gone on.
    virtual Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime);
    virtual Routine UniqueActionAfterRoutine(Tourist tourist, int32_t index, float actionTime);

    // The parts of a visit: waiting for a place and the stay itself, moving up in the queue, and waiting there. The
    // index is that of the place in the queue, or -1 for none.
    virtual Routine CheckExecutePositionRoutine(Tourist tourist, int32_t index, bool isWarp);
    virtual Routine UpdateWaitPositionRoutine(Tourist tourist, int32_t index);
    virtual Routine CheckWaitPositionRoutine(Tourist tourist, int32_t index);

    // Holds a place during a visit, and frees it however the visit ends.
    struct Occupied {
        Occupied(Shared<ExecutePosData> place, const Tourist& who) : Place(std::move(place)), Who(who.Get()) {}
        Occupied(const Occupied&) = delete;
        ~Occupied();

        Shared<ExecutePosData> Place;
        const MewkinTouristController* Who;
    };

    Vector3 WayOn() const; // where visitors come from, and go back to

    // Returns how many of the places with a figure are held by one at first.
    virtual int32_t DummiesOf(int32_t places) const { return places / 2; }
    // Opens the facility, with figures in all free places from this index on. The others stay as they are.
    void OpenWith(int32_t firstHeld);
    void ShowDummies() const;
    static void Show(const Ref<SceneObject>& object, bool isShown);

private:
    void FreeEmptyPlaces() const;
    void Admit(const Tourist& tourist, bool isWarp);
    int32_t Queue(const Tourist& tourist, bool isWarp); // returns the place in the queue, or -1
    void SendAway(const Tourist& tourist);
    Routine WalkIn(Tourist tourist, Shared<ExecutePosData> place, Ref<FacilityTargetPos> path);
    Routine StayOnPath(Tourist tourist, int32_t index, Ref<FacilityTargetPos> path, bool isWarp);
    void Fidget(const Tourist& tourist);

    bool IsDurationWait = false; // somebody in the queue fidgets

    DESCRIBED(FacilityBaseController);
};
