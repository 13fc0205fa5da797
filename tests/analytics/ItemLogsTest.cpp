#include "ActionLogTest.h"

#include "analytics/ItemLogs.h"
#include "core/define/Item.h"
#include "save/items/Item.h"

namespace {

struct ItemLogsTest : ActionLogTest {
    Data::User::Item& Items = *Data::UserData::Instance()->mItem;
};

TEST_F(ItemLogsTest, TellsGainsAndUsesAsTheKindOfTheItem) {
    constexpr struct {
        int32_t Item;
        const char *Get, *Use;
    } Cases[] = {
        {1, "item_get_gem", "item_use_gem"},
        {2, "item_get_gem", "item_use_gem"},
        {3, "item_get_heart", "item_use_heart"},
        {4, "item_get_other", "item_use_other"},
        {5, "item_get_acorn", "item_use_acorn"},
        {100, "item_get_infiniteheart", ""},
        {10001, "item_get_booster", "item_use_booster"},
        {10215, "item_get_booster", "item_use_booster"},
        {11205, "item_get_infinitebooster", ""},
        {140022, "item_get_other", "item_use_other"},
        {200005, "item_get_other", "item_use_other"},
    };
    for (const auto& [item, get, use] : Cases) {
        ActionLog::Send_item_gets({.ItemId = item, .Num = 1});
        EXPECT_EQ(Take(), get) << item;
        ActionLog::Send_item_uses({.item_id = item, .use_num = 1});
        EXPECT_EQ(Take(), use) << item;
    }
}

TEST_F(ItemLogsTest, CountsLivesAndTimesByWhatThereIsNow) {
    JsonValue record;
    Items.NormalLifeCount = 4;
    ActionLog::Send_item_gets({.ItemId = 3, .Num = 3, .NumBefore = 70, .NumAfter = 73});
    Take(&record);
    EXPECT_EQ(record["num_before"].ToInt(), 1);
    EXPECT_EQ(record["num_after"].ToInt(), 4);

    Items.AddItem(11003, 1, 0);
    Items.AddItem(11003, 2, 0);
    ActionLog::Send_item_gets({.ItemId = 11003, .Num = 2});
    Take(&record);
    EXPECT_EQ(record["booster_type"].ToInt(), 3);
    EXPECT_EQ(record["time"].ToInt(), 2 * 15 * 60);
    EXPECT_EQ(record["time_total_before"].ToInt(), 15 * 60);
}

TEST_F(ItemLogsTest, ListsWhatIsWithoutEnd) {
    EXPECT_EQ(ActionLog::CreateParameterInfiniteSeg(), "[]");
    Items.AddInfinityLifeTime(60);
    Items.AddInfinityBoosterTime(11003, 60);
    EXPECT_EQ(ActionLog::CreateParameterInfiniteSeg(),
              R"([{"infinity_type":"heart","value":1},{"infinity_type":"booster_horn","value":1}])");
}

TEST_F(ItemLogsTest, TellsTheItemsOfARewardTogether) {
    for (const int32_t item : {200007, 300008, 5, 5})
        ActionLog::AddGetItemInfo({.ItemId = item, .Num = item == 5 ? 0 : 1, .NumAfter = 2, .IsSentAtOnce = true});
    ActionLog::AddGetItemInfo({.ItemId = 5, .Num = 6});
    EXPECT_EQ(Take(), "");
    ActionLog::SendGetItemInfos();
    JsonValue record;
    EXPECT_EQ(Take(&record), "item_get_mewkin");
    EXPECT_EQ(record["mewkin_id"].ToInt(), 7);
    EXPECT_EQ(record["num_total"].ToInt(), 2);
    EXPECT_EQ(Take(&record), "item_get_organism");
    EXPECT_EQ(record["organism_id"].ToInt(), 8);
    EXPECT_EQ(Take(), "item_get_acorn");
    ActionLog::SendGetItemInfos();
    EXPECT_EQ(Take(), "");
}

TEST_F(ItemLogsTest, TellsHowStagesWentWithABooster) {
    constexpr auto Horn = Define::Item::Id::BoosterRainbowInfiniteLife_15;
    Queue().AddInfinitePlayLogDict(Horn, {});
    for (int i = 0; i < 2; ++i) Queue().AddInfinitePlayLogPlayCount(Horn);
    // One more than were started: that stage was started before the booster.
    for (int i = 0; i < 3; ++i) Queue().AddInfinitePlayLogWinCount(Horn);
    ActionLog::Send_item_end_infinitebooster(Horn);
    JsonValue record;
    EXPECT_EQ(Take(&record), "item_end_infinitebooster");
    EXPECT_EQ(record["booster_type"].ToInt(), 11003);
    EXPECT_EQ(record["play_cnt"].ToInt(), 3);
    EXPECT_EQ(record["lose_cnt"].ToInt(), 0);
    EXPECT_EQ(Queue().GetInfinitePlayLog(Horn)->WinCount, 0);
}

} // namespace
