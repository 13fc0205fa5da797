#pragma once

#include "engine/async/Strand.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

class Component;
class SceneObject;

// Runs all started routines and tasks; each step is called by the frame loop.
class Strands {
public:
    static void StepBeforeUpdates();
    static void StepRoutines();
    static void StepTasks();
    static void StepEndOfFrame();
    // Whether anything waits for that step, most often to take a picture.
    static bool AwaitsEndOfFrame();

    static void StartRoutine(Component& host, Strand& strand);
    static void StartTask(Strand& strand, Ref<Object> owner, CancelToken token);
    static void Stop(Strand& strand);
    static bool StepByHand(Strand& strand);

    static void StopRoutinesOf(Component& host);
    // Its routines end, its tasks go on.
    static void ObjectDeactivated(SceneObject& object);
    // All that belongs to it ends.
    static void OwnerEnded(Component& owner);
    // The same for methods of objects that are about to be freed, whoever runs them. One that is at its step goes on to
    // its next wait.
    static void ObjectsEnd(const std::vector<uint32_t>& ids);
    static bool HasTaskOf(const Object& owner);
    // Ends everything, for the time between tests.
    static void Reset();

    // What waits, and where: for finding a wait that never ends.
    struct Waiting {
        bool IsTask;
        Text Owner;
        Text Place; // file, line and function
        Text For;
        double Age; // real seconds
        uint64_t Frames;
    };
    static List<Waiting> Describe();
    static int Count();

private:
    friend class Strand;

    struct Rows;
    static Rows& State();

    static void Pass(std::vector<Strand*>& row, WaitKind step);
    static void WakeAwaiting();
    static void ReportErrors();
    // False while an object is leaving whose method takes part; ends that part when the object is gone.
    static bool MayGoOn(Strand& root);
    // Ends the part with all inside it, and those that would have needed its value.
    static void EndPart(Strand& root, Strand& part);
    // Ends the strand when it was cancelled; true when its wait is over.
    static bool IsDue(Strand& root, WaitKind step);
    static bool IsWaitOver(Strand& root, WaitKind step);
    static bool TestHolds(Strand& root);

    static bool NeedsResult(const Strand& root);

    static void Begin(Strand& root);
    static void Advance(Strand& root);
    static bool GoesOn(Strand& root);
    static void Conclude(Strand& root);
    static void SendToWorker(Strand& root);
    static void ComeBack(uint64_t ticket);
    static void End(Strand& root, Strand::Status status);
    static void CutOff(Strand& part);
    // Destroys the coroutines of a strand and all inside it, the innermost first.
    static void DropFrames(Strand& strand, Strand::Status status);
    static void Enlist(Strand& root);
    static void Delist(Strand& root);
    // A stopped one can be started again, until its host is destroyed or nobody holds it any more.
    static void Shelve(Strand& root);
};

} // namespace engine
