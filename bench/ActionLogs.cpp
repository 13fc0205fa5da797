/*
 * Times two costs of analytics while the queue holds many records: creating one more record, and
 * saving the queue. Both benchmarks first build a FullQueue, whose constructor sends
 * MAX_STACK_COUNT records through Play. MakeRecord then repeats a single kind of record, while
 * SaveFullQueue repeats the save and leaves the wait for the workers out of the measured time.
 */
#include "analytics/ItemLogs.h"
#include "analytics/Parameter.h"
#include "analytics/PuzzleLogs.h"
#include "engine/async/WorkerPool.h"
#include "engine/crypto/TextForms.h"
#include "engine/testing/Driver.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

#include <benchmark/benchmark.h>

// Measures analytics records with a full queue, as after playing for long without a connection.

namespace {

struct FullQueue : engine::Driver {
    FullQueue() {
        for (int i = 0; i < Data::User::ActiionLogSaves::MAX_STACK_COUNT; ++i) Play(i);
    }
    // Adds one of the some ten records that a stage causes.
    static void Play(int i) {
        // Ten consecutive records share a stage, since the division drops the last digit: 0 to 9
        // give 1001000, and 10 to 19 give 1001001. The first of each ten is the finished puzzle,
        // the other nine are items.
        const Text id = engine::HexOf(engine::SecureBytes(16)), stage = std::to_string(1001000 + i / 10);
        if (i % 10 == 0)
            ActionLog::Send_puzzle_finishes({.play_id = id,
                                             .stage_id = stage,
                                             .board_id = stage,
                                             .infinite_seg = "[]",
                                             .use_booster = "[]",
                                             .seed = i * 7919,
                                             .buff = "[]",
                                             .act = Acts(i),
                                             .requirements_info = Acts(i)},
                                            false);
        else
            ActionLog::Send_item_gets(
                {.ItemId = i, .Num = i % 7, .NumBefore = i, .NumAfter = i + 7, .HasPlayId = true});
    }
    // Each value follows from the one before, so a seed always gives the same text with numbers
    // below 97: 1 leads to 31, 88, 12 and so on. A seed of 0 gives zeros throughout.
    static Text Acts(int seed) {
        ActionLog::Parameter acts("act_type");
        for (const char* act :
             {"clear_white", "clear_green", "clear_blue", "clear_orange", "clear_purple", "clear_gray", "from_bomb",
              "from_boom", "form_rocketv", "clear_bomb", "combo_total", "board_space"})
            acts.Add(act, seed = seed * 31 % 97);
        return acts.ToJson();
    }
};

} // namespace

static void MakeRecord(benchmark::State& state) {
    const FullQueue queue;
    // The index 0 selects the puzzle record, which calls Acts twice and so builds two JSON texts.
    for (auto _ : state) FullQueue::Play(0);
}
BENCHMARK(MakeRecord)->Unit(benchmark::kMicrosecond);

// Runs at the end of each frame with a new record.
static void SaveFullQueue(benchmark::State& state) {
    const FullQueue queue;
    for (auto _ : state) {
        Data::UserData::Instance()->SaveActionLog();
        // Finishing the workers here keeps the work of one save from running into the next. It is
        // not timed, so the result is what the save costs the calling thread.
        state.PauseTiming();
        engine::FinishWorkers();
        state.ResumeTiming();
    }
}
BENCHMARK(SaveFullQueue)->Unit(benchmark::kMillisecond);
