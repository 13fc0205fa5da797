/*
 * Times a frame of a mixed scene, and compares it with a budget of one millisecond and with the
 * scene of a single active set. Populate adds sets of objects, active or inactive, which all share
 * one controller. Frame lets them settle for three frames, measures, and then clears routines,
 * objects and statics, since leftovers would add to the next run.
 */
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/async/Routine.h"
#include "engine/async/Strands.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Static.h"

#include <benchmark/benchmark.h>

#include <chrono>

using namespace engine;

namespace {

struct Walker : Component {
    void OnUpdate() override { m_Steps += 0.1f; }
    Routine Wait() {
        // Neither wait ends during a benchmark: the first takes over 31 years, and the second
        // needs a negative m_Steps, which starts at 0 and only grows. So the routines stay in
        // place, and the cost of waiting is measured.
        if (GetSceneObject()->Id() % 2) co_await Seconds(1e9);
        else co_await Until([this] { return m_Steps < 0; });
    }
    float m_Steps = 0;
};

// Unlike a track with a path to a child, these have none, so the clip moves the animated object
// itself.
Shared<AnimatorController> MakeController() {
    const Shared<AnimationClip> clip = New<AnimationClip>("Walk", 1);
    const Curve curve = Curve::EaseInOut(0, 0, 1, 1);
    clip->AddTrack({nullptr, nullptr, "Position", {curve, curve, curve}});
    clip->AddTrack({nullptr, nullptr, "Rotation", {curve, curve, curve}});
    const Shared<AnimatorController> controller = New<AnimatorController>();
    controller->Layers = {{"Base Layer", {{"Walk", clip, true}}}};
    return controller;
}

// Creates 5,000 objects in groups of ten; 2,000 have a per-frame handler, 500 a waiting routine, 300 a tween and 200 an
// animator. Inactive ones get no tweens, since those would keep running.
void Populate(const Shared<AnimatorController>& controller, bool asleep) {
    Ref<Transform> parent;
    for (int i = 0; i < 5000; ++i) {
        // Every tenth object is a root and the parent of the next nine: 20 has no parent, and 21
        // to 29 hang below it.
        const Ref<SceneObject> object = SceneObject::Create("object", i % 10 ? parent : Ref<Transform>());
        if (i % 10 == 0) parent = object->GetTransform();
        if (i % 5 < 2) {
            const Ref<Walker> walker = object->AddComponent<Walker>();
            if (i % 10 == 0) walker->StartRoutine(walker->Wait());
        }
        if (i % 25 == 4) object->AddComponent<Animator>()->SetController(controller);
        // The remainders keep tweens and animators apart: of each 50 objects, 0, 1 and 2 get a
        // tween, and 4 and 29 an animator. Otherwise both would set the position of the same
        // object.
        if (i % 50 < 3 && !asleep) TweenLocalPosition(object->GetTransform(), {1, 2, 3}, 1).SetLoops(-1, Loops::YoYo);
        // This comes last, so that a root is still active when its routine starts.
        if (asleep) object->SetActive(false);
    }
}

// Measures a frame. The arguments are the numbers of active and inactive sets of objects.
void Frame(benchmark::State& state) {
    // Keeps the time of the run with one active set for the later runs. That run must therefore
    // stay the first in the list of arguments.
    static double s_First = 0;
    const Shared<AnimatorController> controller = MakeController();
    for (int i = 0; i < state.range(0); ++i) Populate(controller, false);
    for (int i = 0; i < state.range(1); ++i) Populate(controller, true);
    for (int i = 0; i < 3; ++i) FrameLoop::Run(0.016f);

    using Clock = std::chrono::steady_clock;
    const Clock::time_point start = Clock::now();
    for (auto _ : state) FrameLoop::Run(0.016f);
    const double seconds = std::chrono::duration<double>(Clock::now() - start).count() / state.iterations();
    if (state.range(0) == 1 && state.range(1) == 0) s_First = seconds;
    // The share of a millisecond that a frame takes: 0.0005 seconds give 0.5.
    state.counters["of 1 ms"] = seconds / 0.001;
    state.counters["of the first"] = seconds / s_First;
    Strands::Reset();
    Lifecycle::Reset();
    Statics::Reset();
}
BENCHMARK(Frame)->Args({1, 0})->Args({2, 0})->Args({1, 9})->Unit(benchmark::kMicrosecond);

} // namespace
