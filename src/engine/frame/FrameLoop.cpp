/*
 * Runs each frame as a fixed sequence of steps. FrameHook constructors fill a table with one list
 * of hooks per step; Run goes through the entries of FrameStep in order, does the engine's own
 * part of a step and then calls its hooks. Requests from the window are only stored in s_State,
 * and TakeEvents carries them out at the start of the next Run, so their handlers never interrupt
 * a step.
 */
#include "engine/frame/FrameLoop.h"

#include "engine/async/Strands.h"
#include "engine/files/Log.h"
#include "engine/files/Preferences.h"
#include "engine/frame/FrameWatch.h"
#include "engine/frame/MainQueue.h"
#include "engine/frame/Pacing.h"
#include "engine/frame/Time.h"
#include "engine/objects/Lifecycle.h"
#include "engine/platform/Notifications.h"

#include <algorithm>
#include <array>
#include <vector>

namespace engine {

namespace {

// Counts the steps only while LastDestruction is the last entry and the values run from 0 without
// gaps.
constexpr size_t StepCount = static_cast<size_t>(FrameStep::LastDestruction) + 1;

struct Hook {
    int Order;
    void (*Run)();
};
// A static inside a function exists from its first use on, so hooks in other source files can
// register during static initialisation, whatever its order.
std::array<std::vector<Hook>, StepCount>& Hooks() {
    static std::array<std::vector<Hook>, StepCount> hooks;
    return hooks;
}

struct State {
    std::vector<std::pair<void (*)(bool), bool>> Events;
    FrameStep Step = FrameStep::Answers;
    bool Paused = false;
    bool QuitAsked = false;
    bool HasQuit = false;
};
State s_State;

void TakeEvents() {
    // The list is emptied first: a request made by a handler goes into the new list and waits for
    // the next Run.
    const auto events = std::exchange(s_State.Events, {});
    for (const auto& [tell, flag] : events) tell(flag);
    if (s_State.QuitAsked && !s_State.HasQuit) {
        // Set before the handlers run, so that they see it, and so that quitting happens once
        // although QuitAsked stays true.
        s_State.HasQuit = true;
        Lifecycle::Quit();
        Preferences::Flush();
    }
}

// An error ends the step or hook, not the frame.
template <class Call>
void Guard(const EnumEntry& step, Call call) {
    const FrameWatch::Mark mark("FrameStep", step.Name.Str().c_str());
    try {
        call();
    } catch (...) {
        Log::Counted(Log::Level::Error,
                     "the step " + step.Name.Str() + " of the frame: " + DescribeError(std::current_exception()));
    }
}

void RunOwnPart(FrameStep step) {
    switch (step) {
        case FrameStep::Answers: RunPosted(); break;
        case FrameStep::BeforeUpdates: Strands::StepBeforeUpdates(); break;
        case FrameStep::Updates: Lifecycle::Update(); break;
        case FrameStep::Routines: Strands::StepRoutines(); break;
        case FrameStep::Tasks: Strands::StepTasks(); break;
        case FrameStep::LateUpdates: Lifecycle::LateUpdate(); break;
        case FrameStep::EndOfFrame: Strands::StepEndOfFrame(); break;
        case FrameStep::Destruction:
        case FrameStep::LastDestruction: Lifecycle::DestructionPoint(); break;
        // The remaining steps, such as Tweens and Drawing, consist of their hooks alone.
        default: break;
    }
}

} // namespace

FrameHook::FrameHook(FrameStep step, void (*run)(), int order) {
    std::vector<Hook>& hooks = Hooks()[static_cast<size_t>(step)];
    // Finds the first hook whose order isn't lower. With the orders 0 and 10, a new 5 is inserted
    // before the 10, while a second 10 finds its equal and throws.
    const auto place = std::ranges::lower_bound(hooks, order, {}, &Hook::Order);
    // Without this rule, the order would depend on the linker.
    if (place != hooks.end() && place->Order == order)
        ThrowError(ErrorKind::State, "two hooks of the frame's step " + std::to_string(static_cast<int>(step)) +
                                         " have the order " + std::to_string(order));
    hooks.insert(place, {order, run});
}

void FrameLoop::Run(float realDelta) {
    const FrameWatch::Frame frame;
    const bool isEnding = s_State.HasQuit; // at the end, even a minimised game delivers its last responses
    TakeEvents();
    Notifications::Get().ShowDue(); // most are due while the game is in the background
    if (s_State.Paused && !isEnding) return;
    Time::Advance(realDelta);
    for (const EnumEntry& each : EnumOf<FrameStep>.Entries()) {
        const auto step = static_cast<FrameStep>(each.Value);
        // Skips the hooks of these steps too, but EndOfFrame still runs in a frame that isn't
        // drawn.
        if ((step == FrameStep::Layout || step == FrameStep::Drawing) && !Pacing::DrawsThisFrame()) continue;
        s_State.Step = step;
        Guard(each, [&] { RunOwnPart(step); });
        for (const Hook& hook : Hooks()[each.Value]) Guard(each, hook.Run);
    }
    s_State.Step = FrameStep::Answers;
}

void FrameLoop::RequestPause(bool paused) {
    // The flag changes first, so that handlers see the new state from IsPaused. The preferences
    // are written last, to include what the handlers changed.
    s_State.Events.push_back({[](bool flag) {
                                  s_State.Paused = flag;
                                  Lifecycle::Pause(flag);
                                  if (flag && s_WhenPaused) s_WhenPaused();
                                  Preferences::Flush();
                              },
                              paused});
}
void FrameLoop::RequestFocus(bool focused) { s_State.Events.push_back({&Lifecycle::Focus, focused}); }
void FrameLoop::RequestQuit() { s_State.QuitAsked = true; }
bool FrameLoop::IsPaused() { return s_State.Paused; }
bool FrameLoop::HasQuit() { return s_State.HasQuit; }
FrameStep FrameLoop::CurrentStep() { return s_State.Step; }
// Also drops requests that are still waiting. The hooks stay, because static objects register them
// only once.
void FrameLoop::Reset() { s_State = State(); }

} // namespace engine
