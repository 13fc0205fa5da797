/*
 * Checks which buildings and clothes the player owns or can still buy, which materials are still
 * needed for them, and how material bags and friends' presents pick from those materials. An item
 * counts as owned once its id is in the player's inventory, which the fixture writes to directly.
 * The tests first add rows to a table, then let it initialize, then ask, and change the inventory
 * or the island between the questions to see the answers change.
 */
#include "analytics/WaitingLogs.h"
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "design/items/FriendPresentRewardDatas.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"

namespace {

// Tests what the shops for buildings and clothes can still sell to the player.
struct OwnedDesignsTest : GameTest {
    // One number serves as both the price and the kind of material to pay with: 10 means ten of
    // material 10. A cost of 0 is free, and -1 keeps a design out of the offers until the player
    // owns it.
    void AddDesign(int32_t id, int32_t section, int32_t choice, int32_t cost) {
        const auto design = m_Designs.data.Add(id, New<IslandSelectBuildingData::IslandSelectBuildingInfo>());
        design->id = id;
        design->sectionid = section;
        design->choiceid = choice;
        design->cost = design->costtype = cost;
        design->templatekey = "Design" + Text(std::to_string(id));
    }
    // Keeps the order of the infos, so that the comparisons also check how the table sorts them.
    static List<int32_t> IdsOf(const IslandSelectBuildingData::Infos& infos) {
        auto ids = List<int32_t>::Empty();
        for (const auto& info : infos) ids.Add(info->id);
        return ids;
    }

    IslandSelectBuildingData m_Designs;
    // Refers into the player's Item, so that object must not be replaced while a test runs.
    Dict<int32_t, int32_t>& m_Items = Data::UserData::Instance()->mItem->mItemInventry;
};

TEST_F(OwnedDesignsTest, Buildings) {
    // Added out of order, as the table has to sort by id. 70002 has no price and 70004 is alone in
    // another section.
    AddDesign(70003, 1, 1, 10);
    AddDesign(70001, 1, 0, 0);
    AddDesign(70002, 1, 1, -1);
    AddDesign(70004, 2, 0, 10);
    m_Designs.Init();
    EXPECT_EQ(IdsOf(m_Designs.GetInfosFromSectionIdAndSelection(1, 0, true)), List({70001, 70003}));
    // 70002 isn't offered, but its id still leads to its section and to the other designs there.
    EXPECT_EQ(IdsOf(m_Designs.GetSectionInfosFromMasterId(70002)), List({70001, 70003}));
    m_Items.Put(70002, 1);
    // With false only owned designs are listed. With true the ones on offer come too, and 70002
    // joins them now that it is owned.
    EXPECT_EQ(IdsOf(m_Designs.GetInfosFromSectionIdAndSelection(1, 0, false)), List({70002}));
    EXPECT_EQ(IdsOf(m_Designs.GetInfosFromSectionIdAndSelection(1, 0, true)), List({70001, 70002, 70003}));
    EXPECT_EQ(IdsOf(m_Designs.GetSectionInfosFromMasterId(70001)), List({70001, 70002, 70003}));
    // An unknown id gives an absent list, which is more than an empty one.
    EXPECT_TRUE(m_Designs.GetSectionInfosFromMasterId(70009).IsAbsent());

    const auto island = Data::UserData::Instance()->mIsland->GetInfoPerIsland(0);
    EXPECT_FALSE(m_Designs.IsRequiredMaterialYet(10)) << "no such section is restored";
    // Only designs in restored sections ask for material. 70004 in section 2 now needs material
    // 10, and owning it ends that need. 70003 costs the same material but doesn't count, because
    // section 1 isn't restored.
    island->ClearedSectionList.Add(2);
    EXPECT_TRUE(m_Designs.IsRequiredMaterialYet(10));
    m_Items.Put(70004, 1);
    EXPECT_FALSE(m_Designs.IsRequiredMaterialYet(10));

    const auto design = m_Designs.GetInfoFromMasterId(70004);
    EXPECT_TRUE(design->IsMeetReleaseCondition());
    // A condition of this type is met once the island's KeyList contains the parameter. Before,
    // the design had no condition and was free to release.
    design->releaseconditiontype = static_cast<int32_t>(IslandSelectBuildingData::eReleaseConditionType::ISLAND);
    design->releaseconditionparam = "S0000_18";
    EXPECT_FALSE(design->IsMeetReleaseCondition());
    island->KeyList.Add("S0000_18");
    EXPECT_TRUE(design->IsMeetReleaseCondition());
    // Both 70002 and 70003 have section 1 and choice 1.
    EXPECT_EQ(m_Designs.GetTemplateKey(1, 0, 1, 0), "Design70003") << "the last of two";
    EXPECT_EQ(m_Designs.GetTemplateKey(3, 0, 0, 0), "");
}

TEST_F(OwnedDesignsTest, MaterialBagsHoldWhatBuildingsNeed) {
    AddDesign(70001, 2, 0, 501);
    m_Designs.Init();
    // The player's items look for buildings in the global tables, not in the fixture. This is a
    // copy, so it has to be made after Init.
    GetTables().IslandSelectBuildingMasterData = New<IslandSelectBuildingData>(m_Designs);
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    items.mIslandMaterialGetFlag.Put(501, true);
    // The list of needed materials is worked out again before each draw, because restoring a
    // section changes it.
    const auto drawn = [&] {
        items.UpdateListRequiredMaterialYet();
        return items.GetItemIdSelectedByLotteryMaterialBag();
    };
    // 500 is what a bag gives when no building needs anything. Later 501 is the only needed
    // material, so the draw is certain in both cases.
    EXPECT_EQ(drawn(), 500) << "the building has not been restored";
    Data::UserData::Instance()->mIsland->GetInfoPerIsland(0)->ClearedSectionList.Add(2);
    EXPECT_EQ(drawn(), 501);
}

TEST_F(OwnedDesignsTest, Clothes) {
    MyMewkinClothesData clothes;
    const auto list = clothes.mymewkinclotheslist.Add(New<MyMewkinClothesData::MyMewkinClothesList>());
    for (const int32_t id : {110001, 110002}) {
        const auto info = list->mymewkinclothesinfolist.Add(New<MyMewkinClothesData::MyMewkinClothesInfo>());
        info->itemid = id;
        info->currencytype = 501;
    }
    clothes.Initialize();
    EXPECT_FALSE(clothes.IsRequiredMaterialYet(502));
    m_Items.Put(110001, 1);
    // One of the two clothes that cost 501 is still missing, so the material stays in demand until
    // both are owned.
    EXPECT_TRUE(clothes.IsRequiredMaterialYet(501));
    m_Items.Put(110002, 1);
    EXPECT_FALSE(clothes.IsRequiredMaterialYet(501));

    const auto free = list->mymewkinclothesinfolist.Add(New<MyMewkinClothesData::MyMewkinClothesInfo>());
    free->itemid = 110003;
    clothes.Initialize();
    // The second call finds the clothes in the inventory, so it neither adds another nor logs
    // again.
    for (int time = 0; time < 2; ++time) clothes.AddFreeMyMewkinClothes();
    EXPECT_EQ(WaitingLogs("item_get_other", "item_id"), List<int32_t>{110003}) << "only once";
    EXPECT_EQ(m_Items.Get(110003), 1);
}

TEST_F(OwnedDesignsTest, PresentsHoldNoUnknownMaterials) {
    FriendPresentRewardDatas presents;
    EXPECT_FALSE(presents.GetSendReward());
    // The player doesn't know material 501 yet, so it is left out and item 5 is given in spite of
    // its weight of 0. Once 501 is known, it holds the whole weight of 100 and is certain.
    for (const auto& [item, weight] : {std::pair(5, 0), {501, 100}}) {
        const auto reward = presents.sendRewards.Add(New<FriendPresentRewardDatas::Reward>());
        reward->itemId = item;
        reward->weight = weight;
    }
    EXPECT_EQ(presents.GetSendReward()->itemId, 5);
    Data::UserData::Instance()->mItem->mIslandMaterialGetFlag.Put(501, true);
    EXPECT_EQ(presents.GetSendReward()->itemId, 501);
}

} // namespace
