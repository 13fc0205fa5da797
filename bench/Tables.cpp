#include "FilledRecord.h"
#include "design/TableList.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Log.h"
#include "engine/values/List.h"

#include <benchmark/benchmark.h>

// Loads all design tables as at start-up. The argument is the number of rows in each list.
static void LoadTables(benchmark::State& state) {
    engine::RandomSource random(1);
    engine::List<engine::Bytes> tables;
    for (const TableSource& source : AllTables()) {
        const std::shared_ptr<void> table = source.Type->Record->Make();
        FillRecord(*source.Type, table.get(), random, static_cast<int>(state.range(0)));
        tables.Add(engine::MessagePack::Write(*source.Type, table.get()));
    }
    engine::Log::SetLevel(engine::Log::Level::Error); // some tables log warnings about random rows
    for (auto _ : state) {
        int next = 0;
        for (const TableSource& source : AllTables()) source.Take(tables[next++]);
    }
}
BENCHMARK(LoadTables)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);
