/*
 * Benchmarks one step of tweens on boxes under a common root, all created before the timed loop.
 */
#include "engine/tween/Tweens.h"
#include "engine/frame/Time.h"
#include "engine/objects/Lifecycle.h"
#include "engine/tween/TransformTweens.h"

#include <benchmark/benchmark.h>

using namespace engine;

// Measures a frame of running tweens, half of which move transforms with parents.
static void StepTweens(benchmark::State& state) {
    const Ref<SceneObject> root = SceneObject::Create("root");
    for (int i = 0; i < state.range(0); ++i) {
        const Ref<Transform> place = SceneObject::Create("box", root->GetTransform())->GetTransform();
        (i % 2 ? TweenLocalPosition(place, {1, 2, 3}, 1) : TweenScale(place, 2, 1))
            .SetLoops(-1, Loops::YoYo)
            .SetClock(Clock::Real);
    }
    // Time moves on only here, so advancing it isn't measured.
    Time::Advance(1.0f / 60);
    // The prefix is needed, since plain StepTweens is this benchmark itself.
    for (auto _ : state) detail::StepTweens();
    Lifecycle::Reset();
    detail::StepTweens();
}
BENCHMARK(StepTweens)->Arg(300);
