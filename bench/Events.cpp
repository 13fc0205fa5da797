#include "DialogScreen.h"
#include "core/define/Schedule.h"
#include "development/EventViewer.h"
#include "engine/async/Wait.h"
#include "events/GameEvent.h"
#include "events/frame/EventScreen.h"
#include "session/ServiceState.h"

#include <benchmark/benchmark.h>

using Type = Define::Schedule::EVENTTYPE;

namespace {

constexpr struct {
    const char* Name; // the type in its schedule
    Type Kind;
} Events[] = {{"SeasonPass", Type::SEASONPASS_ES},
              {"SeasonPassNS", Type::SEASONPASS_NS},
              {"Bingo", Type::BINGO},
              {"BeginnerEvent", Type::BEGINNEREVENT},
              {"SearchEvent", Type::SEARCHEVENT},
              {"FashionFortune", Type::FASHIONFORTUNE},
              {"LogTrial", Type::LOGTRIAL},
              {"CoopMonsterBattle", Type::COOPMONSTERBATTLE_ES},
              {"Snoutle_Race", Type::GRUNBEL_RACE},
              {"EatingContest", Type::EATING_CONTEST},
              {"SP_Ranking", Type::SP_RANKING},
              {"PopularityVote", Type::POPULARITY_VOTE}};

// Stores the number of draw calls at the end of the frame.
Task<> Count(int& calls) {
    co_await EndOfFrame();
    calls = Gpu::Get().WorkDone().Calls;
}

} // namespace

// Measures the time from the tap to the first frame of an event's screen when nothing of it is loaded yet. Also reports
// the draw calls of a later frame.
static void EventScreenOpens(benchmark::State& state) {
    const auto& event = Events[state.range(0)];
    int calls = 0;
    for (auto _ : state) {
        state.PauseTiming();
        auto screen = std::make_unique<DialogScreen>();
        GetService().OfflineMode = true;
        const auto begun = StartProcessTask(EventViewer::Begin(event.Name));
        screen->RunUntil([&] { return !begun.IsRunning(); }, 10000);
        screen->ShowAnother();
        state.ResumeTiming();
        const auto shown = StartProcessTask(EventScreen::Show(*GameEvent::Find(event.Kind)));
        bool isDrawn = false;
        DialogScreen::PlayUntil(
            [&] { return std::exchange(isDrawn, PopupManager::Instance()->GetActivePopupCount() > 0); });
        state.PauseTiming();
        screen->Frames(60);
        const auto counted = StartProcessTask(Count(calls));
        screen->Frames(2);
        screen.reset();
        state.ResumeTiming();
    }
    state.SetLabel(event.Name);
    state.counters["calls"] = calls;
}
BENCHMARK(EventScreenOpens)
    ->DenseRange(0, std::ssize(Events) - 1)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1)
    ->UseRealTime();
