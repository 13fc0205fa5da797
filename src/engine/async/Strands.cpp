/*
 * Keeps the started coroutine chains in rows, checks in each frame step which waits are over, and
 * resumes those chains. Pass finds a due strand, Advance resumes its leaf until the chain waits,
 * ends or is stopped, and Conclude then applies what was put off meanwhile. Routines and Tasks
 * hold one reference to each strand in them, Stopped holds none. While m_Executing is set, End and
 * Stop leave the frames alone. Work for another thread leaves through SendToWorker and returns
 * through ComeBack.
 */
#include "engine/async/StrandRows.h"

#include "engine/async/WorkerPool.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/FrameWatch.h"
#include "engine/frame/MainQueue.h"
#include "engine/frame/Time.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <unordered_set>

namespace engine {

using Status = Strand::Status;

Strands::Rows& Strands::State() {
    static Rows rows;
    return rows;
}

void detail::BeginWait(Strand& strand, WaitState& wait) {
    Strand& root = *strand.m_Root;
    root.m_Wait = &wait;
    if (root.m_IsAway) return; // the clocks belong to the main thread
    // A wait for the end of the frame that begins during that very step means the next frame's end.
    const bool isNext = wait.Kind == WaitKind::EndOfFrame && FrameLoop::CurrentStep() == FrameStep::EndOfFrame;
    // A wait begun during the end step of frame 10 gets 11, and IsWaitOver ends it in the end step
    // of frame 11. Begun earlier in frame 10, it ends in frame 10.
    wait.BegunFrame = Time::FrameCount() + isNext;
    wait.BegunAt = Time::UnscaledSeconds();
    if (wait.Kind == WaitKind::GameTime) wait.Due = Time::Seconds() + wait.Seconds;
    if (wait.Kind == WaitKind::RealTime) wait.Due = Time::RealSeconds() + wait.Seconds;
}

void detail::EndWait(Strand& strand) {
    if (strand.m_Root->m_ConditionError)
        std::rethrow_exception(std::exchange(strand.m_Root->m_ConditionError, nullptr));
}

void Strands::Enlist(Strand& root) {
    std::vector<Strand*>& row = root.m_IsTask ? State().Tasks : State().Routines;
    root.m_Row = root.m_IsTask ? Strand::Row::Tasks : Strand::Row::Routines;
    root.m_Place = static_cast<int>(row.size());
    row.push_back(&root);
    root.Hold();
}

// Takes no reference: a stopped strand lives only while something else holds it, and its
// destructor removes it from this row.
void Strands::Shelve(Strand& root) {
    root.m_Row = Strand::Row::Stopped;
    root.m_Place = static_cast<int>(State().Stopped.size());
    State().Stopped.push_back(&root);
}

// Leaves a gap in the running rows, so the indexes of other strands and of loops in progress stay
// valid; Pass closes the gaps. The release at the end may delete the strand, so a caller that
// still uses it needs its own hold.
void Strands::Delist(Strand& root) {
    const int place = std::exchange(root.m_Place, -1);
    switch (std::exchange(root.m_Row, Strand::Row::None)) {
        case Strand::Row::None: return;
        case Strand::Row::Routines: State().Routines[place] = nullptr; break;
        case Strand::Row::Tasks: State().Tasks[place] = nullptr; break;
        case Strand::Row::Stopped: {
            // The last strand fills the hole: removing A from [A, B, C] gives [C, B], and C gets
            // place 0.
            Strand* last = State().Stopped.back();
            State().Stopped.pop_back();
            if (last == &root) return;
            State().Stopped[place] = last;
            last->m_Place = place;
            return;
        }
    }
    root.Release();
}

void Strands::StartRoutine(Component& host, Strand& strand) {
    const StrandHold<> hold(&strand);
    if (strand.m_Parent || (strand.m_Status != Status::Made && strand.m_Status != Status::Stopped)) return;
    if (!host.IsLive() || !host.GetSceneObject()->IsActiveInHierarchy()) return;
    strand.m_Owner = &host;
    // Without this mark, StopRoutinesOf and OwnerEnded return early and would miss the routine.
    host.m_HasStrands = true;
    Begin(strand);
}

void Strands::StartTask(Strand& strand, Ref<Object> owner, CancelToken token) {
    const StrandHold<> hold(&strand);
    if (strand.m_Parent || strand.m_Status != Status::Made) return;
    strand.m_IsTask = true;
    strand.m_Owner = owner;
    strand.m_Token = std::move(token);
    if ((owner.Id() != 0 && !owner) || strand.m_Token.IsCancelled()) {
        End(strand, Status::Cancelled);
        return;
    }
    if (const Ref<Component> component = owner.As<Component>()) component->m_HasStrands = true;
    Begin(strand);
}

void Strands::Begin(Strand& root) {
    root.m_StopAsked = false;
    if (!root.m_Leaf) root.m_Leaf = &root;
    // Must come before Enlist, which overwrites the row and place of a strand that was shelved.
    Delist(root);
    root.m_Status = Status::Running;
    Enlist(root);
    // A routine that stops and restarts itself is still running at this point.
    if (!root.m_Executing && MayGoOn(root) && !NeedsResult(root)) Advance(root);
}

// True if the strand awaits another one that has ended without the value that it needs.
bool Strands::NeedsResult(const Strand& root) {
    // An error counts as an outcome: the waiting strand must go on to receive it.
    return root.m_Wait && root.m_Awaited && root.m_Awaited->LacksResult() && !root.m_Awaited->m_Error;
}

// Checks the objects of the whole chain from the leaf outwards. An object that is unusable but not
// gone only holds the chain back, while a gone one ends its part; with several, the outermost
// counts. The result is false even after a part was ended, since the chain then has a new wait or
// has ended itself.
bool Strands::MayGoOn(Strand& root) {
    Strand* orphan = nullptr;
    for (Strand* part = root.m_Leaf; part; part = part->m_Parent) {
        if (part->m_Self || part->m_Self.Id() == 0) continue;
        if (!part->m_Self.IsGone()) return false;
        orphan = part;
    }
    if (orphan) EndPart(root, *orphan);
    return !orphan;
}

// Say R awaits A, A awaits B, and B ends without its value: A can't go on and is ended too. If A
// owes no value, R continues; otherwise the search reaches R, which is cancelled.
void Strands::EndPart(Strand& root, Strand& part) {
    Strand* last = &part;
    // The strand that awaited it continues, unless it needs a value that is missing.
    while (last != &root && last->LacksResult()) last = last->m_Parent;
    if (last == &root) End(root, Status::Cancelled);
    else CutOff(*last);
}

void Strands::Advance(Strand& root) {
    const StrandHold<> hold(&root);
    const FrameWatch::Mark mark("routine", root.m_Wait ? root.m_Wait->Place.function_name() : "its start");
    root.m_Executing = true;
    // Cleared before the resume, because GoesOn takes a wait found here as one that the coroutine
    // has just begun.
    root.m_Wait = nullptr;
    root.m_Awaited = {};
    // If A awaits an unstarted B, the first round runs A up to its co_await, the second runs B,
    // and if B ends without waiting, the third continues A. Resuming in a loop keeps long chains
    // from deepening the stack.
    do {
        root.m_Leaf->m_Frame.resume();
    } while (GoesOn(root));
    root.m_Executing = false;
    Conclude(root);
}

// Called when a coroutine has returned control. Returns true if the chain can continue at once.
bool Strands::GoesOn(Strand& root) {
    if (root.m_Wait) return false;
    Strand& leaf = *root.m_Leaf;
    if (leaf.m_Frame.done()) {
        std::exchange(leaf.m_Frame, nullptr).destroy();
        leaf.m_Status = Status::Ended;
        if (&leaf == &root) return false;
        root.m_Leaf = leaf.m_Parent;
        leaf.m_Parent = nullptr;
        leaf.m_Root = &leaf;
    }
    return root.m_Status == Status::Running;
}

void Strands::Conclude(Strand& root) {
    if (root.m_Status == Status::Ended || root.m_Status == Status::Cancelled) {
        End(root, root.m_Status);
        return;
    }
    // Carries out a Stop that a part received while the chain was executing.
    for (Strand* part = root.m_Leaf; part && part != &root; part = part->m_Parent) {
        if (!part->m_StopAsked) continue;
        CutOff(*part);
        break;
    }
    if (root.m_Status != Status::Running || !root.m_Wait) return;
    if (root.m_Wait->Kind == WaitKind::Worker) {
        SendToWorker(root);
    } else if (root.m_IsTask && root.m_Place >= 0) {
        // Moves the task to the end, which keeps the row in the order in which tasks began to
        // wait.
        Delist(root);
        Enlist(root);
    }
}

// Hands the leaf to a worker for one resume. m_Executing stays set meanwhile, so the passes skip
// the strand and End doesn't destroy its frames.
void Strands::SendToWorker(Strand& root) {
    static uint64_t s_LastTicket = 0;
    const uint64_t ticket = ++s_LastTicket;
    State().Away.push_back({ticket, &root});
    root.Hold(); // Holds the strand manually, since the worker thread must not touch the reference count.
    root.m_Executing = root.m_IsAway = true;
    root.m_Wait = nullptr;
    RunOnWorker([&root, ticket] {
        root.m_Leaf->m_Frame.resume();
        // Only the ticket travels back, because Reset may have released the strand by then.
        PostToMain([ticket] { ComeBack(ticket); });
    });
}

// The strand has reached a wait or its end on the worker; the main thread continues it in this frame's step.
void Strands::ComeBack(uint64_t ticket) {
    auto& away = State().Away;
    const auto at = std::find_if(away.begin(), away.end(), [&](const auto& each) { return each.first == ticket; });
    if (at == away.end()) return; // everything was reset meanwhile
    Strand& root = *at->second;
    away.erase(at);
    root.m_IsAway = false;
    if (root.m_Wait) {
        // BeginWait skipped the clocks on the worker, so they are read now. Frame 0 then makes the
        // wait count as begun earlier: in frame 57, 0 < 57 holds, so the wait may end in this same
        // frame.
        detail::BeginWait(root, *root.m_Wait);
        root.m_Wait->BegunFrame = 0;
    }
    const bool goesOn = GoesOn(root);
    root.m_Executing = false;
    if (!goesOn) Conclude(root);
    else if (MayGoOn(root)) Advance(root);
    root.Release();
}

void Strands::End(Strand& root, Status status) {
    const StrandHold<> hold(&root);
    root.m_Status = status;
    Delist(root);
    if (root.m_Executing) return; // Conclude deals with it afterwards
    DropFrames(root, status);
    root.m_Awaited = {};
    State().SomeEnded = true;
    // Cancelled strands aren't reported. The entry holds the strand until ReportErrors has read
    // its error.
    if (root.m_Error && status == Status::Ended) State().Failed.push_back(hold);
}

// Destroys the frames from the leaf outwards, up to this strand. Of the strand itself only the
// frame is dropped; its status and links are left to the caller.
void Strands::DropFrames(Strand& strand, Status status) {
    Strand* part = strand.m_Leaf ? std::exchange(strand.m_Leaf, nullptr) : &strand;
    while (part) {
        // The coroutine of the next strand holds this part, so this one isn't destroyed before the loop reaches it.
        Strand* next = part == &strand ? nullptr : part->m_Parent;
        if (part != &strand) {
            part->m_Status = status;
            part->m_Parent = nullptr;
            part->m_Root = part;
        }
        if (part->m_Frame) std::exchange(part->m_Frame, nullptr).destroy();
        part = next;
    }
}

// A part can't be resumed later, so it is cut off, at once or by Conclude. A root keeps its frames
// and its leaf, so Begin can continue it after the wait that it had reached.
void Strands::Stop(Strand& strand) {
    const StrandHold<> hold(&strand);
    if (strand.m_Status != Status::Running) return;
    if (strand.m_Parent) {
        strand.m_StopAsked = true;
        if (!strand.m_Root->m_Executing) CutOff(strand);
        return;
    }
    strand.m_Status = Status::Stopped;
    Delist(strand);
    Shelve(strand);
    State().SomeEnded = true;
}

// Ends a part of a waiting chain, with all strands inside it. The strand that awaited the part continues.
void Strands::CutOff(Strand& part) {
    Strand& root = *part.m_Root;
    Strand& parent = *part.m_Parent;
    const StrandHold<> hold(&part);
    // Lets DropFrames start at the innermost strand and stop at this part.
    part.m_Leaf = root.m_Leaf;
    DropFrames(part, Status::Ended);
    part.m_Status = Status::Ended;
    part.m_Parent = nullptr;
    part.m_Root = &part;
    root.m_Leaf = &parent;
    root.m_Awaited = {};
    root.m_AwaitedWait = WaitState();
    // The parent is suspended at its co_await, so it needs a fresh wait for the passes to resume
    // it there.
    detail::BeginWait(root, root.m_AwaitedWait);
}

bool Strands::StepByHand(Strand& strand) {
    const StrandHold<> hold(&strand);
    if (strand.m_Parent || strand.m_Executing || !strand.m_Frame) return false;
    if (!strand.m_Leaf) strand.m_Leaf = &strand;
    if (!MayGoOn(strand)) return false;
    // The strand can't go on without the value but hasn't ended, so the answer is true.
    if (NeedsResult(strand)) return true;
    strand.m_Status = Status::Running;
    Advance(strand);
    return strand.m_Status == Status::Running;
}

void Strands::StopRoutinesOf(Component& host) {
    if (!host.m_HasStrands) return;
    for (size_t i = 0, count = State().Routines.size(); i < count; ++i) {
        Strand* routine = State().Routines[i];
        if (routine && routine->m_Owner.Id() == host.Id()) Stop(*routine);
    }
}

void Strands::ObjectDeactivated(SceneObject& object) {
    for (size_t i = 0; i < object.m_Components.size(); ++i) StopRoutinesOf(*object.m_Components[i]);
}

void Strands::OwnerEnded(Component& owner) {
    if (!owner.m_HasStrands) return;
    // Ending a strand may start and stop others, so the list is walked by index.
    const auto end = [&](std::vector<Strand*>& row, Status status) {
        for (size_t i = row.size(); i-- > 0;)
            if (i < row.size() && row[i] && row[i]->m_Owner.Id() == owner.Id()) End(*row[i], status);
    };
    // A routine can continue after an awaited strand that Ended, while Cancelled also cancels the
    // tasks that await it.
    end(State().Routines, Status::Ended);
    end(State().Stopped, Status::Ended);
    end(State().Tasks, Status::Cancelled);
}

// Goes by the object whose method a part is, not by the owner. A chain that is executing is
// skipped; MayGoOn checks its objects before a later pass continues it.
void Strands::ObjectsEnd(const std::vector<uint32_t>& ids) {
    const std::unordered_set<uint32_t> ending(ids.begin(), ids.end());
    for (std::vector<Strand*>* row : {&State().Routines, &State().Stopped, &State().Tasks}) {
        for (size_t i = row->size(); i-- > 0;) {
            Strand* root = i < row->size() ? (*row)[i] : nullptr;
            if (!root || root->m_Executing) continue;
            Strand* outermost = nullptr;
            for (Strand* part = root->m_Leaf; part; part = part->m_Parent)
                if (ending.contains(part->m_Self.Id())) outermost = part;
            if (outermost) EndPart(*root, *outermost);
        }
    }
}

void Object::EndMethods() const { Strands::ObjectsEnd({m_Id}); }

bool Strands::IsDue(Strand& root, WaitKind step) {
    if (root.m_Owner.Id() != 0 && !root.m_Owner) {
        if (root.m_Owner.IsGone()) End(root, Status::Cancelled);
        return false;
    }
    if (!MayGoOn(root)) return false;
    WaitState& wait = *root.m_Wait;
    if (step == WaitKind::Frame && (wait.Token.IsCancelled() || root.m_Token.IsCancelled())) {
        // A wait with AnswersCancel whose own token is cancelled ends normally and tells it
        // through WasCancelled. In the other cases, such as a cancelled token of the task alone,
        // the whole strand ends.
        if (!wait.AnswersCancel || !wait.Token.IsCancelled()) {
            End(root, Status::Cancelled);
            return false;
        }
        wait.WasCancelled = true;
        return true;
    }
    return IsWaitOver(root, step);
}

// If the condition throws, the wait is over, and the error is rethrown in the waiting coroutine.
bool Strands::TestHolds(Strand& root) {
    try {
        return root.m_Wait->Test(root.m_Wait->Subject);
    } catch (...) {
        root.m_ConditionError = std::current_exception();
        return true;
    }
}

bool Strands::IsWaitOver(Strand& root, WaitKind step) {
    const WaitState& wait = *root.m_Wait;
    // Keeps timed and tested waits from ending in the frame in which they began: zero seconds
    // begun in frame 10 are over in frame 11.
    const bool isLater = wait.BegunFrame < Time::FrameCount();
    switch (wait.Kind) {
        case WaitKind::EndOfFrame: return step == WaitKind::EndOfFrame && wait.BegunFrame <= Time::FrameCount();
        case WaitKind::BeforeUpdates: return step == WaitKind::BeforeUpdates && isLater;
        case WaitKind::Worker: return false;
        default: break;
    }
    if (step != WaitKind::Frame) return false;
    switch (wait.Kind) {
        case WaitKind::GameTime: return isLater && Time::Seconds() >= wait.Due;
        case WaitKind::RealTime: return isLater && Time::RealSeconds() >= wait.Due;
        case WaitKind::Test: return isLater && TestHolds(root);
        case WaitKind::Strand: {
            const Status awaited = root.m_Awaited->m_Status;
            if (awaited == Status::Running) return false;
            // A routine goes on after a cancelled strand, a task doesn't; neither goes on without
            // a value that it needs.
            if ((awaited == Status::Cancelled && root.m_IsTask) || NeedsResult(root)) {
                End(root, Status::Cancelled);
                return false;
            }
            // A stopped strand won't end by itself, so the wait for it is over.
            return true;
        }
        default: return isLater;
    }
}

void Strands::Pass(std::vector<Strand*>& row, WaitKind step) {
    // The count is fixed first, so this loop doesn't reach strands started during the pass or
    // visit tasks again that Conclude moved to the end.
    for (size_t i = 0, count = row.size(); i < count; ++i) {
        Strand* root = row[i];
        if (root && !root->m_Executing && root->m_Wait && IsDue(*root, step)) Advance(*root);
    }
    // Awaiting strands go first, because they may take an error that ReportErrors would otherwise
    // log.
    WakeAwaiting();
    ReportErrors();
    if (std::erase(row, nullptr) > 0)
        for (size_t i = 0; i < row.size(); ++i) row[i]->m_Place = static_cast<int>(i);
}

// Continues the strands whose awaited routine or task has ended in this frame.
void Strands::WakeAwaiting() {
    // A round may end more strands: if A awaits B and B awaits C, the end of C continues B, and if
    // B then ends, A continues in the next round at the latest, still in the same frame.
    while (std::exchange(State().SomeEnded, false)) {
        for (std::vector<Strand*>* row : {&State().Routines, &State().Tasks}) {
            for (size_t i = 0; i < row->size(); ++i) {
                Strand* root = (*row)[i];
                if (root && !root->m_Executing && root->m_Wait && root->m_Wait->Kind == WaitKind::Strand &&
                    IsDue(*root, WaitKind::Frame))
                    Advance(*root);
            }
        }
    }
}

void Strands::StepBeforeUpdates() {
    Pass(State().Routines, WaitKind::BeforeUpdates);
    Pass(State().Tasks, WaitKind::BeforeUpdates);
}
void Strands::StepRoutines() { Pass(State().Routines, WaitKind::Frame); }
void Strands::StepTasks() { Pass(State().Tasks, WaitKind::Frame); }
void Strands::StepEndOfFrame() {
    Pass(State().Routines, WaitKind::EndOfFrame);
    Pass(State().Tasks, WaitKind::EndOfFrame);
}

bool Strands::AwaitsEndOfFrame() {
    for (const std::vector<Strand*>* row : {&State().Routines, &State().Tasks})
        for (const Strand* root : *row)
            if (root && root->m_Wait && root->m_Wait->Kind == WaitKind::EndOfFrame) return true;
    return false;
}

void Strands::Reset() {
    // Workers finish first, since the frames they run are destroyed below. With Away emptied, a
    // ComeBack that is still queued finds no ticket and returns.
    FinishWorkers();
    for (const auto& [ticket, strand] : std::exchange(State().Away, {})) {
        // Otherwise End would leave the frames to Conclude, which isn't called for these strands
        // any more.
        strand->m_Executing = false;
        End(*strand, Status::Cancelled);
        strand->Release();
    }
    for (std::vector<Strand*>* row : {&State().Routines, &State().Tasks}) {
        // Code that ends strands may start others.
        for (size_t i = 0; i < row->size(); ++i)
            if ((*row)[i]) End(*(*row)[i], Status::Cancelled);
        row->clear();
    }
    while (!State().Stopped.empty()) End(*State().Stopped.back(), Status::Cancelled);
    State().Failed.clear();
    State().SomeEnded = false;
}

} // namespace engine
