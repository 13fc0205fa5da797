/*
 * Times frames of the home screen on a finished island, once without a renderer and once with
 * OpenGL in a hidden window. Both benchmarks construct a Rebuilt, which loads content, save data
 * and tables, marks the building steps as done, and only then creates the scene. They differ in
 * what follows: IslandFrame measures at once, while IslandDrawn first installs a renderer that
 * records the work of each frame.
 */
#include "save/island/Island.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/testing/Driver.h"
#include "island/IslandBuild.h"
#include "island/companions/IslandCompanions.h"
#include "save/UserData.h"
#include "session/MasterDataLoader.h"

#include <benchmark/benchmark.h>

namespace {

// The home screen with its buttons, on an island with all places rebuilt.
struct Rebuilt : Driver {
    Ref<Camera> Eye;

    explicit Rebuilt(int companions) {
        const auto wait = [&](const Task<>& task) { RunUntil([&] { return !task.IsRunning(); }, 10000); };
        wait(StartProcessTask(AddressablePseudo::Instance()->Init()));
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        Data::UserData::Instance()->Load(true);
        const auto tables = StartProcessTask(MasterDataLoader::LoadBuiltIn());
        RunUntil([&] { return !tables.IsRunning(); }, 10000);
        // Needs both the save data and the tables from above. It also has to precede the creation
        // of the island, so that the island is built with this progress.
        for (const auto& step : GetTables().IslandMasterData->progressList)
            Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->AddProgress(step->id, step->objectname);
        // Loads a template and returns its root for copying. The list holds on to the template, so
        // the root stays valid after this function returns.
        const auto load = [&](const char* name) {
            const auto loading = StartProcessTask(AddressablePseudo::Instance()->LoadAssetAsync<Template>(name));
            RunUntil([&] { return !loading.IsRunning(); }, 10000);
            return m_Templates.emplace_back(*loading.Result())->Root();
        };
        const Ref<SceneObject> root = Instantiate(load("HomeRoot"));
        const Ref<IslandManager> island = root->GetComponent<IslandManager>(Search::Below);
        Eye = root->GetComponent<Camera>(Search::Below);
        island->Build->Begin();
        RunUntil([&] { return island->IsEndInit; });
        Instantiate(load("HomeGame"), root->GetTransform());
        island->Companions->LoadMewkinTourist(companions, companions == 0);
        // Five seconds of game time, so that the start of the scene and the arrival of the
        // companions are not measured.
        Frames(300, 1 / 60.0f);
    }

private:
    std::vector<Shared<Template>> m_Templates;
};

} // namespace

// Measures a frame without rendering. The argument is the number of companions.
static void IslandFrame(benchmark::State& state) {
    Rebuilt island(static_cast<int>(state.range(0)));
    for (auto _ : state) island.Frames(1, 1 / 60.0f);
}
BENCHMARK(IslandFrame)->Arg(0)->Arg(60)->Unit(benchmark::kMicrosecond);

// Measures a rendered frame while the camera rests (1) or moves (0). The processor may do the rendering.
static void IslandDrawn(benchmark::State& state) {
    Rebuilt island(static_cast<int>(state.range(1)));
    island.Eye->SetKeepsStill(state.range(0) == 1);
    struct Counting : GlGpu {
        using GlGpu::GlGpu;
        // The numbers of the latest frame, which stay readable after the frame is over.
        Work Last;
        void Present() override {
            // Takes the numbers before the base class completes the frame.
            Last = WorkDone();
            GlGpu::Present();
        }
    };
    // Installed after the island is built, so the constructor's frames run without this renderer.
    // The three frames below then keep its first work out of the measurement.
    Counting& gpu = Gpu::Use<Counting>(std::make_unique<HiddenScreen>(1280, 720));
    island.Frames(3, 1 / 60.0f);
    for (auto _ : state) {
        island.Frames(1, 1 / 60.0f);
        gpu.ReadPixels(nullptr, {0, 0, 1, 1}); // waits until the frame is rendered
    }
    // These counters describe the last frame, not an average. They must be read before the reset
    // below, which ends the use of this renderer.
    state.counters["calls"] = gpu.Last.Calls;
    state.counters["triangles"] = gpu.Last.Triangles;
    Gpu::Reset();
}
// Rendering may run on other threads of the process, so the processor time covers all of them, and
// the elapsed time decides how long to measure.
BENCHMARK(IslandDrawn)
    ->ArgNames({"rests", "companions"})
    ->Args({1, 0})
    ->Args({0, 0})
    ->Args({1, 60})
    ->Args({0, 60})
    ->Unit(benchmark::kMicrosecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
