/*
 * Times how the engine and the msgpack library write and read the same table. The records exist
 * twice, described for the engine and again in namespace library with the library's own macros, so
 * that bytes written by the engine can be read into either. MakeTable builds the content, and
 * Compare runs both sides in each round and reports the engine's time. The macro below makes the
 * library do without Boost, and only works if it is defined before msgpack.hpp is included.
 */
#define MSGPACK_NO_BOOST
#include "engine/describe/MessagePack.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <map>
#include <msgpack.hpp>

// Compares the engine's MessagePack code with the msgpack library on a table of a thousand rows. "ratio" is the
// library's time divided by ours.

namespace {

using namespace engine;

struct Price {
    int32_t Amount = 0;
    Text Currency;
    float Rate = 0;
    DESCRIBED(Price);
};
DESCRIBE(Price, FIELD(Amount), FIELD(Currency), FIELD(Rate));

struct Row {
    int32_t Id = 0;
    Text Name;
    Text Description;
    int64_t StartTime = 0;
    double Weight = 0;
    bool IsShown = false;
    int32_t Level = 0;
    int32_t Kind = 0;
    List<int32_t> Rewards;
    Dict<int32_t, int32_t> Counts;
    Dict<Text, Text> Labels;
    Price Cost;
    List<Price> Offers;
    DESCRIBED(Row);
};
DESCRIBE(Row, FIELD(Id), FIELD(Name), FIELD(Description), FIELD(StartTime), FIELD(Weight), FIELD(IsShown), FIELD(Level),
         FIELD(Kind), FIELD(Rewards), FIELD(Counts), FIELD(Labels), FIELD(Cost), FIELD(Offers));

struct Table {
    int32_t Version = 0;
    List<Row> Rows;
    DESCRIBED(Table);
};
DESCRIBE(Table, FIELD(Version), FIELD(Rows));

namespace library {

struct Price {
    int32_t Amount = 0;
    std::string Currency;
    float Rate = 0;
    // The library packs the fields as a map with their names as keys, and a key it doesn't find
    // leaves the field at its default without an error. The names therefore have to match those in
    // the engine's records, or the two sides would silently work on different data.
    MSGPACK_DEFINE_MAP(Amount, Currency, Rate);
};

struct Row {
    int32_t Id = 0;
    std::string Name;
    std::string Description;
    int64_t StartTime = 0;
    double Weight = 0;
    bool IsShown = false;
    int32_t Level = 0;
    int32_t Kind = 0;
    std::vector<int32_t> Rewards;
    std::map<int32_t, int32_t> Counts;
    std::map<std::string, std::string> Labels;
    Price Cost;
    std::vector<Price> Offers;
    MSGPACK_DEFINE_MAP(Id, Name, Description, StartTime, Weight, IsShown, Level, Kind, Rewards, Counts, Labels, Cost,
                       Offers);
};

struct Table {
    int32_t Version = 0;
    std::vector<Row> Rows;
    MSGPACK_DEFINE_MAP(Version, Rows);
};

// The unpacked object lives only until the end of this statement, so as() copies everything into a
// Table that owns its texts and lists.
Table Read(const char* data, size_t size) { return msgpack::unpack(data, size).get().as<Table>(); }

} // namespace library

// Derives each value from the row number alone, so every run measures the same data.
Table MakeTable() {
    Table table;
    for (int i = 0; i < 1000; ++i) {
        Row row;
        row.Id = 10'000 + i;
        row.Name = "ITEM_NAME_" + std::to_string(i);
        row.Description = "A longer wording that describes the item number " + std::to_string(i);
        // The sum is computed as int. The last of the 1,000 rows gives 1,703,596,400, which fits,
        // but about 124,000 rows would overflow.
        row.StartTime = 1'700'000'000 + i * 3600;
        row.Weight = i * 0.37;
        row.IsShown = i % 3 == 0;
        row.Level = i % 90;
        // Runs from 0 to -999, which the library packs in one, two or three bytes depending on the
        // size.
        row.Kind = -i;
        for (int k = 0; k < 12; ++k) row.Rewards.Add(k * i);
        for (int k = 0; k < 5; ++k) row.Counts.Add(k, i + k);
        row.Labels.Add("title", "TITLE_" + std::to_string(i));
        row.Labels.Add("picture", "pictures/items/" + std::to_string(i) + ".png");
        row.Cost = {i, "JPY", 1.5f};
        row.Offers = {{i / 2, "JPY", 0.5f}, {i / 3, "USD", 0.25f}};
        table.Rows.Add(row);
    }
    return table;
}

// Runs both sides back to back in each round, so that a slower phase of the machine affects both.
// The middle reading ends the first measurement and starts the second.
template <class Own, class Other>
void Compare(benchmark::State& state, Own own, Other other) {
    using Clock = std::chrono::steady_clock;
    Clock::duration ownTime{}, otherTime{};
    for (auto _ : state) {
        const auto start = Clock::now();
        own();
        const auto middle = Clock::now();
        other();
        ownTime += middle - start;
        otherTime += Clock::now() - middle;
        // Counts only the engine's part as the time of the round. This needs UseManualTime where
        // the benchmark is registered.
        state.SetIterationTime(std::chrono::duration<double>(middle - start).count());
    }
    state.counters["ratio"] = static_cast<double>(otherTime.count()) / static_cast<double>(ownTime.count());
}

void WriteMessagePack(benchmark::State& state) {
    const Table table = MakeTable();
    const Bytes bytes = MessagePack::Write(table);
    // Fills the library's table from the engine's bytes, so both sides write the same values.
    const library::Table other = library::Read(reinterpret_cast<const char*>(bytes.Data()), bytes.Count());
    Compare(
        state, [&] { benchmark::DoNotOptimize(MessagePack::Write(table)); },
        [&] {
            msgpack::sbuffer buffer;
            msgpack::pack(buffer, other);
            benchmark::DoNotOptimize(buffer.data());
        });
}
BENCHMARK(WriteMessagePack)->UseManualTime()->Unit(benchmark::kMicrosecond);

void ReadMessagePack(benchmark::State& state) {
    const Bytes bytes = MessagePack::Write(MakeTable());
    Compare(
        state, [&] { benchmark::DoNotOptimize(MessagePack::Read<Table>(bytes)); },
        [&] { benchmark::DoNotOptimize(library::Read(reinterpret_cast<const char*>(bytes.Data()), bytes.Count())); });
}
BENCHMARK(ReadMessagePack)->UseManualTime()->Unit(benchmark::kMicrosecond);

} // namespace
