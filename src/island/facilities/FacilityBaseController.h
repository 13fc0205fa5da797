#pragma once

#include "island/facilities/FacilityTargetPos.h"

class MewkinTouristController;
namespace AStarAlgorithm {
class WayPoint;
}

// What visitors of the island come for: a bench, a stand, a dance floor. It has places where they do something, and
// others where they queue. Whoever derives from it says what is done there.
//     Routine DanceFloor::UniqueActionRoutine(Tourist tourist, int32_t, float) { co_await Play(tourist, "dance"); }
// A visitor whose stay ends early, for whatever reason, walks on by itself, and its place is free again.
class FacilityBaseController : public Component {
public:
    using Tourist = Ref<MewkinTouristController>;
    static constexpr float LongestStay = 30;

    struct ExecutePosData {
        Ref<SceneObject> ExecutePosition;
        Ref<SceneObject> TargetPosition; // before it
        Ref<SceneObject> DummyAgent;     // a figure that may stand there in a visitor's place
        float TargetSize = 0;            // how far before the end of the way it stops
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

    // Forgets who is there.
    virtual void Init();
    virtual void SetOpen();
    // Takes in a visitor that has come to its way point, or lets it wait, or sends it away.
    virtual void ChangeTarget(Tourist tourist);
    // The same for one that is brought there while nobody looks.
    virtual void EventChangeTarget(Tourist tourist);
    bool CheckCapacity() const { return CountFree() > 0; }
    int32_t CountFree() const; // places, with those of the queue

    bool IsOpenFacility = false;
    List<Shared<ExecutePosData>> ExecutePosList = List<Shared<ExecutePosData>>::Empty();
    List<Shared<WaitPosData>> WaitPosList = List<Shared<WaitPosData>>::Empty();
    List<Tourist> ReserveMewkinList = List<Tourist>::Empty();     // the queue
    Ref<SceneObject> MewkinDummyObject, MewkinTouristDummyObject; // who works there, and who seems to visit
    Ref<SceneObject> EntranceObject;
    Ref<AStarAlgorithm::WayPoint> TargetWayPoint;
    // When it gets its place, and when it has come to it
    FacilityTargetPos::AnimationSets WayPointAnimations = FacilityTargetPos::AnimationSets::Empty(),
                                     EntranceAnimations = FacilityTargetPos::AnimationSets::Empty();

protected:
    // Whether a place is kept from this visitor.
    virtual bool CheckExecutePositionReserved(const Tourist& tourist, int32_t index) const;
    // Takes the first free place for it, or tells -1.
    virtual int32_t CheckExecutePosition(const Tourist& tourist);
    // What is done there, and what follows when the visitor has gone on.
    virtual Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime);
    virtual Routine UniqueActionAfterRoutine(Tourist tourist, int32_t index, float actionTime);

    // The visit, from the waiting for a place on; at the place of the queue, or -1 for none.
    virtual Routine CheckExecutePositionRoutine(Tourist tourist, int32_t index, bool isWarp);
    virtual Routine UpdateWaitPositionRoutine(Tourist tourist, int32_t index);
    virtual Routine CheckWaitPositionRoutine(Tourist tourist, int32_t index);

    // Its place is free again when its visit is over, however that ends.
    struct Occupied {
        Occupied(Shared<ExecutePosData> place, const Tourist& who) : Place(std::move(place)), Who(who.Get()) {}
        Occupied(const Occupied&) = delete;
        ~Occupied();

        Shared<ExecutePosData> Place;
        const MewkinTouristController* Who;
    };

    Vector3 WayOn() const; // where visitors come from, and go back to

    // In how many of the places that have a figure it stands.
    virtual int32_t DummiesOf(int32_t places) const { return places / 2; }
    // Opens it with its figures in all places from this one on, and leaves the others as they are.
    void OpenWith(int32_t firstHeld);
    void ShowDummies() const;
    static void Show(const Ref<SceneObject>& object, bool isShown);

private:
    void FreeEmptyPlaces() const;
    void Admit(const Tourist& tourist, bool isWarp);
    int32_t Queue(const Tourist& tourist, bool isWarp); // its place, or -1
    void SendAway(const Tourist& tourist);
    Routine WalkIn(Tourist tourist, Shared<ExecutePosData> place, Ref<FacilityTargetPos> path);
    Routine StayOnPath(Tourist tourist, int32_t index, Ref<FacilityTargetPos> path, bool isWarp);
    void Fidget(const Tourist& tourist);

    bool IsDurationWait = false; // somebody in the queue fidgets

    DESCRIBED(FacilityBaseController);
};
