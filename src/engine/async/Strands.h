#pragma once

#include "engine/async/Strand.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

class Component;
class SceneObject;

// Runs all routines and tasks. The frame loop calls each step.
class Strands {
public:
    static void StepBeforeUpdates();
    static void StepRoutines();
    static void StepTasks();
    static void StepEndOfFrame();
    // True if a strand waits for the end of the frame, most often to take a screenshot.
    static bool AwaitsEndOfFrame();

    static void StartRoutine(Component& host, Strand& strand);
    static void StartTask(Strand& strand, Ref<Object> owner, CancelToken token);
    static void Stop(Strand& strand);
    static bool StepByHand(Strand& strand);

    static void StopRoutinesOf(Component& host);
    // Stops the routines of the object; its tasks continue.
    static void ObjectDeactivated(SceneObject& object);
    // Ends everything that belongs to the component.
    static void OwnerEnded(Component& owner);
    // Ends the coroutines that are methods of objects about to be freed, whoever runs them. One that is running
    // continues up to its next wait.
    static void ObjectsEnd(const std::vector<uint32_t>& ids);
    static bool HasTaskOf(const Object& owner);
    // Ends everything. Called when the game ends, and between tests.
    static void Reset();

    // A waiting strand and its place in the code, to find a wait that never ends.
    struct Waiting {
        bool IsTask;
        Text Owner;
        Text Place; // file and line
        Text For;
        double Age; // seconds, without pauses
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
    // False while the object whose method takes part is being destroyed. Ends that part once the object is gone.
    static bool MayGoOn(Strand& root);
    // Ends a part of the chain with all strands inside it, and the outer strands that would have needed its value.
    static void EndPart(Strand& root, Strand& part);
    // Ends the strand if it was cancelled. Returns true when its wait is over.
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
    // Destroys the coroutines of a strand and all inside it, innermost first.
    static void DropFrames(Strand& strand, Strand::Status status);
    static void Enlist(Strand& root);
    static void Delist(Strand& root);
    // Keeps a stopped strand, so that it can be started again, until its host is destroyed or its last reference is
    // gone.
    static void Shelve(Strand& root);
};

} // namespace engine
