/*
 * Starts and ends the application: hooks run before the first scene and again once it has loaded,
 * and End resets the engine's shared state, with the statics last.
 */
#include "engine/frame/Application.h"

#include "engine/async/Strands.h"
#include "engine/async/Task.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/Log.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/MainQueue.h"
#include "engine/frame/Time.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Service.h"
#include "engine/values/Static.h"

namespace engine {

namespace {

std::vector<std::pair<StartStage, void (*)()>>& Hooks() {
    // Static within the function, so that the list exists even for a StartHook constructed before
    // this file's globals.
    static std::vector<std::pair<StartStage, void (*)()>> hooks;
    return hooks;
}

void RunHooks(StartStage stage) {
    for (const auto& [when, run] : Hooks()) {
        if (when != stage) continue;
        try {
            run();
        } catch (...) {
            // A failing hook is logged and the others still run.
            Log::Error("starting: " + DescribeError(std::current_exception()));
        }
    }
}

} // namespace

StartHook::StartHook(StartStage stage, void (*run)()) { Hooks().emplace_back(stage, run); }

void Application::Start(const Text& firstScene) {
    Statics::Reset();
    RunHooks(StartStage::BeforeFirstScene);
    // The operation is a parameter, not a capture: the coroutine keeps its parameters, while the
    // lambda is gone after this statement.
    StartProcessTask([](SceneOperation loading) -> Task<> {
        co_await loading;
        RunHooks(StartStage::FirstSceneLoaded);
    }(Scenes::LoadAlone(firstScene)));
}

void Application::End() {
    FinishWorkers();
    Strands::Reset();
    Lifecycle::Reset();
    ClearPosted();
    FrameLoop::Reset();
    ResetServices();
    Time::Reset();
    Statics::Reset();
}

} // namespace engine
