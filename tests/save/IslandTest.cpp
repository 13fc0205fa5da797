/*
 * Checks the saved state of the island: companion capacity, chosen building designs, resting tap
 * events and the progress through the restoration steps. The progress tests install a small step
 * table in which steps unlock each other by key. SetProgress records a step, lets certain event
 * steps follow by themselves and reports them in Released; RevertProgress undoes a step together
 * with those that build on it. Item, SubQuest and the stage tables are connected where progress
 * affects them.
 */
#include "save/island/Island.h"

#include "core/DateTimeUtil.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "session/MasterDataLoader.h"
#include "social/FriendManager.h"

namespace Data::User {
namespace {

using Event = IslandData::eProgressType;

struct IslandTest : GameTest {
    // Mine must be declared before Info, because Info is initialised from it and refers to the
    // record inside it.
    const Shared<Island> Mine = UserData::Instance()->mIsland;
    Island::InfoPerIsland& Info = *Mine->GetInfoPerIsland(0);
};

TEST_F(IslandTest, CompletesWhatAFileLacks) {
    const SectionFile& file = *SectionFile::Find(UserData::IMPORTANTSAVES::ISLAND);
    // A save with a single field: another island is selected, but there is no record of any island.
    const auto island = file.Unpack(std::string_view("\x81\xA8SelectId\x03", 11)).As<Island>();
    // Without a record for the selected island, the queries answer with 0, false and -1 instead of
    // failing.
    EXPECT_EQ(island->GetProgressNow(), 0);
    EXPECT_FALSE(island->IsPassedProgressId(1));
    EXPECT_EQ(island->GetTapEventItemID(1), -1);
}

TEST_F(IslandTest, HasRoomForSomeCompanions) {
    // The additions build on each other and the result is held between 0 and 200: 3 - 5 gives 0,
    // and 0 + 250 gives 200. The last one would overflow an int if it were simply added.
    for (const auto& [add, capacity] : {std::pair(3, 3), {-5, 0}, {250, 200}, {std::numeric_limits<int>::max(), 200}}) {
        Info.AddPurreletCapacity(add);
        EXPECT_EQ(Info.PurrletCapacity, capacity);
    }
}

TEST_F(IslandTest, RemembersTheDesignsOfBuildings) {
    EXPECT_EQ(Mine->GetSelectionPerSectionDic(3, 1), -1);
    // The border lies between these two values: 29999 doesn't count as a Mirel building, 30000
    // does.
    Mine->SetSelectionPerSectionDic(3, 1, 29999);
    EXPECT_FALSE(Mine->IsMirelBuildingIncludeDic());
    Mine->SetSelectionPerSectionDic(3, 1, 30000);
    EXPECT_EQ(Mine->GetSelectionPerSectionDic(3, 1), 30000);
    EXPECT_TRUE(Mine->IsMirelBuildingIncludeDic());

    FriendManager& friends = *FriendManager::Instance();
    friends.IsFriendMode = true;
    // In friend mode the player's own 30000 must not count, even while no visited friend is set.
    EXPECT_FALSE(Mine->IsMirelBuildingIncludeDic());
    friends.FriendIdVisiting = "mirel";
    const auto theirs = friends.FriendVisitIslandDataDic.Put("mirel", New<VisitIslandData>());
    theirs->ChoiceInfoPerSectionDic.Dictionary()->Add(
        3, {New<Dict<int32_t, int32_t>>(Dict<int32_t, int32_t>{{1, 30002}})});
    // The same call on Mine now reads the visited friend's choices, and a section that the friend
    // lacks gives -1.
    EXPECT_EQ(Mine->GetSelectionPerSectionDic(3, 1), 30002);
    EXPECT_EQ(Mine->GetSelectionPerSectionDic(4, 1), -1);
    EXPECT_TRUE(Mine->IsMirelBuildingIncludeDic());
}

TEST_F(IslandTest, LetsTapEventsRest) {
    const int64_t now = DateTimeUtil::NowSeconds();
    using Data = Island::TapEventData;
    Mine->SetTapEvent(New<Data>(Data{1, now, now + 60, 5, 2, 1}));
    // SetTapEvent keeps an existing entry with the same id, so item 5 and its 60 seconds remain.
    // ChangeTapEvent below replaces the entry, or adds it if the id is new.
    Mine->SetTapEvent(New<Data>(Data{1, now, 0, 6, 2, 1}));
    EXPECT_EQ(Mine->GetTapEventItemID(1), 5);
    EXPECT_EQ(Mine->GetTapEventRecoverSec(1), 60);
    EXPECT_FALSE(Mine->CheckTapEventGetTime(1));
    Mine->ChangeTapEvent(New<Data>(Data{1, now, now - 60, 7, 2, 1}));
    Mine->ChangeTapEvent(New<Data>(Data{2, now, 0, 8, 2, 1}));
    EXPECT_EQ(Mine->GetTapEventItemID(1), 7);
    // A recovery time in the past gives 0 seconds, not -60.
    EXPECT_EQ(Mine->GetTapEventRecoverSec(1), 0);
    for (const int32_t id : {1, 2}) EXPECT_TRUE(Mine->CheckTapEventGetTime(id));
    // An event without an entry isn't ready, unlike one whose rest is over.
    EXPECT_FALSE(Mine->CheckTapEventGetTime(3));
}

// --- Progress

struct IslandProgressTest : IslandTest {
    IslandProgressTest() {
        AddStep("Garden", "A", {});
        AddStep("Garden", "B", {"A"});
        AddStep("Garden", "Story", {"A", "B"}, Event::ForceIslandStory);
        AddStep("NextSection1", "S0000_18", {"C"}, Event::ReleaseNextSection);
        AddStep("NextSection1", "S0000_19", {"C"}, Event::ReleaseNextSection);
        AddStep("Tower", "C", {"B"});
        AddStep("Tower", "Cat", {"C"}, Event::AppearDrubbo);
        AddStep("Mirel", "Area", {"A"}, Event::ForceOpenMirelArea);
        Table->Init(false);
        GetTables().IslandMasterData = Table;
        // Step B completes section 4; for the other steps -1 means that no section is completed.
        IslandHooks::SectionCompletedBy = [](int32_t step) { return step == B ? 4 : -1; };
    }

    // The values are the ids that AddStep derives from the table position, so this order must
    // match the calls in the constructor.
    enum { A, B, Story, Next, Other, C, Cat, Area };

    void AddStep(const Text& keyword, const Text& key, const List<Text>& before, Event event = Event::DoNothing) {
        const auto step = New<IslandData::ProgressData>();
        step->id = Table->progressList.Count();
        step->missionkeyword = keyword;
        step->objectname = key;
        step->unlockconditions = before;
        step->eventlist = {{event, 5}};
        Table->progressList.Add(step);
    }

    const Shared<IslandData> Table = New<IslandData>();
};

TEST_F(IslandProgressTest, GoesOnAndBack) {
    Mine->SetProgress(0, A, false);
    EXPECT_EQ(Info.MissionKeyword, "Garden");
    Mine->SetProgress(0, B, false);
    EXPECT_TRUE(Mine->Released.IsForceStory);
    // Story follows B by itself because A and B are passed and its event allows it. C also has its
    // condition fulfilled, but a step with DoNothing waits to be set.
    EXPECT_EQ(Info.ProgressList, (List<int32_t>{A, B, Story}));
    EXPECT_EQ(Info.ClearedSectionList, List<int32_t>{4});
    EXPECT_EQ(Mine->GetProgressNow(), Story);

    Mine->SetProgress(0, C, false);
    // Next and Other both wait for C, yet only the first of them is released along with it.
    EXPECT_EQ(Info.ProgressList, (List<int32_t>{A, B, Story, C, Next, Cat}));
    EXPECT_TRUE(Mine->Released.IsReleaseNextSection && Mine->Released.IsReleaseDrubbo);
    EXPECT_EQ(Mine->Released.ProgressReleaseNextSectionList, List<int32_t>{Next});

    Mine->RevertProgress(0, C);
    EXPECT_FALSE(Mine->Released.IsReleaseNextSection || Mine->Released.IsReleaseDrubbo || Mine->Released.IsForceStory);
    // Reverting C also removes Next and Cat, which had followed it. Story depends on A and B alone
    // and stays.
    EXPECT_EQ(Info.KeyList, (List<Text>{"A", "B", "Story"}));
    EXPECT_EQ(Info.MissionKeyword, "Garden") << "the keyword of the step, not its key";
    Mine->RevertProgress(0, B);
    EXPECT_EQ(Info.ProgressList, List<int32_t>{A});
    EXPECT_TRUE(Info.ClearedSectionList.IsEmpty());
    // The clear time of B outlives the revert, although its step and its cleared section are gone.
    EXPECT_TRUE(Info.ProgressClearTimeDict.Contains(B));
    Mine->RevertProgress(0, A);
    EXPECT_EQ(Info.MissionKeyword, "");

    // Neither a step that the table lacks nor a step set for island 1 may touch the progress of
    // island 0.
    for (const auto& [island, step] : {std::pair(0, 99), {1, static_cast<int>(A)}}) {
        Mine->SetProgress(island, step, false);
        Mine->RevertProgress(island, step);
        EXPECT_TRUE(Info.ProgressList.IsEmpty());
    }
}

TEST_F(IslandProgressTest, LetsMaterialBagsHoldWhatARestoredSectionNeeds) {
    constexpr int32_t Wood = 501;
    const auto designs = New<IslandSelectBuildingData>();
    const auto design = designs->data.Add(70001, New<IslandSelectBuildingData::IslandSelectBuildingInfo>());
    design->id = 70001;
    design->sectionid = 4;
    // The cost is 501 units of material 501, so the single unit added below leaves the need unmet.
    design->cost = design->costtype = Wood;
    designs->Init();
    GetTables().IslandSelectBuildingMasterData = designs;
    Item& items = *UserData::Instance()->mItem;
    items.AddItem(Wood, 1, 0);
    EXPECT_NE(items.GetItemIdSelectedByLotteryMaterialBag(), Wood);
    // Passing B restores section 4 through the hook, and only then does its design make Wood
    // eligible for the bag.
    Mine->SetProgress(0, B, false);
    EXPECT_EQ(items.GetItemIdSelectedByLotteryMaterialBag(), Wood);
}

TEST_F(IslandProgressTest, OpensTheHeroinesAreaByStages) {
    MasterDataLoader::IsRemoteDataLoaded = true;
    const auto stages = New<StageDatas>();
    stages->cityid = 1;
    for (const int32_t order : {5, 6}) {
        const auto stage = New<Stage>();
        stage->stageid = 1001000 + order;
        stage->orderid = stage->displayid = order;
        stages->AddStages(stage);
    }
    GetTables().mCurrentCityStageDatas = stages;
    GetTables().mCityStageDatasDict.Add(1, stages);
    for (const int32_t number : {5, 6}) {
        UserData::Instance()->mPlayer->mCurrentStageID = 1001000 + number;
        // A is set a second time on purpose: setting a passed step checks its followers again, and
        // Area can follow once the player is at stage 6.
        Mine->SetProgress(0, A, false);
        EXPECT_EQ(Mine->Released.IsForceMirel, number == 6);
    }
    EXPECT_TRUE(Mine->IsPassedProgressKey("Area"));
}

TEST_F(IslandProgressTest, StaysWhileASectionIsRestored) {
    Mine->SetProgress(0, A, false);
    IslandHooks::IsSectionProgressing = [] { return true; };
    // With the last argument true and a section in progress, C is recorded as passed while the
    // current progress stays at A.
    Mine->SetProgress(0, C, true);
    EXPECT_EQ(Mine->GetProgressNow(), A);
    EXPECT_TRUE(Mine->IsPassedProgressKey("C"));
}

TEST_F(IslandProgressTest, OpensSubQuests) {
    const auto quests = New<SubQuestData>();
    const auto set = New<SubQuestData::Set>();
    set->sectionid = 7;
    // The set is tied to a step by key. Passing A creates the unit of section 7, and reverting A
    // removes it.
    set->releasekey = "A";
    quests->setlist = {set};
    quests->Initialize();
    GetTables().SubQuestMasterData = quests;
    const Shared<SubQuest> saved = UserData::Instance()->mSubQuest;
    Mine->SetProgress(0, A, false);
    EXPECT_TRUE(saved->GetUnitPerSection(7));
    Mine->RevertProgress(0, A);
    EXPECT_FALSE(saved->GetUnitPerSection(7));
}

TEST_F(IslandProgressTest, FindsSectionsThatCanOpen) {
    EXPECT_EQ(Mine->CheckIslandRelease(), -1);
    // AddProgress records the step without letting others follow, so Next is still left to be
    // found.
    Info.AddProgress(C, "C");
    EXPECT_EQ(Mine->CheckIslandRelease(), Next);
    Info.AddProgress(Next, "S0000_18");
    EXPECT_EQ(Mine->CheckIslandRelease(), -1);
    EXPECT_EQ(Mine->CheckIslandReleaseByVersionUp(), Other);
    // Both keys are already passed, and still the step is no longer offered: fulfilled conditions
    // alone don't satisfy this check.
    Table->progressList[Other]->unlockconditions = {"C", "S0000_18"};
    EXPECT_EQ(Mine->CheckIslandReleaseByVersionUp(), -1);
}

} // namespace
} // namespace Data::User
