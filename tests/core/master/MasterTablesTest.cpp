/*
 * Parses small JSON tables and checks how their rows can be looked up. ReadTable fills a new table
 * from the text, and the tests then query settings by name and rows by one of their fields.
 * Missing or unreadable settings give defaults instead of errors.
 */
#include "core/master/ClientSettingData.h"
#include "core/master/SmallTables.h"

namespace {

using namespace Data::Master;

ENUM(Mode, int32_t, Off = 0, On);

// Reads a table in place, since assets can't be copied.
template <class Table>
Shared<Table> ReadTable(const char* json) {
    const auto table = New<Table>();
    Json::Read(TypeOf<Table>, table.Get(), Json::Parse(json));
    return table;
}

TEST(MasterTables, SettingsAreReadAsValues) {
    // The name "hours" comes twice with different values. The first row counts, so 12 is expected
    // below and not 99.
    const auto settings = ReadTable<ClientSettingData>(R"({"data":[
        {"Name":"hours","Value":"12"}, {"Name":"word","Value":"abc"}, {"Name":"list","Value":"[1,2,3]"},
        {"Name":"mode","Value":"On"}, {"Name":"rate","Value":"0.5"}, {"Name":"hours","Value":"99"}]})");
    EXPECT_EQ((*settings)["word"], "abc");
    EXPECT_TRUE((*settings)["none"].IsAbsent());
    EXPECT_EQ(settings->Get<int32_t>("hours"), 12);
    // Text that is no number reads as 0, just like a name that doesn't exist.
    EXPECT_EQ(settings->Get<int32_t>("word"), 0);
    EXPECT_EQ(settings->Get<int32_t>("none"), 0);
    EXPECT_EQ(settings->Get<float>("rate"), 0.5f);
    EXPECT_EQ(settings->Get<Mode>("mode"), Mode::On);
    EXPECT_EQ(settings->Get<Text>("mode"), "On");
    EXPECT_EQ(settings->GetFromJson<List<int32_t>>("list"), (List<int32_t>{1, 2, 3}));
    EXPECT_TRUE(settings->GetFromJson<List<int32_t>>("word").IsEmpty());
}

TEST(MasterTables, RowsAreFoundByTheirField) {
    const auto flags = ReadTable<OtherFlagData>(R"({"data":[{"Id":7,"Type":1},{"Id":9},{"Id":7,"Type":2}]})");
    EXPECT_EQ(flags->SelectId.Keys(), (List<int64_t>{7, 9}));
    // Rows with the same id stay together in table order, so [1] is the second row with id 7.
    EXPECT_EQ(flags->SelectId[7][1]->Type, 2);

    // The parts of a stage are cut from the digits of its id: 2315412 gives 2, 3, 15 and 4 from
    // the left. The id comes twice, and the first row is the one found.
    const auto stages = ReadTable<StagesData>(R"({"data":[{"StageId":2315412,"LimitSecond":1},{"StageId":2315412}]})");
    const Shared<Stages> stage = stages->SelectStageid[2315412];
    EXPECT_EQ(stage->LimitSecond, 1);
    EXPECT_EQ(stage->LocationId(), 2);
    EXPECT_EQ(stage->Rank(), 3);
    EXPECT_EQ(stage->MainRule(), 15);
    EXPECT_EQ(stage->SubRule(), 4);
}

} // namespace
