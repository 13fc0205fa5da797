#include "app/StageContext.h"
#include "puzzle/TestBoard.h"
#include "puzzle/board/Hints.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>
#include <new>

namespace {

size_t s_Allocations = 0;

} // namespace

void* operator new(size_t size) {
    ++s_Allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

// Two horns in the middle of nine rows and columns: they clear all, and what comes then matches for a while.
constexpr const char* Full =
    ".........\n.........\n.........\n.........\n....WG...\n"
    ".........\n.........\n.........\n.........";

struct Played : Driver, TestBoard {
    explicit Played(bool isShown) : TestBoard(static_cast<Driver&>(*this)) {
        if (isShown) Show();
    }
    // An average without the frames in which nothing is measured.
    void Count(benchmark::State& state, size_t before) {
        state.counters["allocations"] =
            benchmark::Counter(static_cast<double>(s_Allocations - before), benchmark::Counter::kAvgIterations);
    }
};

// A frame of the board with all views, but without drawing.
void BoardInAChain(benchmark::State& state) {
    Played board(true);
    const auto isResting = [&] { return board.Game->Flow->IsAtRest(); };
    board.Draw(Full);
    board.Rest();
    size_t allocations = 0;
    double longest = 0; // a single late frame is seen, too
    for (auto _ : state) {
        if (isResting()) {
            state.PauseTiming();
            board.Draw(Full);
            board.Rest();
            board.Swap({5, 5}, {1, 0});
            state.ResumeTiming();
        }
        const size_t before = s_Allocations;
        const auto start = std::chrono::steady_clock::now();
        board.Frames(1, 1 / 60.0f);
        const std::chrono::duration<double, std::micro> taken = std::chrono::steady_clock::now() - start;
        longest = std::max(longest, taken.count());
        allocations += s_Allocations - before;
    }
    state.counters["longest"] = longest;
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations), benchmark::Counter::kAvgIterations);
}
BENCHMARK(BoardInAChain)->Unit(benchmark::kMicrosecond)->MinWarmUpTime(0.5);

// Only the stage itself: what a frame costs besides is the same everywhere.
void BoardAtRest(benchmark::State& state) {
    Played board(true);
    board.Draw(Full);
    board.Rest();
    board.Frames(600, 1 / 60.0f);
    const size_t before = s_Allocations;
    for (auto _ : state) board.Game->Flow->Update();
    board.Count(state, before);
}
BENCHMARK(BoardAtRest)->Unit(benchmark::kMicrosecond);

// What the player doesn't wait for: as many turns as a second has time for.
void TurnsWithoutAPicture(benchmark::State& state) {
    Played board(false);
    GetStageContext().PuzzleSkip = true;
    board.Draw(Full);
    board.Rest();
    for (auto _ : state) {
        const auto& hint = board.Game->Appeals->mAppealInfoBackup;
        const Vector2Int at = hint->TriggerPO->mBoardPos;
        if (hint->TriggerPOSwapPos != at) board.Swap(at, hint->TriggerPOSwapPos - at);
        else if (board.Tap(at)) board.Tap(at);
        board.Rest();
    }
    state.counters["turns"] = benchmark::Counter(static_cast<double>(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(TurnsWithoutAPicture)->Unit(benchmark::kMicrosecond);

} // namespace
