#include "FilledRecord.h"
#include "core/Prelude.h"
#include "core/define/Common.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/SlowDisk.h"
#include "engine/files/TestFolders.h"
#include "save/SectionFile.h"

#include <benchmark/benchmark.h>

#include <thread>

// Measures the save of a player who has played for years. The argument is the number of entries in each list.

using namespace Data;

namespace {

struct HeavySave {
    explicit HeavySave(int entries) {
        RandomSource random(1);
        for (const SectionFile& file : SectionFile::All()) {
            const Shared<SaveSection> section = file.Make();
            FillRecord(file.Record, dynamic_cast<void*>(section.Get()), random, entries);
            section->version = Define::Common::Ver;
            // Packs and unpacks the section, since reading adds required entries that the random values lack.
            file.Set(Save, file.Unpack(MessagePack::Write(file.Record, dynamic_cast<void*>(section.Get()))));
        }
        Save.SaveAll(true);
    }
    TestFolders Folders;
    UserData Save;
};

} // namespace

static void LoadSave(benchmark::State& state) {
    HeavySave heavy(static_cast<int>(state.range(0)));
    for (auto _ : state) heavy.Save.Load(false);
    if (heavy.Save.IsCrush()) state.SkipWithError("the save can't be read");
}
BENCHMARK(LoadSave)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);

// Measures how long saving after a won stage blocks the frame while a slow disk still writes the previous save.
static void SaveSections(benchmark::State& state) {
    HeavySave heavy(static_cast<int>(state.range(0)));
    const SlowDisk disk(0.005);
    for (auto _ : state) {
        heavy.Save.SaveAll();
        heavy.Save.MirrorSave();
        state.PauseTiming();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        state.ResumeTiming();
    }
    FinishWorkers();
}
BENCHMARK(SaveSections)->Arg(10)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);
