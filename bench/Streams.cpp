/*
 * Benchmarks sending one value to a number of listeners, directly through a Callback and through a
 * Subject where each listener sits behind its own filter.
 */
#include "engine/async/Callback.h"
#include "engine/async/Subject.h"

#include <benchmark/benchmark.h>

using namespace engine;

static void CallCallback(benchmark::State& state) {
    Object owner;
    Callback<int> callback;
    int sum = 0;
    for (int i = 0; i < state.range(0); ++i) callback.Append(&owner, [&sum](int value) { sum += value; });
    for (auto _ : state) callback(1);
    // Uses the sum, so that the compiler can't drop the additions.
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(CallCallback)->Arg(0)->Arg(1)->Arg(10);

static void SendThroughStream(benchmark::State& state) {
    Object owner;
    Subject<int> subject;
    int sum = 0;
    for (int i = 0; i < state.range(0); ++i)
        subject.Filter([](int value) { return value > 0; }).Subscribe(&owner, [&sum](int value) { sum += value; });
    // The 1 passes the filters, so the subscribers behind them are reached too.
    for (auto _ : state) subject.Next(1);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(SendThroughStream)->Arg(1)->Arg(100);
