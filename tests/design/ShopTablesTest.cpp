/*
 * Checks the lookups in the tables for features, release times, item conversions, products and
 * sales, above all what they answer when a row, an item or a translation is missing. The tests
 * fill a table by hand or read it from packed bytes, and call Initialize where the table builds an
 * index from its rows. Texts and times come from TextHooks and DateTimeUtil, so these are set
 * before the questions that depend on them.
 */
#include "FilledRecord.h"
#include "core/DateTimeUtil.h"
#include "core/hooks/TextHooks.h"
#include "design/events/ABTestData.h"
#include "design/events/ReleaseTimeData.h"
#include "design/island/ReleaseFunctionData.h"
#include "design/items/ConversionItemData.h"
#include "design/player/CodePublishData.h"
#include "design/player/NetworkErrorDatas.h"
#include "design/player/QuestionnaireDatas.h"
#include "design/shop/SaleSettingDaily.h"
#include "design/shop/SaleSettingOfferOrder.h"
#include "design/shop/SaleSettingOrder.h"
#include "design/shop/SaleSettingRecommends.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"

namespace {

struct ShopTablesTest : GameTest {};

TEST_F(ShopTablesTest, FindFeaturesByTheirFirstRow) {
    ReleaseFunctionData table;
    table.functionlist = List<Shared<ReleaseFunctionData::FunctionData>>::Empty();
    // Id 3 occurs twice, first with type 1 and then with type 0.
    for (const auto& [id, type] : {std::pair(3, 1), {5, 0}, {3, 0}, {4, 1}}) {
        const auto row = table.functionlist.Add(New<ReleaseFunctionData::FunctionData>());
        row->id = id;
        row->releasetype = type;
    }
    // Initializing again must not list the rows twice: type 1 keeps two of them, not four.
    for (int time = 0; time < 2; ++time) {
        table.Initialize();
        EXPECT_EQ(table.FunctionReleaseTypeDict[1], List({table.functionlist[0], table.functionlist[3]}));
    }
    EXPECT_EQ(table.GetFunctionData_Id(3), table.functionlist[0]);
    EXPECT_FALSE(table.GetFunctionData_Id(9));
    // There is a row with type 0 and id 3, but it is the second with that id. Only the first one
    // counts, and that has type 1.
    EXPECT_FALSE(table.GetFunctionData_Type_Id(0, 3));
    EXPECT_FALSE(table.GetFunctionData_Type_Id(7, 3));
}

TEST_F(ShopTablesTest, ReleaseContentByTheServersTime) {
    ReleaseTimeData table;
    const auto row = table.list.Add(New<ReleaseTimeData::ReleaseTimeInfo>());
    row->masterid = 7;
    DateTimeUtil::SetServerTime(1'700'000'000);
    row->activatetime = DateTimeUtil::UnixTimeStampToDateTime(1'700'000'000);
    // The release time itself already counts as released. A time 100 seconds ahead doesn't.
    EXPECT_TRUE(table.IsOverReleaseTime(7));
    row->activatetime = DateTimeUtil::UnixTimeStampToDateTime(1'700'000'100);
    EXPECT_FALSE(table.IsOverReleaseTime(7));
    EXPECT_FALSE(table.IsOverReleaseTime(8)) << "content without a row";
}

TEST_F(ShopTablesTest, ConvertOnlyIntoItems) {
    ConversionItemData::ConversionItemInfo info;
    // Item 1 has a number but no id, and item 5 has both. The places are counted from 0, so item 5
    // is at place 4, and both 5 and -1 are outside. All misses give the same pair of -1.
    info.item1_num = 3;
    info.item5_id = 12;
    info.item5_num = 2;
    using ItemHelper::ItemNum;
    EXPECT_EQ(info.GetItemData(0), (ItemNum{-1, -1})) << "a number without an item";
    EXPECT_EQ(info.GetItemData(4), (ItemNum{12, 2}));
    EXPECT_EQ(info.GetItemData(5), (ItemNum{-1, -1}));
    EXPECT_EQ(info.GetItemData(-1), (ItemNum{-1, -1}));
}

TEST_F(ShopTablesTest, TellWhatAProductHolds) {
    TextHooks::GetWording = [](const Text& key) { return key; };
    using Product = ShopItemDatas::ShopItemData;
    Product product;
    product.id = 12;
    // Neither entry is worth anything: the first has no item, the second has the booster but none
    // of it. So the product counts as empty and is named by its own id.
    product.items = {New<ShopItemDatas::Item>(0, 5), New<ShopItemDatas::Item>(10001, 0)};
    EXPECT_FALSE(product.CheckHaveItem());
    EXPECT_FALSE(product.CheckHaveItem(10001));
    EXPECT_EQ(product.LocalizedName(), "SHOPITEM_12");
    EXPECT_EQ(product.LocalizedDesc(), "SHOPITEM_DESC_12");

    for (const auto& [id, num] : {std::pair(10001, 1), {1, 100}, {2, 5}, {1, 20}})
        product.items.Add(New<ShopItemDatas::Item>(id, num));
    // Items 1 and 2 are the two kinds of jewels. Kind 1 occurs twice and is summed up, 100 + 20 =
    // 120.
    EXPECT_EQ(product.GetJewels(), (Product::Jewels{120, 5}));
    EXPECT_EQ(product.LocalizedName(), "ITEM_BOOSTERNAME_MISSILE") << "called like the booster";

    // Copying a product must copy its items too. If the copy shared them, the new id would show up
    // in the product of the table.
    const auto sold = New<Product>(product);
    sold->items[3]->itemid = 7;
    EXPECT_EQ(product.items[3]->itemid, 1) << "a sale must not change the table";
}

TEST_F(ShopTablesTest, OfferSalesToTheRightGroups) {
    using ABType = SaleSettingDatas::ABType;
    struct Case {
        List<int32_t> Groups;
        ABType Type;
        bool IsOffered;
    };
    // A sale names its groups by number: 1 goes with NONE and 4 with C. An empty list acts like
    // group 1, so it reaches players outside any test but not those in group A.
    const Case cases[] = {
        {{}, ABType::NONE, true},  {{1}, ABType::NONE, true}, {{2}, ABType::NONE, false},
        {{1, 4}, ABType::C, true}, {{3}, ABType::A, false},   {{}, ABType::A, false},
    };
    for (const Case& c : cases) {
        SaleSettingDatas::SaleSettingData sale;
        sale.abtest = c.Groups;
        // The distance from the start of the array is the number of the case, which tells the
        // failures in this loop apart.
        EXPECT_EQ(sale.IsABTypeMatch(c.Type), c.IsOffered) << "case " << &c - cases;
    }
}

TEST_F(ShopTablesTest, ReadSalesAsTheServerSendsThem) {
    const Bytes bytes = MessagePack::FromJson(
        R"({"segments": [0, 100], "normal": 1, "lists": [{"id": 7, "recommendjp": "はい", "recommenden": "Yes"}]})");
    const auto order = MessagePack::Read<SaleSettingOrder>(bytes, PackRules::Lenient);
    using Rank = SaleSettingDatas::SegmentRank;
    // The segments are listed in the order of the ranks, and a number above 0 admits the rank. The
    // list ends after E, and a rank beyond it is refused.
    EXPECT_FALSE(order.CheckSegment(Rank::Z));
    EXPECT_TRUE(order.CheckSegment(Rank::E));
    EXPECT_FALSE(order.CheckSegment(Rank::SS)) << "beyond what was sent";
    EXPECT_TRUE(order.CheckAdapt(true));
    EXPECT_FALSE(order.CheckAdapt(false));
    TextHooks::Language = [] { return LANGUAGE::KOREAN; };
    // The row has no Korean text, so the English one is used. An id without a row gives an empty
    // text.
    EXPECT_EQ(order.GetRecommendString(7), "Yes");
    EXPECT_EQ(order.GetRecommendString(8), "");

    SaleSettingRecommends band;
    // A limit of -1 means that there is none, so even a million fits. A value of -1 is still
    // refused.
    band.min = band.max = -1;
    EXPECT_TRUE(band.CheckCondition(1'000'000));
    EXPECT_FALSE(band.CheckCondition(-1));
}

TEST_F(ShopTablesTest, ComeThroughWhole) {
    ExpectToReturn<ABTestData>();
    ExpectToReturn<CodePublishData>();
    ExpectToReturn<ConversionItemData>();
    ExpectToReturn<NetworkErrorDatas>();
    ExpectToReturn<QuestionnaireDatas>();
    ExpectToReturn<ReleaseFunctionData>();
    ExpectToReturn<ReleaseTimeData>();
    ExpectToReturn<SaleSettingDaily>();
    ExpectToReturn<SaleSettingDatas>();
    ExpectToReturn<SaleSettingOfferOrder>();
    ExpectToReturn<SaleSettingOrder>();
    ExpectToReturn<SaleSettingRecommends>();
    ExpectToReturn<ShopItemDatas>();
}

} // namespace
