/*
 * Times three ways in which one call reaches many receivers: a callback with its handlers, a
 * subject with filtered subscribers, and the step that advances all tweens. Each benchmark
 * registers its receivers before the loop, so that only the delivery is timed.
 */
#include "engine/async/Subject.h"
#include "engine/frame/Time.h"
#include "engine/objects/Lifecycle.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"

#include <benchmark/benchmark.h>

using namespace engine;

static void CallCallback(benchmark::State& state) {
    Object owner;
    Callback<int> callback;
    int sum = 0;
    for (int i = 0; i < state.range(0); ++i) callback.Append(&owner, [&sum](int value) { sum += value; });
    for (auto _ : state) callback(1);
    // Keeps the compiler from dropping the additions, whose sum nothing else reads.
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(CallCallback)->Arg(0)->Arg(1)->Arg(10);

static void SendThroughStream(benchmark::State& state) {
    Object owner;
    Subject<int> subject;
    int sum = 0;
    // Each subscriber gets a filter of its own, so 100 subscribers mean 100 tests per value. The
    // value 1 passes them all.
    for (int i = 0; i < state.range(0); ++i)
        subject.Filter([](int value) { return value > 0; }).Subscribe(&owner, [&sum](int value) { sum += value; });
    for (auto _ : state) subject.Next(1);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(SendThroughStream)->Arg(1)->Arg(100);

// One frame of running tweens, half of them moving transforms that hang below others.
static void StepTweens(benchmark::State& state) {
    const Ref<SceneObject> root = SceneObject::Create("root");
    for (int i = 0; i < state.range(0); ++i) {
        const Ref<Transform> place = SceneObject::Create("box", root->GetTransform())->GetTransform();
        (i % 2 ? TweenLocalPosition(place, {1, 2, 3}, 1) : TweenScale(place, 2, 1))
            .SetLoops(-1, Loops::YoYo)
            .SetClock(Clock::Real);
    }
    // The clock advances once, ahead of the loop, so all measured steps see the same time. The
    // endless loops keep the tweens from finishing meanwhile.
    Time::Advance(1.0f / 60);
    for (auto _ : state) detail::StepTweens();
    Lifecycle::Reset();
    detail::StepTweens();
}
BENCHMARK(StepTweens)->Arg(300);
