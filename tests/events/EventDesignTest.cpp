/*
 * Checks that the design of an event is loaded along with its schedule. The fixture publishes a
 * few made designs, and Plan adds schedules whose args choose one by number. FetchAndUpdate starts
 * the events, but a design arrives some frames later, which is why the tests run frames until Told
 * has enough entries. Told keeps the order of arrival.
 */
#include "../assets/AssetTest.h"
#include "ScheduleTest.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventSearchEventData.h"
#include "engine/describe/MessagePack.h"
#include "events/EventDesigns.h"
#include "session/MasterDataLoader.h"

namespace {

using Define::Schedule::EVENTTYPE;

std::string Pack(const char* json) { return std::string(ByteView(MessagePack::FromJson(json)).View()); }

struct EventDesignTest : ScheduleTest<AssetTest> {
    List<Text> Told;

    EventDesignTest() {
        // The address is the type's name with the number in five digits, so args of 1 mean
        // EventBingoData00001. The third entry is not valid MessagePack.
        PublishMade({{"EventBingoData00001", "Text", Pack(R"({"BaseData":{"DataId":1}})")},
                     {"EventBingoData00002", "Text", Pack(R"({"BaseData":{"DataId":2}})")},
                     {"EventBingoData00003", "Text", "broken"},
                     {"EventSearchEventData00004", "Text", Pack(R"({"RuinsDataList":[{"Id":9,"Step":1}]})")}});
        Complete(Layer().Init());
        MasterDataLoader::IsRemoteDataLoaded = true;
        Manager->OnLoadFinishedEvent.Append(Process, [this](EVENTTYPE, const Text& id) { Told.Add(id); });
    }
};

// The packer uses these addresses to check the content.
TEST(EventDesignsTest, AreKnownByTheirAddresses) {
    EXPECT_EQ(FindEventDesign("EventBingoData00001"), &TypeOf<EventBingoData>);
    EXPECT_EQ(FindEventDesign("EventSearchEventData00012"), &TypeOf<EventSearchEventData>);
    // A name without a number, a number that is too short, an unknown name, a number alone and
    // nothing at all.
    for (const char* other : {"EventBingoData", "EventBingoData1", "EventData00001", "00001", ""})
        EXPECT_FALSE(FindEventDesign(other)) << other;
}

TEST_F(EventDesignTest, ComesWithTheEvent) {
    Plan("Event", "Bingo", R"({"args":["1"]})");
    Plan("Event", "SearchEvent", R"({"args":["4"]})");
    FetchAndUpdate();
    EXPECT_TRUE(Manager->mCurrentSchedule_Bingo);
    RunUntil([&] { return Told.Count() == 2; });
    EXPECT_EQ(Manager->mCurrentSchedule_BingoData->BaseData->DataId, 1);
    // Only the list was published; the dictionary is built from it after loading.
    EXPECT_TRUE(Manager->mCurrentSchedule_SearchEventData->RuinsDataDict.Contains(9)) << "made ready for use";
}

TEST_F(EventDesignTest, IsThatOfTheRunningEventWhicheverComesFirst) {
    Plan("Event", "Bingo", R"({"args":["2"]})");
    FetchAndUpdate();
    RunUntil([&] { return Told.Count() == 1; });
    // The first schedule now needs design 1, which isn't loaded yet, while the added one finds its
    // design ready.
    Planned.Schedules[0].Manifest = R"({"args":["1"]})";
    Plan("Event", "Bingo", R"({"args":["2"]})"); // already loaded
    FetchAndUpdate();
    RunUntil([&] { return Told.Count() == 3; });
    // The ids are those of the schedules, not of the designs: the first round used design 2 and
    // told 1. Schedule 1 is told last here, yet its late design must not replace that of the
    // running event.
    EXPECT_EQ(Told, (List<Text>{"1", "2", "1"}));
    EXPECT_EQ(Manager->mCurrentSchedule_BingoData->BaseData->DataId, 2);
}

// Without its design, an event's screens stay closed until a later update finds it.
TEST_F(EventDesignTest, IsMissedWithoutHarm) {
    Plan("Event", "Bingo", R"({"args":["2"]})");
    FetchAndUpdate();
    RunUntil([&] { return Told.Count() == 1; });
    // Design 3 is broken, and 77 was never published.
    for (const char* other : {R"({"args":["3"]})", R"({"args":["77"]})"}) {
        Planned.Schedules[0].Manifest = other;
        FetchAndUpdate();
        // A failed load tells nothing that could be waited for, so this gives it some frames. The
        // earlier design then has to be still in place.
        Frames(20);
        EXPECT_EQ(Told.Count(), 1);
        EXPECT_EQ(Manager->mCurrentSchedule_BingoData->BaseData->DataId, 2);
    }
}

} // namespace
