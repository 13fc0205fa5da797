#include "analytics/IslandLogs.h"
#include "analytics/PuzzleLogs.h"
#include "engine/async/WorkerPool.h"
#include "engine/testing/Driver.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

#include <benchmark/benchmark.h>

// The records of the analytics, while as many wait as there can be: after long play without a connection.

namespace {

struct FullQueue : engine::Driver {
    FullQueue() {
        for (int i = 0; i < Data::User::ActiionLogSaves::MAX_STACK_COUNT; ++i)
            i % 10 ? ActionLog::Send_panorama_enter({}, false) : ActionLog::Send_puzzle_finishes(Finish, false);
    }
    // The longest kind, as a played stage fills it.
    const ActionLog::ActionLog_puzzle_finishes Finish{
        .play_id = std::string(32, 'a'),
        .stage_id = "1001234",
        .board_id = "1001234",
        .infinite_seg = "[]",
        .use_booster = "[]",
        .double_speed = 1.4,
        .buff = R"([{"buff_type":"moviebonus","value":1}])",
        .chance = "[]",
        .act = std::string(600, 'x'),
        .item_id = "[]",
        .power_act = "[]",
        .campaign = "[]",
        .requirements_info = std::string(200, 'x'),
    };
};

} // namespace

static void MakeRecord(benchmark::State& state) {
    const FullQueue queue;
    for (auto _ : state) ActionLog::Send_puzzle_finishes(queue.Finish, false);
}
BENCHMARK(MakeRecord)->Unit(benchmark::kMicrosecond);

// At the end of each frame with a new one.
static void SaveFullQueue(benchmark::State& state) {
    const FullQueue queue;
    for (auto _ : state) {
        Data::UserData::Instance()->SaveActionLog();
        state.PauseTiming();
        engine::FinishWorkers();
        state.ResumeTiming();
    }
}
BENCHMARK(SaveFullQueue)->Unit(benchmark::kMillisecond);
