/*
 * Runs the sub quests of the player's save against a small design table built in memory, from the
 * opening of a section through its stages to the daily plays of a tour. The fixture puts the table
 * into GetTables() before a test starts, and the tests then change that same table to bring about
 * the case they need. Progress lives in the save that UserData::Instance() holds, so a section
 * must be registered or restored before its unit can be read.
 */
#include "save/missions/SubQuest.h"

#include "core/DateTimeUtil.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "engine/describe/Json.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/items/RestorePresentData.h"

namespace Data::User {
namespace {

constexpr int32_t Section = 7, Tour = 100003, Dress = 140022;

struct SubQuestTest : GameTest {
    SubQuestTest() {
        // The section has two groups, of three stages and one, so progress can pass from one group
        // to the next. The tour has a single group of two stages.
        Table->setlist = {MakeSet(1, Section, 0, {2000001, 2000002, 2000003}), MakeSet(2, Section, 1, {2000004}),
                          MakeSet(Tour, Tour, 0, {3000001, 3000002})};
        Table->setlist[0]->itemlist = {New<SubQuestData::Item>(SubQuestData::Item{Dress, 1, 1})};
        Table->setlist[2]->tourtype = 3;
        Table->setlist[2]->limitnum = 2;
        GetTables().SubQuestMasterData = Table;
    }

    static Shared<SubQuestData::Set> MakeSet(int32_t id, int32_t section, int32_t group, List<int32_t> stages) {
        const auto set = New<SubQuestData::Set>();
        set->setid = id;
        set->sectionid = section;
        set->groupindex = group;
        set->releasekey = "S0007_01";
        set->introductionstoryid = -1;
        set->stageidlist = stages;
        set->itemlist = List<Shared<SubQuestData::Item>>::Empty();
        return set;
    }

    void PassTheKey() { UserData::Instance()->mIsland->GetInfoPerIsland(0)->KeyList.Add("S0007_01"); }

    // Both members are initialised before the constructor's body runs, so the body can already
    // fill Table.
    const Shared<SubQuestData> Table = New<SubQuestData>();
    const Shared<SubQuest> Quests = UserData::Instance()->mSubQuest;
};

TEST_F(SubQuestTest, OpensWithTheIslandAndItsStory) {
    Quests->RecheckReleaseSubquestMewkin();
    EXPECT_TRUE(Quests->ClearedInfos.IsEmpty());
    PassTheKey();
    // A second registration of the same section is refused, so the result tells whether anything
    // was added.
    EXPECT_TRUE(Quests->RegisterClearedInfo(Section));
    EXPECT_FALSE(Quests->RegisterClearedInfo(Section));
    EXPECT_EQ(Quests->mSubQuestAddNoticeSetId, Section);
    EXPECT_FALSE(Quests->IsReleased(Section));

    List<int32_t> stories = List<int32_t>::Empty();
    IslandHooks::PlaySubQuestStory = [&](int32_t section, int32_t) { stories.Add(section); };
    Table->setlist[0]->introductionstoryid = 12;
    Quests->RegisterCallbackIntroductionStory();
    EXPECT_EQ(stories, List<int32_t>{Section});
    EXPECT_FALSE(Quests->IsOpen(Section)) << "the player has not seen the story yet";
    // With -1 there is no story to wait for, so the next call opens the section.
    Table->setlist[0]->introductionstoryid = -1;
    Quests->RegisterCallbackIntroductionStory();
    EXPECT_TRUE(Quests->IsOpen(Section));
    EXPECT_EQ(Quests->GetNumOpened(), 1);

    EXPECT_TRUE(Quests->DeregisterClearedInfo(Section));
    EXPECT_FALSE(Quests->DeregisterClearedInfo(Section));
    EXPECT_FALSE(Quests->mSubQuestAddNoticeRequest);
}

TEST_F(SubQuestTest, GoesFromStageToStage) {
    Table->setlist[0]->endstoryid = 75;
    PassTheKey();
    Quests->RegisterClearedInfo(Section);
    SubQuest::UnitPerSection& unit = *Quests->GetUnitPerSection(Section);
    // The first two calls lead from stage index 0 to 1 and 2. The third finds no stage left, so
    // the index returns to 0 and unit.Index moves on to 1. The dress is still missing before that
    // call, so it comes with the end of the group and not with a single stage.
    for (const int32_t stage : {1, 2, 0}) {
        unit.UnitPerIndex->StagePlayCount = 5;
        unit.UnitPerIndex->IsSawStartStory = true;
        EXPECT_FALSE(UserData::Instance()->mItem->HasDressUpItem(Dress));
        Quests->SetNextStageData(Section);
        EXPECT_EQ(unit.UnitPerIndex->StageIndex, stage);
        EXPECT_EQ(unit.UnitPerIndex->StagePlayCount, 0);
    }
    EXPECT_EQ(unit.Index, 1);
    EXPECT_EQ(Quests->EndStoryId, 75); // the story that follows at home
    EXPECT_TRUE(Quests->IsNew(Section));
    EXPECT_FALSE(Quests->IsSawStartStory(Section));
    EXPECT_TRUE(UserData::Instance()->mItem->HasDressUpItem(Dress));

    Quests->RegisterMaterialTourClearedInfo(Table->setlist[2]);
    // A tour starts over after its last stage: with two stages, the index goes to 1 and back to 0.
    for (const int32_t stage : {1, 0}) {
        Quests->SetNextStageData(Tour);
        EXPECT_EQ(Quests->GetUnitPerMaterialTour(Tour)->StageIndex, stage);
    }
    // A set without stages has no next one, and the call must cope with that.
    Table->setlist[2]->stageidlist.Clear();
    Quests->SetNextStageData(Tour);
}

TEST_F(SubQuestTest, GivesToursNewPlaysEachDay) {
    DateTimeUtil::SetServerTime(1748772000); // 10:00 UTC
    EXPECT_TRUE(Quests->RegisterMaterialTourClearedInfo(Table->setlist[2]));
    EXPECT_TRUE(Quests->IsNewMaterialTour(Tour));
    EXPECT_TRUE(Quests->IsOpen(Tour));
    // The limit of 2 falls to 1 and 0, and a further play leaves it at 0 instead of going below.
    for (const int32_t left : {1, 0, 0}) {
        Quests->SubQuestLimitedCountSub(Tour);
        EXPECT_EQ(Quests->GetMaterialTourLimitCount(Tour), left);
    }
    DateTimeUtil::SetServerTime(1748800799); // 17:59:59
    Quests->SubQuestLimitedCountRecover();
    EXPECT_EQ(Quests->GetMaterialTourLimitCount(Tour), 0);
    // The result is one second more than the time left: 1 + 1 at 17:59:59, and 86400 + 1 when a
    // new day has just begun.
    EXPECT_EQ(Quests->GetMaterialTourLimitRecoverSec(Tour), 2);
    DateTimeUtil::SetServerTime(1748800800);
    Quests->SubQuestLimitedCountRecover();
    EXPECT_EQ(Quests->GetMaterialTourLimitCount(Tour), 2);
    EXPECT_EQ(Quests->GetMaterialTourLimitRecoverSec(Tour), 86401);
}

TEST_F(SubQuestTest, GetsLostProgressBack) {
    Quests->RegisterClearedInfo(Section);
    // Data without any sub quests must pass without an error, even though a section is already
    // registered.
    Quests->RestoreCleardInfo(RestorePresentData());
    const auto data = Json::Read<RestorePresentData>(
        R"({"SubQuestData":{"ClearedInfos":{"dictionary":[{"key":7,"value":{"Index":1,"UnitPerIndex":{"StageIndex":2}}},)"
        R"({"key":8,"value":{"UnitPerIndex":{"IsNew":true}}}]}},"IslandData":{"Progress":3}})");
    EXPECT_FALSE(data.IslandData->ProgressList.IsAbsent());
    Quests->RestoreCleardInfo(data);
    EXPECT_EQ(Quests->GetUnitPerSection(Section)->Index, 1);
    EXPECT_EQ(Quests->GetUnitPerSection(Section)->UnitPerIndex->StageIndex, 2);
    EXPECT_FALSE(Quests->IsNew(Section));
    EXPECT_TRUE(Quests->IsNew(8));
    // Here the sub quest data exists but has no ClearedInfos, which is a different case from the
    // empty object above.
    Quests->RestoreCleardInfo(Json::Read<RestorePresentData>(R"({"SubQuestData":{}})"));
}

} // namespace
} // namespace Data::User
