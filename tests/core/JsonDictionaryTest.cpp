/*
 * Checks that JsonDictionary writes a map as an array of key and value entries and reads it back.
 * Choices holds one such map and is itself the value type of another, so the nesting goes through
 * described fields. The entry order is part of the result.
 */
#include "core/containers/JsonDictionary.h"

#include "engine/describe/Json.h"

namespace {

struct Choices {
    JsonDictionary<int32_t, int32_t> ChoiceInfoDic = New<Dict<int32_t, int32_t>>();
    DESCRIBED(Choices);
};
DESCRIBE(Choices, FIELD(ChoiceInfoDic));

using Sections = JsonDictionary<int32_t, Choices>;

TEST(JsonDictionary, CarriesMapsInMapsInTheirOrder) {
    const auto sections = New<Dict<int32_t, Choices>>();
    // The carrier shares the dictionary, so entries added after this line are still written.
    const Sections carrier = sections;
    sections->Add(9, {}).ChoiceInfoDic.Dictionary()->Add(5, 2);
    sections->Add(1, {});
    const char* text = R"({"dictionary":[{"key":9,"value":{"ChoiceInfoDic":{"dictionary":[{"key":5,"value":2}]}}},)"
                       R"({"key":1,"value":{"ChoiceInfoDic":{"dictionary":[]}}}]})";
    EXPECT_EQ(Json::Write(carrier), text);

    const auto read = Json::Read<Sections>(text);
    // The order is that of adding, 9 before 1, not that of the keys.
    EXPECT_EQ(read.Dictionary()->Keys(), (List<int32_t>{9, 1}));
    EXPECT_EQ((*read.Dictionary())[9].ChoiceInfoDic.Dictionary()->Get(5), 2);
    EXPECT_EQ(Json::Write(read), text);
}

TEST(JsonDictionary, RefusesARepeatedKeyAndAMissingMap) {
    EXPECT_THROW(Json::Read<Sections>(R"({"dictionary":[{"key":1},{"key":1}]})"), Error);
    // A carrier made without a dictionary cannot be written, unlike one that holds an empty one.
    EXPECT_THROW(Json::Write(Sections()), Error);
}

} // namespace
