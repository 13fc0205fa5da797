/*
 * Checks the tables behind side quests, material tours and stories: what a release key opens,
 * which set a stage or material belongs to, how rewards are drawn and which story plays when. The
 * sets go through AddSet() into m_Quests, which is new for each test, and lookups by release key
 * follow a call of Initialize().
 */
#include "FilledRecord.h"
#include "design/missions/SubQuestData.h"
#include "design/stories/StoryPlayDatas.h"
#include "design/stories/TalkDatas.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Random.h"

namespace {

struct StoryTablesTest : GameTest {
    using Set = SubQuestData::Set;

    // The stages derive from the id, so a test can name them: set 12 has the stages 120 and 121.
    // The set is returned to be compared or changed further.
    Shared<Set> AddSet(int32_t id, const Text& releaseKey, int32_t material = 0, int32_t type = 0) {
        const auto set = m_Quests.setlist.Add(New<Set>());
        set->setid = id;
        set->releasekey = releaseKey;
        set->tourtype = type;
        set->stageidlist = {id * 10, id * 10 + 1};
        set->itemlist = {New<SubQuestData::Item>()};
        set->itemlist[0]->rewarditemid = material;
        return set;
    }

    SubQuestData m_Quests;
};

TEST_F(StoryTablesTest, OpenSubQuestsAndTours) {
    const auto section = AddSet(12, "S0000_18");
    // This set lies just below the ids of the tours. Its key 5 is a number, yet it opens no tour.
    AddSet(99999, "5");
    const auto first = AddSet(100001, "7", 501), second = AddSet(100002, "7", 502);
    const auto limited = AddSet(100003, "7", 501, 3), closed = AddSet(100004, "never", 503);
    // Calling Initialize() again must not double the lists; key 7 still opens three tours.
    for (int time = 0; time < 2; ++time) {
        m_Quests.Initialize();
        EXPECT_EQ(m_Quests.GetReleaseSubQuest("S0000_18"), section);
        EXPECT_FALSE(m_Quests.GetReleaseSubQuest("7"));
        EXPECT_EQ(m_Quests.GetReleaseMaterialTour(7), List({first, second, limited}));
        EXPECT_TRUE(m_Quests.GetReleaseMaterialTour(5).IsAbsent());
    }
    EXPECT_EQ(m_Quests.GetMaterialTourSet(501), first) << "not the limited one";
    // Goes from the material to its tour and from there to all tours with the same key, so 502
    // finds all three.
    EXPECT_EQ(m_Quests.GetReleaseMaterialTourFromMaterialID(502).Count(), 3);
    // The tour for 503 exists, but its key "never" is no number that could open it. For 504 there
    // is no tour at all.
    EXPECT_TRUE(m_Quests.GetReleaseMaterialTourFromMaterialID(503).IsAbsent());
    EXPECT_TRUE(m_Quests.GetReleaseMaterialTourFromMaterialID(504).IsAbsent());
    EXPECT_EQ(m_Quests.GetSubQuestSetFromStageId(1000041), closed);
    // Stage 1000030 belongs to set 100003, the one of type 3.
    EXPECT_TRUE(m_Quests.IsLimitedTour(1000030));
    EXPECT_FALSE(m_Quests.IsLimitedTour(1000020));
    EXPECT_EQ(m_Quests.GetActionLogQuestIdFromStageId(121), 12);
    EXPECT_EQ(m_Quests.GetActionLogQuestIdFromStageId(1001001), -1);
}

TEST_F(StoryTablesTest, DrawRewardsByTheirRates) {
    const auto set = AddSet(12, "");
    // Makes three items, whose rates are still unset.
    for (int more = 0; more < 2; ++more) set->itemlist.Add(New<SubQuestData::Item>());
    EXPECT_FALSE(m_Quests.GetItemLottery(12)) << "nothing has a rate";
    set->itemlist[1]->rewardrate = 1;
    set->itemlist[2]->rewardrate = 3;
    // A fixed seed makes the draws the same on each run.
    Random::Seed(1);
    int drawn[3] = {};
    for (int draw = 0; draw < 4000; ++draw) ++drawn[set->itemlist.IndexOf(m_Quests.GetItemLottery(12))];
    // An item without a rate is never drawn.
    EXPECT_EQ(drawn[0], 0);
    // The rates 1 and 3 add up to 4, so a quarter of 4000 draws is expected. The spread is about
    // 27, which leaves 150 as a wide margin.
    EXPECT_NEAR(drawn[1], 1000, 150);
    EXPECT_FALSE(m_Quests.GetItemLottery(13));
}

TEST_F(StoryTablesTest, PlayStoriesAtTheirTime) {
    using TIMING = StoryPlayDatas::TIMING;
    StoryPlayDatas table;
    // All three stories belong to stage 15 and differ only in their timing, so the stage alone
    // cannot decide.
    for (const auto& [id, timing] : {std::pair(1, 1), {2, 2}, {3, 7}}) {
        const auto story = table.datas.Add(id, New<StoryPlayDatas::StoryPlayData>());
        story->stagedisplayid = 15;
        story->timing = timing;
    }
    table.Initilize();
    EXPECT_EQ(table.GetDataFromStageDisplayID(15, TIMING::PUZZLE_START), table.datas[1]);
    EXPECT_EQ(table.GetDataFromStageDisplayID(15, TIMING::PUZZLE_CLEAR), table.datas[2]);
    // Stage 15 has stories, but the lookup does not fall back on one with another timing.
    EXPECT_FALSE(table.GetDataFromStageDisplayID(15, TIMING::HOME));
    EXPECT_FALSE(table.GetDataFromStageDisplayID(16, TIMING::HOME));
}

TEST_F(StoryTablesTest, ComeThroughWhole) {
    ExpectToReturn<StoryPlayDatas>();
    ExpectToReturn<SubQuestData>();
    ExpectToReturn<TalkDatas>();
}

} // namespace
