#include "assets/LocalizeManager.h"
#include "assets/TMPFontSetter.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/TestBoard.h"
#include "puzzle/board/Hints.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScene.h"
#include "session/StageContext.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <ctime>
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

// Two horns in the middle of a board of nine by nine cells. They clear all pieces, and the new ones match for a while.
constexpr const char* Full =
    ".........\n.........\n.........\n.........\n....WG...\n"
    ".........\n.........\n.........\n.........";

// The same two horns, with gimmicks wherever there is room.
constexpr const char* Gimmicks =
    "FKKQQKKMF\n"
    "MKKQQKKCC\n"
    "RFFFLFFCC\n"
    "MTTFFFXXA\n"
    "FTTFWGXXM\n"
    "RFFLFNNFA\n"
    "KKFFFNNQQ|  SS\n"
    "KKMUMUMQQ|  SS\n"
    "FFFFFFFFF\n"
    "F = blindfolder\nK = berry_bush12\nQ = grill_machine\nM = balloon_maker\nC = cleaner\nR = ballista_r\n"
    "A = ballista_l\nU = ballista_u\nL = ballista_lever\nN = neko_cannon\nT = tank\nX = berry_bush9\nS = snoutle";

// Returns the processor time of this thread in microseconds, which excludes other programs.
double Worked() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e6 + static_cast<double>(time.tv_nsec) / 1e3;
}

struct Played : Driver, TestBoard {
    explicit Played(bool isShown) : TestBoard(static_cast<Driver&>(*this)) {
        if (!isShown) return;
        // The game has loaded these before a stage.
        TMPFontSetter::Initalize();
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        const Task<> sounds = StartProcessTask(StageScene::LoadSounds());
        RunUntil([&] { return TMPFontSetter::IsReady() && LocalizeManager::IsLoaded() && !sounds.IsRunning(); }, 10000);
        Show();
    }
    // Reports the allocations per iteration since "before".
    void Count(benchmark::State& state, size_t before) {
        state.counters["allocations"] =
            benchmark::Counter(static_cast<double>(s_Allocations - before), benchmark::Counter::kAvgIterations);
    }
};

// Measures a frame of a board with all views during a chain of matches, without rendering.
void BoardInAChain(benchmark::State& state, const char* drawing) {
    Played board(true);
    const auto pigs = New<PuzzleStageData::ClearConditionData>(); // a goal that makes the Snoutles walk
    pigs->ConditionKind = Define::Puzzle::PO_CONDITION_KIND::SNOUTLE;
    pigs->NeedNum = 1000;
    const auto phase = New<PuzzleStageData::ConditionListWrapper>();
    phase->mClearConditions.Add(pigs);
    board.Stage->mNewClearConditions = {phase};
    const auto isResting = [&] { return board.Game->Flow->IsAtRest(); };
    board.Draw(drawing);
    board.Rest();
    size_t allocations = 0;
    double longest = 0; // microseconds; the average would hide a single slow frame
    for (auto _ : state) {
        if (isResting()) {
            state.PauseTiming();
            board.Draw(drawing);
            board.Rest();
            board.Swap({5, 5}, {1, 0});
            state.ResumeTiming();
        }
        const size_t before = s_Allocations;
        const double start = Worked();
        board.Frames(1, 1 / 60.0f);
        longest = std::max(longest, Worked() - start);
        allocations += s_Allocations - before;
    }
    state.counters["longest"] = longest;
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations), benchmark::Counter::kAvgIterations);
}
BENCHMARK_CAPTURE(BoardInAChain, Colors, Full)->Unit(benchmark::kMicrosecond)->MinWarmUpTime(0.5);
BENCHMARK_CAPTURE(BoardInAChain, Gimmicks, Gimmicks)->Unit(benchmark::kMicrosecond)->MinWarmUpTime(0.5);

// Measures the update of the stage alone, since the rest of a frame costs the same everywhere.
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

// Measures the game logic alone, without views: turns per second.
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
