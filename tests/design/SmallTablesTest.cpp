/*
 * Checks small tables and records: the growth of islands, tap rewards, countries, ranks of the
 * player's power, and what friends see of each other. Many of the lookups search for the closest
 * row rather than an equal one, so the tests ask just below, at and beyond a threshold. Tables
 * that build an index are filled and initialized before they are asked, and the clock and the
 * texts come from outside the tables.
 */
#include "FilledRecord.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/hooks/TextHooks.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/UserActivityManifest.h"
#include "design/island/IslandGrowthData.h"
#include "design/island/IslandTapEventRewardData.h"
#include "design/island/VisitorInfo.h"
#include "design/player/PlayerCountryDatas.h"
#include "design/puzzle/HomeBGDatas.h"
#include "design/puzzle/RirePowerData.h"
#include "design/shop/SaleDressupSettingDatas.h"
#include "engine/testing/GameTest.h"

namespace {

struct SmallTablesTest : GameTest {};

TEST_F(SmallTablesTest, IslandGrowsWithItsCompanions) {
    IslandGrowthData growth;
    EXPECT_FALSE(growth.GetRankupDataLastFromReleaseMewkinNum(5));
    // For 5 companions, the "last" lookup takes the highest threshold that is reached, 3. The
    // other one wants an exact match and finds nothing.
    for (const int32_t threshold : {0, 3, 6})
        growth.rankupdatalist.Add(New<IslandGrowthData::RankUpData>())->releasemewkinnum = threshold;
    EXPECT_EQ(growth.GetRankupDataLastFromReleaseMewkinNum(5)->releasemewkinnum, 3);
    EXPECT_FALSE(growth.GetRankupDataFromReleaseMewkinNum(5));
}

TEST_F(SmallTablesTest, TapEventsDrawByWeight) {
    IslandTapEventRewardData rewards;
    const auto reward = rewards.rewardlist.Add(New<IslandTapEventRewardData::RewardData>());
    reward->id = 7;
    // The index shares the reward with the list, so items added to the reward after this call can
    // still be drawn.
    rewards.Initialize();
    EXPECT_FALSE(rewards.GetRewarItem(7)) << "there is nothing to draw";
    for (const int32_t weight : {1, 0, 3})
        reward->itemlist.Add(New<IslandTapEventRewardData::ItemData>())->itemratio = weight;
    // Each item is recognized by its weight, 0, 1 or 3, which serves as the index here.
    int drawn[4] = {};
    for (int draw = 0; draw < 4000; ++draw) ++drawn[rewards.GetRewarItem(7)->itemratio];
    EXPECT_EQ(drawn[0], 0);
    // Weight 1 of 4 in all makes 1000 of 4000 draws. A deviation of 150 is more than five times
    // the standard one of about 27, so chance hardly ever fails this. An item of weight 0 must not
    // come up at all.
    EXPECT_NEAR(drawn[1], 1000, 150);
    EXPECT_FALSE(rewards.GetRewarItem(8));
}

TEST_F(SmallTablesTest, FindTheDevicesCountry) {
    PlayerCountryDatas countries;
    // The count before adding is the key, so JP gets 0 and US gets 1.
    for (const char* code : {"JP", "US"}) {
        const auto country = countries.datas.Add(countries.datas.Count(), New<PlayerCountryDatas::PlayerCountryData>());
        country->code = code;
        country->name_en = Text("in ") + code;
    }
    EXPECT_EQ(countries.GetIndexFromCountryCode("US"), PlayerCountryDatas::INDEX_US);
    // Codes are compared with regard to case.
    EXPECT_EQ(countries.GetIndexFromCountryCode("us"), PlayerCountryDatas::INDEX_OTHER);
    EXPECT_EQ(countries.GetCountryName(1), "in US");
    TextHooks::Language = [] { return LANGUAGE::FRENCH; };
    // Only the English name is filled, and a missing translation doesn't fall back to it.
    EXPECT_EQ(countries.GetCountryName(1), "");
}

TEST_F(SmallTablesTest, RanksOfCatPower) {
    RirePowerData power;
    using Rank = RirePowerData::RankTable::RankTableData;
    // Rank 2 has two rows. The one for the current version replaces the one for version 0,
    // although it comes first in the list, so it needs 300 and not 200. Rank 3 is for a version
    // after this one and is left out.
    for (const auto& [rank, exp, version] :
         {std::tuple(1, 100, 0), {2, 300, Define::Common::Ver}, {2, 200, 0}, {3, 400, Define::Common::Ver + 1}}) {
        const Shared<Rank> row = power.MasterRankTable->RankTableDataList.Add(New<Rank>());
        row->rank = rank;
        row->exp = exp;
        row->release_version = version;
    }
    using Skill = RirePowerData::RankSkillTable::RankSkillTableData;
    for (const auto& [id, rank] : {std::pair(5, 1), {4, 0}, {3, 1}, {2, 2}}) {
        const Shared<Skill> row = power.MasterRankSkillTable->RankSkillTableDataList.Add(New<Skill>());
        row->master_id = id;
        row->release_rank = rank;
    }
    power.Initialize();
    const auto& ranks = *power.MasterRankTable;
    EXPECT_EQ(ranks.RankTableDataDict.Count(), 2) << "a later release's rank doesn't count yet";
    // A rank above the highest one gives the highest one, here rank 2.
    EXPECT_EQ(ranks.GetDataFromDict(9)->exp, 300);
    // 99 is below even the first rank's 100, yet the answer is rank 1 and not null. A rank is
    // reached at exactly its number, as 299 and 300 show.
    EXPECT_EQ(ranks.GetDataFromDictWithExp(99)->rank, 1);
    EXPECT_EQ(ranks.GetDataFromDictWithExp(299)->rank, 1);
    EXPECT_EQ(ranks.GetDataFromDictWithExp(300)->rank, 2);
    List<int32_t> ids;
    for (const auto& skill : power.MasterRankSkillTable->GetDataListFromDictWithReleaseRank(0, 1))
        ids.Add(skill->master_id);
    // Both ends of the range count. The skills come by release rank and then by id: 4 has rank 0,
    // 3 and 5 have rank 1, and 2 is left out with rank 2.
    EXPECT_EQ(ids, List({4, 3, 5}));
}

TEST_F(SmallTablesTest, FriendsSeeWhatAPlayerDoes) {
    TextHooks::GetWording = [](const Text& key) { return key == "FRIEND_ACTIVITY_8" ? "{0} days ago" : key; };
    constexpr int64_t Hour = 3600, Day = 24 * Hour;
    // GetMessage compares with the clock itself, which may have moved on a little since. The cases
    // therefore keep away from limits that a passing second would cross, such as a quest 60
    // seconds short of a day.
    const int64_t now = DateTimeUtil::NowSeconds();
    const struct {
        int64_t Login, Quest;
        const char* Message;
    } cases[] = {
        {10 * Hour, Day - 60, "FRIEND_ACTIVITY_4"}, {10 * Hour, Day, "FRIEND_ACTIVITY_7"},
        {47 * Hour, 99 * Day, "FRIEND_ACTIVITY_7"}, {3 * Day, 30 * Hour, "FRIEND_ACTIVITY_7"},
        {2 * Day, 99 * Day, "2 days ago"},          {30 * Day - Hour, 99 * Day, "29 days ago"},
        {30 * Day, 99 * Day, "FRIEND_ACTIVITY_9"},
    };
    for (const auto& [login, quest, message] : cases) {
        UserActivityManifest activity;
        activity.logintime = now - login;
        activity.questtime = now - quest;
        activity.questtype = static_cast<int32_t>(UserActivityManifest::TYPE::BINGO_QUEST);
        EXPECT_EQ(activity.GetMessage(), message) << login << " " << quest;
    }
    EXPECT_EQ(UserActivityManifest().GetMessage(), "");
}

TEST_F(SmallTablesTest, FriendsShowTheirClothes) {
    const auto friendly = VisitMyMewkinData::FromJson(R"({"HelmItemId": 110001, "MotionItemId": 180000})");
    EXPECT_EQ(friendly->GetDressUpSaveData()->HelmItemId, 110001);
    // Clothes are taken over as they are, but the motion 180000 becomes -1 in the save data.
    EXPECT_EQ(friendly->GetDressUpSaveData()->MotionItemId, -1);
    // Text that can't be parsed and JSON that isn't an object both give a record with its defaults
    // instead of null, so callers can read its fields at once.
    for (const char* damaged : {"", "{", "[]", "null"})
        EXPECT_EQ(VisitMyMewkinData::FromJson(damaged)->HelmItemId, 0) << damaged;
}

TEST_F(SmallTablesTest, ComeThroughWhole) {
    ExpectToReturn<VisitorInfo>();

    ExpectToReturn<HomeBGDatas>();
    ExpectToReturn<SaleDressupSettingDatas>();
}

} // namespace
